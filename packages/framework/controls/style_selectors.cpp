#include "packages/framework/controls/style_selectors.h"

#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/swatch.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr QSize kSample(40, 14);

constexpr const char* kPenStyles[] = {N_("Solid"),    N_("Dashed"),       N_("Dotted"),
                                      N_("Dash dot"), N_("Dash dot dot"), N_("No line")};
constexpr const char* kBrushStyles[] = {N_("SolidFill"), N_("No fill"),       N_("Horizontal"),
                                        N_("Vertical"),  N_("Diagonal down"), N_("Diagonal up"),
                                        N_("Grid"),      N_("Diagonal grid")};

void PaintLine(QPainter& painter, const QRectF& r, int style, TColor color) {
  QPen pen = ThinPen(color, TPenStyle(style));
  pen.setWidth(2);
  painter.setPen(pen);
  painter.drawLine(QLineF(r.left() + 2, r.center().y(), r.right() - 2, r.center().y()));
}

void PaintFill(QPainter& painter, const QRectF& r, int style, TColor color) {
  painter.fillRect(r, ToQBrush(color, TBrushStyle(style)));
}

}  // namespace

TzelStyleSelector::TzelStyleSelector(std::span<const char* const> names, TPaintSample paint,
                                     QWidget* parent)
    : QComboBox(parent), FPaint(paint) {
  setIconSize(kSample);
  SetChoices(*this, names);
  SetSampleColor(clBlack);
}

void TzelStyleSelector::SetSampleColor(TColor color) {
  // Samples without a colour or in white would be invisible on the white background.
  if (color == clNone || TColor(ColorToRGB(color)) == clWhite) color = clBlack;
  if (std::exchange(FSampleColor, color) == color) return;
  for (int i = 0; i < count(); ++i) {
    setItemIcon(i, Swatch(kSample, [&](QPainter& painter, const QRectF& r) {
                  FPaint(painter, r, i, color);
                }));
  }
}

TzelPenStyleSelector::TzelPenStyleSelector(QWidget* parent)
    : TzelStyleSelector(kPenStyles, PaintLine, parent) {}

void TzelPenStyleSelector::SetStyle(TPenStyle value) {
  FUnlisted = value;
  setCurrentIndex(static_cast<int>(value));
}

TzelBrushStyleSelector::TzelBrushStyleSelector(QWidget* parent)
    : TzelStyleSelector(kBrushStyles, PaintFill, parent) {}

}  // namespace orv
