// Draws the numbers and ticks of a ruler, and the position of the mouse on it.

#include <QPainter>

#include "common/text/translate.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/editor/guides/rulers.h"
#include "drawing/geometry/rounding.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

constexpr int kUnitsPerNumber = 100;
constexpr int kZeroMark = 16;

// A ruler in coordinates along its length, so that horizontal and vertical rulers share the code.
struct TScale {
  QPainter& Canvas;
  TRect Area;
  bool IsVertical;
  int Offset;

  int Begin() const { return (IsVertical ? Area.Top : Area.Left) + 1; }
  int End() const { return IsVertical ? Area.Bottom : Area.Right; }
  int Zero() const { return Begin() + Offset; }

  // Draws a tick that starts at the ruler's inner edge.
  void DrawMark(int at, int length, TColor color) const {
    FillRect(Canvas,
             IsVertical ? TRect(Area.Right - length, at, Area.Right, at + 1)
                        : TRect(at, Area.Bottom - length, at + 1, Area.Bottom),
             color);
  }

  // Calls `visit` for the multiples of a distance that lie on the ruler, counted from its zero. The
  // zero may be far outside the ruler.
  template <typename F>
  void ForEachMultiple(double distance, F visit) const {
    const int last = RoundToEven((End() - Zero()) / distance);
    for (int i = RoundToEven(-Offset / distance); i <= last; ++i) {
      const int at = Zero() + RoundToEven(i * distance);
      if (at >= Begin() && at < End()) visit(i, at);
    }
  }

  // The number at the zero is further out, because its tick is longer.
  void DrawNumber(int number, int at) const {
    const QFontMetrics font = Canvas.fontMetrics();
    const QString text = QString::number(number);
    if (IsVertical) {
      const int right = Area.Right - (number == 0 ? 12 : 6);
      Canvas.drawText(right - font.horizontalAdvance(text), at + 2 + font.ascent(), text);
    } else {
      Canvas.drawText(at + 2, Area.Bottom - (number == 0 ? 9 : 5) - font.descent(), text);
    }
  }
};

void DrawNumbers(const TScale& scale, double distance, bool onlyZero) {
  const QFontMetrics font = scale.Canvas.fontMetrics();
  if (distance <= font.horizontalAdvance(QStringLiteral("-000")) || distance <= font.height())
    return;
  scale.ForEachMultiple(distance, [&](int number, int at) {
    if (number == 0 || !onlyZero) scale.DrawNumber(number, at);
  });
}

void DrawTicks(const TScale& scale, double step, TColor color) {
  const int units = step <= 1 ? 50 : step <= 4.4 ? 5 : 1;
  scale.ForEachMultiple(units * step, [&](int i, int at) {
    const bool isShort = units == 1 || i % 2 != 0;
    scale.DrawMark(at, i % 10 == 0 ? 10 : isShort ? 4 : 6, color);
  });
}

}  // namespace

double TZWDeRuler::GetStep(double zoom) const {
  switch (FOwner.Mode()) {
    case TZWDeRulerMode::zwrmCm:
      return ScreenPixelsPerInch / 254.0 * zoom;
    case TZWDeRulerMode::zwrmInch:
      return ScreenPixelsPerInch * 0.01 * zoom;
    case TZWDeRulerMode::zwrmPixel:
      break;
  }
  return 10 * zoom;
}

void TZWDeRuler::Paint(QPainter& canvas, const TRect& r, double zoom) const {
  const double step = GetStep(zoom);
  if (step <= 0) return;
  const TScale scale{canvas, r, FRulerType == TZWDeRulerType::zwdrVertical, FOffset};
  const bool hasScale = FOwner.Mode() != TZWDeRulerMode::zwrmPixel;
  if (FOwner.ShowNumbers() && FOwner.FontColor() != clNone) {
    canvas.setFont(FOwner.Font());
    canvas.setPen(ToQColor(ThemedInk(FOwner.FontColor(), FOwner.Color())));
    DrawNumbers(scale, kUnitsPerNumber * step, !hasScale);
  }
  if (FOwner.MarkColor() != clNone) {
    const TColor ink = ThemedInk(FOwner.MarkColor(), FOwner.Color());
    scale.DrawMark(scale.Zero(), kZeroMark, ink);
    if (hasScale) DrawTicks(scale, step, ink);
  }
  if (FOwner.GuideColor() != clNone && FPosition >= 0)
    scale.DrawMark(scale.Begin() + FPosition, FOwner.Size(), FOwner.GuideColor());
}

void TZWDeRuler::GetZelOfficeHint(QPoint /*point*/, TzelHintInfo& hint) {
  hint.Title = Tr("Document orientation");
  hint.Notes += QString::asprintf(
      "<BR><IMG src=\"idx:0\"><B><U>%s</U></B><BR>%s<BR>"
      "<BR><IMG src=\"idx:1\"><B><U>%s</U></B><BR>%s<BR>"
      "<BR><U>%s </U>%s<BR><BR>%s<BR><BR>%s",
      gettext("Portrait"),
      gettext("This is the 'standard' orientation, dimensions are taken as is."),
      gettext("Landscape"), gettext("Dimensions are inverted."), gettext("Note:"),
      gettext("By clicking on the icon, the document will be shown alternatively in portrait or "
              "landscape. This orientation does not change the print result."),
      gettext("Each time you click on the icon, a rotation of 90 degrees will be applied to the "
              "document and its content."),
      gettext("The content of the document will not be rotated if the CTRL key is pressed while "
              "clicking."));
}

}  // namespace orv
