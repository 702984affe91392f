#include "drawing/layer_manager/row_painter.h"

#include <QPainter>

#include "common/text/translate.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/pixel_lines.h"
#include "drawing/painting/svg_glyph.h"

namespace orv {
namespace {

constexpr int kCell = TZWDeLayerManager::kCellWidth;
constexpr int kContentLeft = 3 * kCell + 1;
constexpr int kPreviewLeft = kContentLeft + 8;
constexpr int kPreviewHeight = 32;

// The suffixes of layer names, indexed by TZWDeKindOfLayer.
constexpr const char* kKindSuffixes[] = {"", " (200dpi)", " (300dpi)", " (600dpi)", " (Laser)"};

TColor Or(TColor color, TColor fallback) {
  return color == clNone ? fallback : color;
}

bool Answers(const TZWDeLayerManagerDrawEvent& event, TZWDeShapeBase& shape) {
  bool draw = false;
  if (event) event(shape, draw);
  return draw;
}

int PreviewWidth(TZWDeCustomEditor& editor) {
  if (editor.Layer().Height() == 0) return 0;
  return qRound(static_cast<double>(kPreviewHeight) * editor.Layer().Width() /
                editor.Layer().Height());
}

const QBrush& Checkerboard() {
  static const QBrush brush = [] {
    QImage tile(8, 8, QImage::Format_RGB32);
    tile.fill(Qt::white);
    QPainter painter(&tile);
    for (const QPoint cell : {QPoint(4, 0), QPoint(0, 4)})
      painter.fillRect(QRect(cell, QSize(4, 4)), ToQColor(TColor{14671839}));
    painter.end();
    return QBrush(tile);
  }();
  return brush;
}

const char* VisibilityGlyph(const TZWDeShapeBase& shape, bool isNotPrinted) {
  if (!shape.Visible()) return nullptr;
  if (!shape.GetOwner()->Visible()) return "invisible_layer";
  return isNotPrinted ? "invisible" : "visible";
}

}  // namespace

int TRowPainter::ItemWidth(TZWDeCustomEditor& editor) {
  return PreviewWidth(editor) + 2 * kPreviewLeft;
}

QString TRowPainter::CaptionText(const TZWDeLayer& layer) {
  QString text = layer.Name().trimmed();
  if (text.isEmpty()) text = Tr("Layer - ") + QString::number(layer.GetIndex());
  return text + QLatin1String(kKindSuffixes[static_cast<size_t>(layer.KindOfLayer())]);
}

QString TRowPainter::ShapeText(const TZWDeShapeBase& shape, bool withValue) {
  // No row is wide enough for more, and a text may be very long.
  constexpr int kShownLength = 300;
  QString text = shape.Name().trimmed();
  if (text.isEmpty()) text = Tr("Shape - ") + QString::number(shape.GetIndex());
  if (withValue && !dynamic_cast<const TZWDeGroup*>(&shape) && !shape.GetText().isEmpty())
    text += QLatin1String(": ") + shape.GetText().left(kShownLength).simplified();
  return text;
}

void TRowPainter::Draw(const TZWDeListLayer& entry, const TLayerRow& row) const {
  const TRect& r = row.Rect;
  row.Shape < 0 ? DrawCaption(entry, r) : DrawShape(*entry.Shape(row.Shape), r);
  Fill({row.EndsLayer ? 0 : kCell, r.Bottom - 1, r.Right, r.Bottom}, clBtnShadow);
  if (row.EndsLayer) Fill({0, r.Bottom, r.Right, r.Bottom + 1}, cl3DDkShadow);
}

void TRowPainter::DrawCaption(const TZWDeListLayer& entry, const TRect& row) const {
  const TZWDeLayer& layer = *entry.Layer;
  const bool active = &layer == FEditor.GetActiveLayer();
  const TColor background =
      active ? Or(FColors.ActiveLayer(), clHighlight) : Or(FColors.Caption(), clBtnFace);
  const TColor ink = active ? Or(FColors.ActiveLayerText(), clHighlightText)
                            : Or(FColors.CaptionText(), clBtnText);
  Fill(row, background);
  DrawCellLines(row);
  DrawGlyph(entry.Expanded ? "collapse" : "expand", 0, row);
  DrawGlyph(!layer.PrintingAllowed() ? "noprint"
            : layer.Visible()        ? "visible"
                                     : nullptr,
            kCell, row);
  DrawGlyph(layer.Locked() ? "lock" : active ? "active" : nullptr, 2 * kCell, row);
  int left = kContentLeft;
  DrawGlyph("layer", left, row);
  if (layer.KindOfLayer() != TZWDeKindOfLayer::zwdekoAll)
    DrawGlyph("printer", left += kGlyphSide, row);
  const int right = row.Right - (FControl.ShowSelectionIndicator() ? kCell : 0);
  DrawText(CaptionText(layer), {left + kCell + 2, row.Top, right, row.Bottom},
           ThemedInk(ink, background), !layer.PrintingAllowed());
  if (FControl.ShowSelectionIndicator()) DrawSelectionIndicator(layer, row);
  Fill({0, row.Top, row.Right, row.Top + 1}, clBtnHighlight);
}

void TRowPainter::DrawSelectionIndicator(const TZWDeLayer& layer, const TRect& row) const {
  const int left = row.Right - kCell;
  Fill({left, row.Top, left + 1, row.Bottom}, clBtnShadow);
  const auto hasRowHere = [&](const TZWDeShapeBase* shape) {
    return shape->GetOwner() == &layer && !shape->Has(TZWDeShapeStyle::zwssDontShowInLayerManager);
  };
  if (std::ranges::none_of(FEditor.Selections(), hasRowHere)) return;
  const TRect square = TRect(0, 0, 8, 8).Moved(left + 6, row.Top + (row.Height() - 8) / 2);
  Fill(square, clWindowFrame);
  Fill(square.Grown(-1), FColors.SelectionIndicator());
}

void TRowPainter::DrawShape(TZWDeShapeBase& shape, const TRect& row) const {
  const TZWDeLayer& layer = *shape.GetLayer();
  const bool selected = FEditor.IsSelected(&shape);
  const bool isNotPrinted =
      FControl.ShowInvisibleObjectState() && Answers(FControl.OnInvisibleCheck, shape);
  if (layer.Locked())
    Fill(row, FColors.LockedBrushColor());
  else
    Fill({0, row.Top, 3 * kCell, row.Bottom}, Or(FColors.Caption(), clBtnFace));
  if (selected)
    Fill({kContentLeft, row.Top, row.Right, row.Bottom}, Or(FColors.Selection(), clHighlight));
  DrawCellLines(row);
  DrawGlyph(VisibilityGlyph(shape, isNotPrinted), kCell, row);
  DrawGlyph(shape.Locked() ? "lock" : layer.Locked() ? "layer_lock" : nullptr, 2 * kCell, row);
  int left = kContentLeft;
  if (FControl.ShowPreview() && !shape.Has(TZWDeShapeStyle::zwssNoPreview)) {
    left = kPreviewLeft + PreviewWidth(FEditor);
    DrawPreview(shape, {kPreviewLeft, row.Top + 2, left, row.Top + 2 + kPreviewHeight});
  }
  const TColor background = layer.Locked() ? FColors.LockedBrushColor() : FControl.Color();
  const TColor ink = selected ? ThemedColor(Or(FColors.SelectionText(), clHighlightText))
                              : ThemedInk(clWindowText, background);
  DrawText(ShapeText(shape, FControl.ShowItemValue()), {left + 4, row.Top, row.Right, row.Bottom},
           ink, isNotPrinted || !layer.PrintingAllowed());
}

void TRowPainter::DrawPreview(TZWDeShapeBase& shape, const TRect& box) const {
  if (box.IsEmpty()) return;
  Fill(box, cl3DDkShadow);
  const TPainterState state(FPainter);
  FPainter.setClipRect(TRect(box.Grown(-1)).ToQt(), Qt::IntersectClip);
  FPainter.translate(box.TopLeft().ToQt());
  FPainter.fillRect(0, 0, box.Width(), box.Height(), Checkerboard());
  const TRect bottom(0, box.Height() - kGlyphSide - 1, box.Width(), box.Height() - 1);
  if (shape.GetDataBehavior() != TzelDataBehavior::zeldbNone)
    DrawGlyph("link", box.Width() - kCell + 1, bottom);
  if (Answers(FControl.OnVerifierCheck, shape)) DrawGlyph("verifier", -1, bottom);
  const double zoom = static_cast<double>(box.Width()) / FEditor.Layer().Width();
  shape.Paint(FPainter, 0, 0, zoom, 0, nullptr);
}

void TRowPainter::DrawCellLines(const TRect& row) const {
  const auto line = [&](int x, int gap, TColor color) {
    Fill({x, row.Top + gap, x + 1, row.Bottom - gap}, color);
  };
  line(kCell, 0, clBtnShadow);
  line(2 * kCell, 2, clBtnShadow);
  line(2 * kCell + 1, 2, clBtnHighlight);
  line(3 * kCell, 0, clBtnShadow);
}

void TRowPainter::Fill(const TRect& area, TColor color) const {
  FillRect(FPainter, area, ThemedColor(color));
}

void TRowPainter::DrawGlyph(const char* name, int left, const TRect& row) const {
  if (!name) return;
  const QString resource = QStringLiteral(":/layer_manager/glyphs/zel_lm_%1.svg");
  FPainter.drawPixmap(left + (kCell - kGlyphSide) / 2, row.Top + (row.Height() - kGlyphSide) / 2,
                      SvgGlyph(resource.arg(QLatin1String(name)), FControl.devicePixelRatioF()));
}

void TRowPainter::DrawText(const QString& text, const TRect& box, TColor color, bool italic) const {
  if (box.IsEmpty()) return;
  QFont font = FControl.font();
  font.setItalic(italic);
  FPainter.setFont(font);
  FPainter.setPen(ToQColor(color));
  FPainter.drawText(box.ToQt(), Qt::AlignVCenter | Qt::TextSingleLine,
                    FPainter.fontMetrics().elidedText(text, Qt::ElideRight, box.Width()));
}

}  // namespace orv
