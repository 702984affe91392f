// What the pages of the properties dialog share for one opening.
#pragma once

#include <functional>

#include "plugins/designer/fields/source_linker.h"

namespace orv {

class TZWDeCustomEditor;

struct TEditSession {
  TEditSession(TZWDeCustomEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& object);

  // Null for an object that has none.
  TzelDatalink* Link() const;
  bool IsLinked() const;

  TZWDeCustomEditor& Editor;
  TzelObjectsDB& Document;
  // A barcode of another symbology takes its place on OK.
  TZWDeShapeBase* Object;
  // Holds that barcode when it lies on no layer.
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

// Such as "Counter".
QString KindName(const TZWDeShapeBase& object);

// Keeps the whole object for undo, since not all of its settings record their changes.
void RecordWholeObject(TZWDeShapeBase& object);

}  // namespace orv
