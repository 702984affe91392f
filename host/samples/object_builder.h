// Puts the objects of a sample's text on its label. data/samples/README.md describes the text.
#pragma once

#include <QDir>

#include "model/document/objects_db.h"

namespace orv {
class TzelDatalink;
class TzelDatasource;
}  // namespace orv

namespace orv::samples {

struct TObjectBuilder {
  // Adds the element's object. Objects that it refers to must be on the label already. Throws for
  // what the model does not accept.
  void Add(pugi::xml_node node) const;

  TzelObjectsDB& Label;
  TzelDatasource* Records;  // null for none
  QDir Pictures;

 private:
  void Fill(TZWDeShapeBase& shape, pugi::xml_node node) const;
  // False when the element names no source.
  bool Link(TzelDatalink* link, pugi::xml_node node) const;
  void AddItem(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void AddStep(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void LoadPicture(TZWDeShapeBase& shape, pugi::xml_node node) const;
};

}  // namespace orv::samples
