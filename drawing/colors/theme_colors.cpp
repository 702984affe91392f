#include "drawing/colors/theme_colors.h"

#include <QGuiApplication>
#include <QPalette>

#include "drawing/colors/color_shades.h"

namespace orv {
namespace {

using enum QPalette::ColorRole;

// The theme's colours: each is a colour of the palette, mixed with some percent of a second one.
constexpr struct {
  TColor Color;
  QPalette::ColorRole Role;
  QPalette::ColorRole Tint = NoRole;
  int Percent = 0;
} kThemed[] = {{clWindow, Base},
               {clWindowText, Text},
               {clBtnFace, Window},
               {clBtnText, WindowText},
               {clHighlight, Highlight},
               {clHighlightText, HighlightedText},
               {clBtnHighlight, Base},
               {clScrollBar, Window, WindowText, 8},
               {cl3DLight, Base, Text, 20},
               {clBtnShadow, Window, WindowText, 16},
               {cl3DDkShadow, Window, WindowText, 30},
               {clWindowFrame, Window, WindowText, 40},
               {clGrayText, Window, WindowText, 55},
               {clInactiveCaption, Window, Highlight, 28}};

}  // namespace

TColor ThemedColor(TColor color) {
  const auto of = [](QPalette::ColorRole role) {
    return FromQColor(QGuiApplication::palette().color(QPalette::Active, role));
  };
  for (const auto& entry : kThemed) {
    if (entry.Color != color) continue;
    return entry.Percent == 0 ? of(entry.Role)
                              : zwdMixColors(of(entry.Role), of(entry.Tint), entry.Percent);
  }
  return color;
}

TColor ThemedInk(TColor ink, TColor background) {
  return ThemedColor(background) == background ? ink : ThemedColor(ink);
}

}  // namespace orv
