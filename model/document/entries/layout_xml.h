// The layers of a document with their objects, as they stand in its layout entry.
#pragma once

#include "drawing/xml/tree_printer.h"
#include "model/document/layers/layers_list.h"
#include "model/document/roots/document_object.h"

namespace orv {

// "ActiveL", then a "Layer" for each layer. With a printer, each object is printed at once.
void SaveLayers(const TzelLayersList& layers, pugi::xml_node root, xml::TTreePrinter* printer);

struct TLayerReader {
  // Fills the layer from its element. An object that cannot be made is left out, and one that
  // cannot be read stays as far as it came; both are reported.
  void Read(TzelLayer& layer, pugi::xml_node node) const;
  // Of the class that the element names, or a plain one.
  static TzelLayerPtr Create(pugi::xml_node node);

  IzelDocument& Document;
  TzelCorrections Corrections;
  std::function<void(const QString& message)> OnLeftOut;
  // Every object gets these as its events, and keeps them.
  void (*OnError)(TZWDeShapeBase& shape, const QString& message, int errorNumber);
  void (*OnDuringLoad)(TZWDeShapeBase& shape);

 private:
  void ReadObjects(TZWDeContainer& container, pugi::xml_node node, int depth) const;
  void ReadObject(TZWDeContainer& container, pugi::xml_node node, int depth) const;
  void Load(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void LeftOut(const char* message, pugi::xml_node node) const;
};

}  // namespace orv
