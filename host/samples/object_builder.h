// Adds the objects in the text file of a sample to its label. The file format is described in
// data/samples/README.md.
#pragma once

#include <QDir>

#include "model/document/objects_db.h"

namespace orv {
class TzelDatalink;
class TzelDatasource;
}  // namespace orv

namespace orv::samples {

struct TObjectBuilder {
  // Adds the object of an element. Other objects to which it refers must already exist. Throws an
  // exception if the document does not accept it.
  void Add(pugi::xml_node node) const;

  TzelObjectsDB& Label;
  TzelDatasource* Records;  // null for none
  QDir Pictures;

 private:
  void Fill(TZWDeShapeBase& shape, pugi::xml_node node) const;
  // Returns false if the element contains no source.
  bool Link(TzelDatalink* link, pugi::xml_node node) const;
  void AddItem(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void AddStep(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void LoadPicture(TZWDeShapeBase& shape, pugi::xml_node node) const;
};

}  // namespace orv::samples
