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
  // Of the symbology that was drawn last.
  void InsertBarcode();
  // The next text or barcode gets this content, without a dialog.
  void InsertDroppedText(const QString& text);
  // Asks for the settings of a counter, date, prompt or formula and adds it to the document. The
  // next text or barcode follows it; without one it is removed again.
  void InsertWidget(TzelLayoutObject kind);

  bool IsInsertingBarcode() const;
  bool ShapeBrushClear() const { return FShapeBrushClear; }
  // Null unless a widget is waiting for its text.
  TZWDeShapeBase* LinkedWidget() const;

  // Whether the tool stays after an object is finished.
  bool RepeatCmd = false;

 private:
  void NewShape(const TZWDeShapeBase& shape);
  void EndNewShape(TZWDeShapeBase*& shape);
  // These answer whether the object is kept.
  bool Finish(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  bool LoadPicture(TZWDeShapeBase& shape);
  bool FillIn(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  void LinkToWidget(TzelPackage& object, TZWDeShapeBase& widget);
  void RenameNewWidget(TZWDeShapeBase& widget, const QString& name);
  void ReleaseWidget();

  TZWDeEditor& FEditor;
  TzelObjectsDB& FDocument;
  TZWDeEditorClient FClient;
  const TZWDeShapeClass* FCurrentBCClass;
  // By identifier, since undo may remove it meanwhile.
  std::optional<uint32_t> FLinkedWidgetID;
  QString FDragDropTextValue;
  bool FShapeBrushClear = false;
  // From the end of a drawing until the object lies on its layer, which would else restyle it.
  std::optional<TSkipDefaults> FKeepStyle;
};

}  // namespace orv
