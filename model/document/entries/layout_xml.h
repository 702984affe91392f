// The layers of a document and their objects in the form of its layout entry.
#pragma once

#include "drawing/xml/tree_printer.h"
#include "model/document/layers/layers_list.h"
#include "model/document/roots/document_object.h"

namespace orv {

// Writes the element "ActiveL", then a "Layer" for each layer. With `printer`, each object is
// turned into text as soon as it is written.
void SaveLayers(const TzelLayersList& layers, pugi::xml_node root, xml::TTreePrinter* printer);

struct TLayerReader {
  // Reads the layer from its element. An object that cannot be created is skipped. An object that
  // cannot be read completely keeps the parts that were read. Both are reported.
  void Read(TzelLayer& layer, pugi::xml_node node) const;
  // Creates a layer of the class in the element, or else a TzelLayer.
  static TzelLayerPtr Create(pugi::xml_node node);

  IzelDocument& Document;
  TzelCorrections Corrections;
  std::function<void(const QString& message)> OnLeftOut;
  // OnError and OnDuringLoad become event handlers of all objects, which keep them after loading.
  void (*OnError)(TZWDeShapeBase& shape, const QString& message, int errorNumber);
  void (*OnDuringLoad)(TZWDeShapeBase& shape);

 private:
  void ReadObjects(TZWDeContainer& container, pugi::xml_node node, int depth) const;
  void ReadObject(TZWDeContainer& container, pugi::xml_node node, int depth) const;
  void Load(TZWDeShapeBase& shape, pugi::xml_node node) const;
  void LeftOut(const char* message, pugi::xml_node node) const;
};

}  // namespace orv
