// The tools with which the user adds new objects to a label. When an object has been drawn, they
// open its dialog, load its picture or link it to a data widget.
#pragma once

#include <optional>

#include "drawing/editor/editor.h"
#include "model/document/objects_db.h"

namespace orv {

class TzelPackage;

class TObjectInserter {
 public:
  // Handles the editor's events for new shapes.
  TObjectInserter(TZWDeEditor& editor, TzelObjectsDB& document);
  TObjectInserter(const TObjectInserter&) = delete;
  TObjectInserter& operator=(const TObjectInserter&) = delete;

  // Chooses the tool for shapes of this class. The user then draws the shape.
  void Insert(const TZWDeShapeClass& shapeClass, bool outlineOnly = false);
  // Chooses the tool for a barcode of the symbology that was drawn last.
  void InsertBarcode();
  // Chooses the tool for a text. The next text or barcode gets this content, without a dialog.
  void InsertDroppedText(const QString& text);
  // Shows the settings of a new counter, date, prompt or formula and adds it to the document. The
  // next text or barcode follows it. If none is drawn, the widget is removed again.
  void InsertWidget(TzelLayoutObject kind);

  bool IsInsertingBarcode() const;
  bool ShapeBrushClear() const { return FShapeBrushClear; }
  // The data widget that waits for a text or barcode to follow it, or null.
  TZWDeShapeBase* LinkedWidget() const;

  // Whether the tool stays active after an object has been finished.
  bool RepeatCmd = false;

 private:
  void NewShape(const TZWDeShapeBase& shape);
  void EndNewShape(TZWDeShapeBase*& shape);
  // Completes a drawn object with its defaults, picture or content. False when it is not to be
  // kept.
  bool Finish(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  // Lets the user choose the picture's file and loads it. Returns false when the user cancels.
  bool LoadPicture(TZWDeShapeBase& shape);
  // Gives a text or barcode its content. Returns false when it is still empty.
  bool FillIn(TZWDeShapeBase*& shape, TZWDeLayer& layer);
  void LinkToWidget(TzelPackage& object, TZWDeShapeBase& widget);
  void RenameNewWidget(TZWDeShapeBase& widget, const QString& name);
  void ReleaseWidget();

  TZWDeEditor& FEditor;
  TzelObjectsDB& FDocument;
  TZWDeEditorClient FClient;
  const TZWDeShapeClass* FCurrentBCClass;
  // The identifier of the widget that the next text will follow. It is not a pointer, because undo
  // may delete the widget.
  std::optional<uint32_t> FLinkedWidgetID;
  QString FDragDropTextValue;
  bool FShapeBrushClear = false;
  // Set from the end of drawing until the object has been added to its layer. Without it, the layer
  // would change the object's style.
  std::optional<TSkipDefaults> FKeepStyle;
};

}  // namespace orv
