#include "drawing/controls/scroll_bars/styled_scroll_bar.h"

#include <QPainter>

#include "drawing/colors/color_shades.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/controls/borders/frames.h"
#include "drawing/controls/scroll_bars/faces.h"
#include "drawing/controls/scroll_bars/slider_arrows.h"
#include "drawing/controls/scroll_bars/thumb_lines.h"
#include "drawing/painting/control_gradients.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

using enum TZWDeScrollbarStyle;
using enum TZWDeScrollerHitPart;

TColor OrScrollBar(TColor color) {
  return ThemedColor(color == clNone ? clScrollBar : color);
}

// Draws the frame that most styles use: two rings in shades of one colour.
void DrawRaised(QPainter& painter, TRect r, TColor c) {
  zwdFrame3D(painter, r, c, zwdGet3DDkShadowOf(c));
  zwdFrame3D(painter, r, zwdGetBtnHighlightOf(c), zwdGetBtnShadowOf(c));
}
void DrawThinRaised(QPainter& painter, TRect r, TColor c) {
  zwdFrame3D(painter, r, zwdGetBtnHighlightOf(c), zwdGetBtnShadowOf(c));
}
void DrawRing(QPainter& painter, TRect r, TColor c) {
  zwdFrame3D(painter, r, c, c);
}

// The data for painting a bar once.
struct Painting {
  QPainter& Painter;
  TZWDeCustomControlScrollbar& Bar;
  const TRect& All;
  const TZWDeScrollbarInteraction Now = Bar.Interaction();
  const TZWDeScrollbarStyle Style = Bar.Style();
  const TZWDeScrollbarKind Kind = Bar.Kind();
  const bool Vertical = Bar.IsVertical();
  const TColor Back = Bar.GetBackColor();

  bool IsPressed(TZWDeScrollerHitPart part) const { return Now.PressedPart == part; }
  bool IsHot(TZWDeScrollerHitPart part) const {
    return Now.HotPart == part && (Now.PressedPart == zwspNone || Now.PressedPart == part);
  }
  // Returns whether the part looks pressed: the mouse was pressed on it and is still there.
  bool IsDown(TZWDeScrollerHitPart part) const { return IsPressed(part) && Now.HotPart == part; }

  void Run() const {
    DrawTrack();
    DrawBorder();
    for (const auto button : {zwspLeftButton, zwspRightButton, zwspExtraButton}) DrawButton(button);
    DrawThumb();
  }

  // Draws a bright strip along an edge. Its width is a fifth of the bar's thickness.
  void DrawLitEdge(const TRect& r, TColor c, bool farEdge) const {
    const TColor light = zwdBlendColor(c, 36);
    const int strip = (Vertical ? r.Width() : r.Height()) / 5;
    TRect edge = r;
    if (Vertical) {
      farEdge ? edge.Left = r.Right - strip : edge.Right = r.Left + strip;
    } else {
      farEdge ? edge.Top = r.Bottom - strip : edge.Bottom = r.Top + strip;
    }
    using enum TZWDeGradient;
    zwdFillGradientRect(Painter, edge, kMostBands,
                        Vertical ? (farEdge ? zwdgRightToLeft : zwdgLeftToRight)
                                 : (farEdge ? zwdgBottomToTop : zwdgTopToBottom),
                        light, c);
  }

  void DrawBack(const TRect& r) const {
    if (Style != zwssOffice12) return FillRect(Painter, r, Back);
    const TColor c = zwdBlendColor(OrScrollBar(Bar.Background().Color()), 12);
    FillRect(Painter, r, c);
    DrawLitEdge(r, c, false);
  }

  void DrawTrack() const {
    DrawBack(All);
    if (Style == zwssSports) {
      TRect groove = Bar.GetBackRect(All);
      FillRect(Painter, groove, zwdGetBtnShadowOf(Back));
      zwdFrame3D(Painter, groove, zwdGet3DDkShadowOf(Back), zwdGetBtnHighlightOf(Back));
    } else if (Now.HotPart == Now.PressedPart && IsSpare(Now.HotPart)) {
      DrawPressedSpare();
    }
    if (Bar.SlideLine()) DrawSlideLine();
  }

  void DrawPressedSpare() const {
    if (Style == zwssMetal) return;
    TRect spare = All;
    const TRect thumb = Bar.GetThumbRect(All);
    if (!thumb.IsEmpty()) {
      const auto all = Bar.Along(All);
      const auto t = Bar.Along(thumb);
      spare = Bar.Cut(All, Now.PressedPart == zwspLeftSpare
                               ? TZWDeCustomControlScrollbar::TSpan{all.Begin, t.Begin}
                               : TZWDeCustomControlScrollbar::TSpan{t.End, all.End});
    }
    const TColor c = Bar.GetPressedBackColor();
    FillRect(Painter, spare, c);
    if (Style != zwssOffice12) return;
    DrawLitEdge(spare, c, false);
    DrawLitEdge(spare, c, true);
  }

  void DrawSlideLine() const {
    constexpr int kMargin = 4;
    constexpr int kLeastThickness = 4;
    const TRect track = Bar.GetBackRect(All);
    const int thickness = Vertical ? track.Width() : track.Height();
    if (thickness < kLeastThickness) return;
    const auto span = Bar.Along(track);
    TRect line = Bar.Cut(track, {span.Begin + kMargin, span.End - kMargin});
    if (Vertical) {
      line.Left += thickness / 2;
      line.Right = line.Left + 1;
    } else {
      line.Top += thickness / 2;
      line.Bottom = line.Top + 1;
    }
    FillRect(Painter, line, zwdGetBtnShadowOf(Back));
    FillRect(Painter, Vertical ? line.Moved(1, 0) : line.Moved(0, 1), zwdGetBtnHighlightOf(Back));
  }

  void DrawOffice12Border(const TRect& r) const {
    const TZWDeScrollbarPart& back = Bar.Background();
    const TColor c = OrScrollBar(Bar.Enabled() ? back.Color() : back.DisabledColor());
    const TRect edge = Vertical ? TRect(r.Left, r.Top, r.Left + 1, r.Bottom)
                                : TRect(r.Left, r.Top, r.Right, r.Top + 1);
    FillRect(Painter, edge, zwdBlendColor(c, 12));
  }

  void DrawBorder() const {
    if (Style == zwssOffice12) {
      DrawOffice12Border(All);
    } else if (Style == zwssMac) {
      DrawRing(Painter, All, zwdGet3DDkShadowOf(Back));
    } else if (Style == zwssMetal) {
      DrawRing(Painter, All, zwdGetBtnShadowOf(Back));
    }
  }

  void DrawButton(TZWDeScrollerHitPart part) const {
    const TRect b = Bar.GetButtonRect(All, part);
    if (b.IsEmpty()) return;
    const TColor c = Bar.GetButtonColor(part);
    FillRect(Painter, b, c);
    DrawButtonFace(part, b, c);
    DrawArrow(part, b, c);
    DrawButtonFrame(b, c, IsDown(part));
  }

  // Draws the background of an arrow button.
  void DrawButtonFace(TZWDeScrollerHitPart part, const TRect& b, TColor c) const {
    const bool pressed = IsPressed(part);
    const bool hot = IsHot(part);
    switch (Style) {
      case zwssOffice12:
        DrawBack(b);
        DrawOffice12Border(b);
        if (Now.HotPart != zwspNone)
          zwdDrawOffice12Face(Kind, Painter, b, c, true, pressed, hot, true, false);
        break;
      case zwssXP:
        return zwdDrawXPFace(Kind, Painter, b, c, Back, pressed, hot);
      case zwssXP2:
        return zwdDrawXPFace2(Kind, Painter, b, c, Back, false, pressed, hot);
      case zwss3D:
      case zwss3DX:
        return zwdDraw3DFace(Kind, Painter, b, c, Style == zwss3DX, pressed, hot);
      case zwssNew:
      case zwssNewX:
        return zwdDrawNewFace(Kind, Painter, b, c, Style == zwssNewX, pressed, hot);
      default:
        break;
    }
  }

  void DrawButtonFrame(const TRect& b, TColor c, bool down) const {
    switch (Style) {
      case zwssDefault:
      case zwssDefaultEx:
        return down ? DrawRing(Painter, b, zwdGetBtnShadowOf(c)) : DrawRaised(Painter, b, c);
      case zwssFlat:
        return down ? DrawRing(Painter, b, zwdGetBtnShadowOf(c)) : DrawThinRaised(Painter, b, c);
      case zwssFlatHover:
        return down         ? DrawRing(Painter, b, zwdGetBtnShadowOf(c))
               : Now.Active ? DrawRaised(Painter, b, c)
                            : DrawThinRaised(Painter, b, c);
      case zwssFlatEx:
        return DrawRing(Painter, b, zwdGetBtnShadowOf(c));
      case zwssOffice2k:
        return DrawRing(Painter, b, clHighlight);
      case zwssMetal:
        return DrawPlate(b, zwdBlendColor(c, 48), c, zwdGetBtnShadowOf(c), down);
      case zwssMac:
        return DrawPlate(b, zwdBlendColor(c, 48), zwdBlendColor(c, -48), zwdGet3DDkShadowOf(c),
                         down);
      default:
        break;
    }
  }

  // Draws a three-dimensional frame inside a ring.
  void DrawPlate(const TRect& r, TColor light, TColor shade, TColor ring, bool down) const {
    TRect inside = r.Grown(-1);
    zwdFrame3D(Painter, inside, down ? shade : light, down ? light : shade);
    DrawRing(Painter, r, ring);
  }

  void DrawArrow(TZWDeScrollerHitPart part, const TRect& b, TColor buttonColor) const {
    const TColor c = Bar.GetIconColor(part);
    if (c == buttonColor) return;
    const bool towardsEnd = part == zwspRightButton;
    const int side = std::min(b.Width(), b.Height());
    TPoint p{(b.Left + b.Right) / 2, (b.Top + b.Bottom) / 2};
    if (IsDown(part)) p = p + PressedShift(towardsEnd);
    const int back = towardsEnd ? 1 : -2;
    p = p + (Vertical ? TPoint{0, back} : TPoint{back, 0});
    if (Style == zwssXP || Style == zwssXP2)
      return DrawChevron(p, side < 8 ? 2 : side < 14 ? 3 : 4, towardsEnd, c);

    const int width = side < 12 ? 2 : side < 16 ? 4 : 6;
    TSliderProc* const draw = Vertical ? (towardsEnd ? zwdDrawUpSlider : zwdDrawDownSlider)
                                       : (towardsEnd ? zwdDrawLeftSlider : zwdDrawRightSlider);
    draw(Painter, p, width, width / 2, TZWDeThumbStyle::zwtsMac, false, c, c);
  }

  TPoint PressedShift(bool towardsEnd) const {
    switch (Style) {
      case zwssFlatEx:
      case zwssOffice2k:
      case zwssXP:
      case zwssXP2:
        return {};
      case zwssMac: {
        const int by = towardsEnd ? 1 : -1;
        return Vertical ? TPoint{0, by} : TPoint{by, 0};
      }
      default:
        return {1, 1};
    }
  }

  // Draws two lines that meet in `p` and are several pixels thick.
  void DrawChevron(TPoint p, int arm, bool towardsEnd, TColor c) const {
    const int away = towardsEnd ? -1 : 1;
    for (int i = 0; i < arm - 1; ++i) {
      for (int j = 0; j < arm; ++j) {
        const int along = away * (i + j);
        for (const int across : {-j, j})
          DrawPixel(Painter, p + (Vertical ? TPoint{across, along} : TPoint{along, across}), c);
      }
    }
  }

  void DrawThumb() const {
    const TRect t = Bar.GetThumbRect(All);
    if (t.IsEmpty()) return;
    const TColor c = Bar.GetThumbColor();
    FillRect(Painter, Style == zwssSports ? TRect(t.Grown(-1)) : t, c);
    const bool pressed = IsPressed(zwspThumb);
    const bool hot = IsHot(zwspThumb);
    switch (Style) {
      case zwssOffice12:
        zwdDrawOffice12Face(Kind, Painter, t, c, false, pressed, hot || pressed, true, true);
        return DrawLines(t, c);
      case zwssXP:
      case zwssXP2:
        return DrawXPThumb(t, c, pressed, hot && !pressed);
      case zwss3D:
      case zwss3DX:
        zwdDraw3DFace(Kind, Painter, t, c, Style == zwss3DX, pressed, pressed);
        return DrawLines(t, c);
      case zwssNew:
      case zwssNewX:
        zwdDrawNewFace(Kind, Painter, t, c, Style == zwssNewX, pressed, pressed);
        return DrawLines(t, c);
      default:
        DrawLines(t, c);
        DrawThumbFrame(t, c, pressed);
    }
  }

  void DrawThumbFrame(const TRect& t, TColor c, bool pressed) const {
    switch (Style) {
      case zwssDefault:
        return DrawRaised(Painter, t, c);
      case zwssMetal:
        DrawKnurl(Painter, t.Grown(-3), Vertical, c);
        return DrawButtonFrame(t, c, false);
      case zwssMac:
        return DrawButtonFrame(t, c, false);
      case zwssSports: {
        TRect inside = t.Grown(-1);
        return zwdFrame3D(Painter, inside, zwdGetBtnHighlightOf(c), zwdGet3DDkShadowOf(c));
      }
      default:
        return DrawButtonFrame(t, c, pressed);
    }
  }

  void DrawXPThumb(const TRect& t, TColor c, bool pressed, bool hot) const {
    if (Style == zwssXP) {
      zwdDrawXPFace(Kind, Painter, t, c, Back, pressed, hot);
    } else {
      zwdDrawXPFace2(Kind, Painter, t, c, Back, true, pressed, hot);
    }
    TRect lines = t.Grown(-2);
    const auto span = Bar.Along(lines);
    lines = Bar.Cut(lines, {span.Begin + 2, span.End - 2});
    if (pressed) lines = Vertical ? lines.Moved(1, 0) : lines.Moved(0, 1);
    DrawLines(lines, c);
  }

  void DrawLines(const TRect& r, TColor c) const {
    if (Style == zwssMetal) return;
    const bool office12 = Style == zwssOffice12;
    TZWDeScrollThumbline lines = Bar.ThumbLines();
    if (office12 && lines == TZWDeScrollThumbline::zwtlNone) lines = TZWDeScrollThumbline::zwtlDash;
    DrawThumbLines(Painter, r, Vertical, lines, c, office12);
  }
};

}  // namespace

void TZWDeControlScrollbar::Paint(QPainter& painter, const TRect& bar) {
  if (bar.IsEmpty()) return;
  Painting{painter, *this, bar}.Run();
}

const TPropertyTable& TZWDeControlScrollbar::Published() const {
  using T = TZWDeControlScrollbar;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Background>("Background", "TZWDeScrollbarBkground"),
      Publish<&T::ButtonColors>("ButtonColors", "TZWDeScrollbarButtonColors"),
      Publish<&T::Icons>("Icons", "TZWDeScrollbarIcons"),
      Publish<&T::SlideLine, &T::SetSlideLine>("SlideLine", "Boolean", "", kBooleanNames),
      Publish<&T::Thumb>("Thumb", "TZWDeScrollbarThumb"),
      Publish<&T::Track, &T::SetTrack>("Track", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeControlScrollbar", kProperties};
  return kTable;
}

}  // namespace orv
