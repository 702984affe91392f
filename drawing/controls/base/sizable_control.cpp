#include "drawing/controls/base/sizable_control.h"

#include <QGuiApplication>
#include <QPainter>

#include "drawing/colors/color_shades.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {

void TZWDeCustomSizableControl::SetShowSizeGrip(bool value) {
  FShowSizeGrip = value;
  if (FShowStatusbar) RedrawBorder();
}

void TZWDeCustomSizableControl::SetShowStatusbar(bool value) {
  if (value == FShowStatusbar) return;
  FShowStatusbar = value;
  FrameChanged();
  StatusbarChanged();
}

void TZWDeCustomSizableControl::SetStatusbarColor(TColor value) {
  FStatusbarColor = value;
  if (FShowStatusbar) RedrawBorder();
}

void TZWDeCustomSizableControl::SetStatusbarText(const QString& value) {
  if (value == FStatusbarText) return;
  FStatusbarText = value;
  if (FShowStatusbar) RedrawBorder();
}

void TZWDeCustomSizableControl::SetStatusbarAlignment(Qt::Alignment value) {
  FStatusbarAlignment = value;
  if (FShowStatusbar) RedrawBorder();
}

QMargins TZWDeCustomSizableControl::FrameMargins() const {
  QMargins margins = TZWDeCustomControl::FrameMargins();
  if (FShowStatusbar) margins.setBottom(margins.bottom() + GetStatusbarHeight());
  return margins;
}

TRect TZWDeCustomSizableControl::StatusbarRect() const {
  const TRect inside = InsideBorders();
  if (!FShowStatusbar || inside.IsEmpty()) return {};
  return {inside.Left, std::max(inside.Top, inside.Bottom - GetStatusbarHeight()), inside.Right,
          inside.Bottom};
}

TRect TZWDeCustomSizableControl::GripRect() const {
  const TRect bar = StatusbarRect();
  if (!FShowSizeGrip || bar.IsEmpty()) return {};
  return {std::max(bar.Left, bar.Right - GetStatusbarHeight()), bar.Top, bar.Right, bar.Bottom};
}

TZWDeNCArea TZWDeCustomSizableControl::GetStatusbarPartAtPos(TPoint p) const {
  if (GripRect().Contains(p)) return TZWDeNCArea::zwncSizeGrip;
  return StatusbarRect().Contains(p) ? TZWDeNCArea::zwncStatusbar : TZWDeNCArea::zwncNone;
}

void TZWDeCustomSizableControl::PaintFrame(QPainter& painter) {
  TZWDeCustomControl::PaintFrame(painter);
  const TRect bar = StatusbarRect();
  if (bar.IsEmpty()) return;
  FillRect(painter, bar, FStatusbarColor);
  const int gripWidth = FShowSizeGrip ? GetStatusbarHeight() : 0;
  const TRect text(bar.Left + 2, bar.Top + 1, bar.Right - 2 - gripWidth, bar.Bottom - 1);
  if (!text.IsEmpty()) {
    // The control's own font may be too large for the bar.
    painter.setFont(QGuiApplication::font());
    const QString fitting =
        painter.fontMetrics().elidedText(FStatusbarText, Qt::ElideRight, text.Width());
    painter.setPen(ToQColor(clWindowText));
    painter.drawText(
        text.ToQt(),
        FStatusbarAlignment | Qt::AlignVCenter | Qt::TextSingleLine | Qt::TextExpandTabs, fitting);
  }
  if (FShowSizeGrip) PaintGrip(painter);
}

void TZWDeCustomSizableControl::PaintGrip(QPainter& painter) const {
  const TRect bar = StatusbarRect();
  const int right = bar.Right - 2;
  const int bottom = bar.Bottom - 1;
  const TColor shadow = zwdGetBtnShadowOf(FStatusbarColor);
  for (const int n : {10, 8, 6, 4, 2}) {
    // Every second pair of lines is a groove.
    const TColor color = n % 4 == 2 ? shadow : FStatusbarColor;
    DrawPixelLine(painter, {{right, bottom - n}, {right - n, bottom}}, color);
    DrawPixelLine(painter, {{right, bottom - n + 1}, {right - n + 1, bottom}}, color);
  }
}

QSize TZWDeCustomSizableControl::minimumSizeHint() const {
  if (!FShowStatusbar) return TZWDeCustomControl::minimumSizeHint();
  const int least = 2 * BorderProps().Settings().FrameWidth() + GetStatusbarHeight();
  return TZWDeCustomControl::minimumSizeHint().expandedTo({least, least});
}

void TZWDeCustomSizableControl::NCMouseDown(Qt::MouseButton button, TPoint p) {
  FSizing = {};
  const bool canSize = !window()->isMaximized() && !window()->isFullScreen();
  if (canSize && button == Qt::LeftButton && GripRect().Contains(p))
    FSizing = {p, window()->size()};
}

void TZWDeCustomSizableControl::NCMouseMove(TPoint p) {
  if (!FSizing) return;
  const TPoint way = p - FSizing->Point;
  const QSize size = FSizing->WindowSize + QSize(way.x, way.y);
  window()->resize(size.expandedTo(window()->minimumSizeHint()));
}

void TZWDeCustomSizableControl::NCMouseUp(Qt::MouseButton, TPoint) {
  FSizing = {};
}

void TZWDeCustomSizableControl::Assign(const TZWDeCustomControl& source) {
  TZWDeCustomControl::Assign(source);
  const auto* const sizable = dynamic_cast<const TZWDeCustomSizableControl*>(&source);
  if (!sizable) return;
  SetShowSizeGrip(sizable->FShowSizeGrip);
  SetShowStatusbar(sizable->FShowStatusbar);
  SetStatusbarAlignment(sizable->FStatusbarAlignment);
  SetStatusbarColor(sizable->FStatusbarColor);
  SetStatusbarText(sizable->FStatusbarText);
}

}  // namespace orv
