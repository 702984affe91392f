// Draws the rows of a layer manager. It is created for each paint event.
#pragma once

#include "drawing/layer_manager/layer_manager.h"

namespace orv {

class ORVDRAWENGR_EXPORT TRowPainter {
 public:
  // `control` must have an editor.
  TRowPainter(QPainter& painter, TZWDeCustomLayerManager& control)
      : FPainter(painter),
        FControl(control),
        FEditor(*control.Editor()),
        FColors(control.Colors()) {}

  void Draw(const TZWDeListLayer& entry, const TLayerRow& row) const;

  // The width of a row with a preview of the editor's page.
  static int ItemWidth(TZWDeCustomEditor& editor);

  static QString CaptionText(const TZWDeLayer& layer);
  static QString ShapeText(const TZWDeShapeBase& shape, bool withValue);

 private:
  void DrawCaption(const TZWDeListLayer& entry, const TRect& row) const;
  void DrawSelectionIndicator(const TZWDeLayer& layer, const TRect& row) const;
  void DrawShape(TZWDeShapeBase& shape, const TRect& row) const;
  void DrawPreview(TZWDeShapeBase& shape, const TRect& box) const;
  void DrawCellLines(const TRect& row) const;
  void Fill(const TRect& area, TColor color) const;
  // Draws an icon in the middle of the cell that begins at `left`. A null name draws nothing.
  void DrawGlyph(const char* name, int left, const TRect& row) const;
  void DrawText(const QString& text, const TRect& box, TColor color, bool italic) const;

  QPainter& FPainter;
  TZWDeCustomLayerManager& FControl;
  TZWDeCustomEditor& FEditor;
  const TZWDeLayerManagerColors& FColors;
};

}  // namespace orv
