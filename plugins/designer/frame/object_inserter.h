// The tools with which the user puts new objects on a label, and what happens when one is drawn:
// its dialog, its picture, its link to a data widget.
#pragma once

#include <optional>

#include "drawing/editor/editor.h"
#include "model/document/objects_db.h"

namespace orv {

class TzelPackage;

class TObjectInserter {
 public:
  // Takes over the editor's events for new shapes.
  TObjectInserter(TZWDeEditor& editor, TzelObjectsDB& document);
  TObjectInserter(const TObjectInserter&) = delete;
  TObjectInserter& operator=(const TObjectInserter&) = delete;

  // Each of these chooses a tool; the user then draws the object.
  void Insert(const TZWDeShapeClass& shapeClass, bool outlineOnly = false);
  // Chooses the tool for a barcode of the symbology that was drawn last.
  void InsertBarcode();
  // Chooses the tool for a text. The next text or barcode gets this content, without a dialog.
  void InsertDroppedText(const QString& text);
  // Asks for the settings of a counter, date, prompt or formula and adds it to the document. The
  // next text or barcode follows it; without one it is removed again.
  void InsertWidget(TzelLayoutObject kind);

  bool IsInsertingBarcode() const;
  bool ShapeBrushClear() const { return FShapeBrushClear; }
  // The data widget that waits for a text or barcode to follow it, or null.
  TZWDeShapeBase* LinkedWidget() const;

  // Whether the tool stays after an object is finished.
  bool RepeatCmd = false;

 private:
  void NewShape(const TZWDeShapeBase& shape);
  void EndNewShape(TZWDeShapeBase*& shape);
  // Completes a drawn object with its defaults, picture or content. False when it is not to be
  // kept.
  bool Finish(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  // Asks for the picture's file and loads it. False when the user cancels.
  bool LoadPicture(TZWDeShapeBase& shape);
  // Gives a text or barcode its content. False when it is still empty.
  bool FillIn(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  void LinkToWidget(TzelPackage& object, TZWDeShapeBase& widget);
  void RenameNewWidget(TZWDeShapeBase& widget, const QString& name);
  void ReleaseWidget();

  TZWDeEditor& FEditor;
  TzelObjectsDB& FDocument;
  TZWDeEditorClient FClient;
  const TZWDeShapeClass* FCurrentBCClass;
  // The identifier of the widget that waits for its text. No pointer, since undo may remove the
  // widget.
  std::optional<uint32_t> FLinkedWidgetID;
  QString FDragDropTextValue;
  bool FShapeBrushClear = false;
  // Set from the end of a drawing until the object lies on its layer, which would otherwise restyle
  // it.
  std::optional<TSkipDefaults> FKeepStyle;
};

}  // namespace orv
