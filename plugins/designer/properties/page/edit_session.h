// What the pages of the properties dialog share for one opening.
#pragma once

#include <functional>

#include "plugins/designer/fields/source_linker.h"

namespace orv {

class TZWDeCustomEditor;

struct TEditSession {
  TEditSession(TZWDeCustomEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& object);

  // The object's data link, or null when it has none.
  TzelDatalink* Link() const;
  bool IsLinked() const;

  TZWDeCustomEditor& Editor;
  TzelObjectsDB& Document;
  // The edited object. On OK, a barcode of another symbology may take its place.
  TZWDeShapeBase* Object;
  // Owns the barcode that has replaced Object, while that lies on no layer.
  ShapePtr Replacement;
  bool BarCodeRecreated = false;
  const bool InInches;
  TSourceLinker Linker{Document};
  // OK has moved a text's base line to where the text's edges were asked to be.
  bool TopChanged = false;
  // Unlinks the object at once, and tells the pages.
  std::function<void()> RemoveLink;
};

// Whether the object is still being made.
bool IsNewObject(const TZWDeShapeBase& object);

// The name of the object's kind for the user, such as "Counter".
QString KindName(const TZWDeShapeBase& object);

// Keeps the whole object for undo, since not all of its settings record their changes.
void RecordWholeObject(TZWDeShapeBase& object);

}  // namespace orv
