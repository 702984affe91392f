// The data that the pages of the properties dialog share while it is open for an object.
#pragma once

#include <functional>

#include "plugins/designer/fields/source_linker.h"

namespace orv {

class TZWDeCustomEditor;

struct TEditSession {
  TEditSession(TZWDeCustomEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& object);

  // Returns the object's data link, or null when it has none.
  TzelDatalink* Link() const;
  bool IsLinked() const;

  TZWDeCustomEditor& Editor;
  TzelObjectsDB& Document;
  // The edited object. When the user has changed the symbology of a barcode, OK may replace it by a
  // new barcode.
  TZWDeShapeBase* Object;
  // Owns the barcode that has replaced Object, as long as it is not on a layer.
  ShapePtr Replacement;
  bool BarCodeRecreated = false;
  const bool InInches;
  TSourceLinker Linker{Document};
  // Whether OK has moved a text's base line, to give the text the edges that the user has entered.
  bool TopChanged = false;
  // Removes the object's link at once, and informs the pages.
  std::function<void()> RemoveLink;
};

// Returns whether the object is new and not yet on the label.
bool IsNewObject(const TZWDeShapeBase& object);

// The name of the object's kind for the user, such as "Counter".
QString KindName(const TZWDeShapeBase& object);

// Saves the whole object for undo, because some of its settings do not record their changes.
void RecordWholeObject(TZWDeShapeBase& object);

}  // namespace orv
