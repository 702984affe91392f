#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QElapsedTimer>
#include <QPainter>

#include "drawing/colors/color_shades.h"
#include "drawing/colors/theme_colors.h"
#include "drawing/controls/scroll_bars/styled_scroll_bar.h"

namespace orv {
namespace {

using testing::ElementsAre;
using enum TZWDeScrollbarKind;
using enum TZWDeScrollerHitPart;
using enum TZWDeScrollButtonLayout;

// Records the bar's notifications, and tells the bar where the mouse is.
struct Owner : TZWDeScrollbarOwner {
  void ScrollerChanged(TBar&) override { Log.push_back("look"); }
  void ScrollerVisibleChanged(TBar&) override { Log.push_back("visible"); }
  void ScrollerRangeChanged(TBar&) override { Log.push_back("range"); }
  void ScrollerPositionChanged(TBar&, int oldPos, int newPos) override {
    Log.push_back(std::to_string(oldPos) + ">" + std::to_string(newPos));
  }
  void ScrollerPositionChanging(TBar&, int& scrollPos, bool& canScroll) override {
    canScroll = scrollPos != Refused;
  }
  void ShowScrollerStep() override { Log.push_back("show"); }
  TZWDeScrollbarInteraction ScrollerInteraction(const TBar&) const override { return Mouse; }

  std::vector<std::string> Taken() { return std::exchange(Log, {}); }

  std::vector<std::string> Log;
  int Refused = -1;
  TZWDeScrollbarInteraction Mouse;
};

struct ScrollBar : testing::Test {
  Owner Control;
  TZWDeControlScrollbar Bar{Control, zwdskVertical};
};

TEST_F(ScrollBar, KeepsThePositionWithinThePages) {
  Bar.SetPageSize(20);
  Bar.SetPosition(95);
  EXPECT_EQ(Bar.Position(), 80);
  Bar.SetTrimPageSize(false);
  Bar.SetPosition(95);
  EXPECT_EQ(Bar.Position(), 95);
  Bar.SetTrimPageSize(true);
  EXPECT_EQ(Bar.Position(), 80);
  Bar.SetMax(-5);
  EXPECT_EQ(Bar.Max(), 0);
  EXPECT_EQ(Bar.Position(), 0);
  // A range over all integers must not overflow.
  Bar.SetPageSize(0);
  Bar.SetLimits(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
  Bar.SetPosition(std::numeric_limits<int>::max());
  Bar.Scroll(TZWDeScrollStep::zwscLineDown);
  EXPECT_EQ(Bar.Position(), std::numeric_limits<int>::max());
  EXPECT_EQ(Bar.GetThumbRect({0, 0, 17, 100}).Bottom, 83);
}

TEST_F(ScrollBar, ReportsABatchOnce) {
  Bar.BeginUpdate();
  Bar.BeginUpdate();
  Bar.SetMin(10);
  Bar.SetMax(50);
  Bar.SetPosition(20);
  Bar.SetVisible(true);
  Bar.EndUpdate();
  EXPECT_THAT(Control.Taken(), ElementsAre());
  Bar.EndUpdate();
  EXPECT_THAT(Control.Taken(), ElementsAre("visible", "look", "range", "0>20"));
  Bar.EndUpdate();
  EXPECT_THAT(Control.Taken(), ElementsAre());

  Bar.LockPosChange();
  Bar.SetPosition(30);
  Bar.UnlockPosChange();
  EXPECT_THAT(Control.Taken(), ElementsAre());
  Control.Refused = 40;
  Bar.SetPosition(40);
  EXPECT_EQ(Bar.Position(), 30);
}

TEST_F(ScrollBar, StepsSmoothly) {
  Bar.SetSmallChange(10);
  Bar.SetPosition(50);
  Bar.Smooth = true;
  Control.Taken();
  QElapsedTimer timer;
  timer.start();
  Bar.Scroll(TZWDeScrollStep::zwscLineUp);
  EXPECT_GE(timer.elapsed(), 40);
  EXPECT_THAT(Control.Taken(), ElementsAre("50>48", "show", "48>46", "show", "46>44", "show",
                                           "44>42", "show", "42>40", "show"));
  Bar.Scroll(TZWDeScrollStep::zwscBottom);
  EXPECT_EQ(Bar.Position(), 100);
}

TEST_F(ScrollBar, TakesOnlyUsefulSizes) {
  const struct {
    int Wanted;
    int Stored;
  } cases[] = {{5, 12}, {0, 0}, {-3, -1}, {20, 20}};
  for (const auto& c : cases) {
    Bar.SetButtonSize(c.Wanted);
    EXPECT_EQ(Bar.ButtonSize(), c.Stored);
  }
}

TEST_F(ScrollBar, LaysItsButtonsOut) {
  struct Span {
    int Begin;
    int End;
    bool operator==(const Span&) const = default;
  };
  const Span none{0, 0};
  const struct {
    TZWDeScrollButtonLayout Layout;
    bool Left, Right, Extra;
    Span LeftSpan, RightSpan, ExtraSpan, Track;
  } cases[] = {
      {zwdsbDefault, true, true, false, {0, 17}, {83, 100}, none, {17, 83}},
      {zwdsbDefault, true, true, true, {0, 17}, {83, 100}, {66, 83}, {17, 66}},
      {zwdsbLeftTop, true, true, true, {0, 17}, {17, 34}, {83, 100}, {34, 83}},
      {zwdsbRightBottom, true, true, true, {0, 17}, {83, 100}, {66, 83}, {17, 66}},
      {zwdsbRightBottom, true, true, false, {66, 83}, {83, 100}, none, {0, 66}},
      // A hidden right button leaves its space empty.
      {zwdsbDefault, true, false, true, {0, 17}, none, {66, 83}, {17, 66}},
      {zwdsbDefault, true, false, false, {0, 17}, none, none, {17, 100}},
      {zwdsbDefault, false, false, false, none, none, none, {0, 100}},
  };
  for (size_t i = 0; i < std::size(cases); ++i) {
    SCOPED_TRACE(i);
    const auto& c = cases[i];
    Bar.SetButtonLayout(c.Layout);
    Bar.ButtonLeft().SetVisible(c.Left);
    Bar.ButtonRight().SetVisible(c.Right);
    Bar.ButtonExtra().SetVisible(c.Extra);
    const TRect bar(5, 0, 22, 100);
    const auto span = [](const TRect& r) { return Span{r.Top, r.Bottom}; };
    EXPECT_EQ(span(Bar.GetButtonRect(bar, zwspLeftButton)), c.LeftSpan);
    EXPECT_EQ(span(Bar.GetButtonRect(bar, zwspRightButton)), c.RightSpan);
    EXPECT_EQ(span(Bar.GetButtonRect(bar, zwspExtraButton)), c.ExtraSpan);
    EXPECT_EQ(span(Bar.GetBackRect(bar)), c.Track);
  }
}

TEST_F(ScrollBar, SizesItsThumbByThePage) {
  EXPECT_EQ(Bar.GetButtonSize({0, 0, 17, 30}), 15);
  EXPECT_EQ(Bar.GetButtonSize({0, 0, 17, 5}), 0);

  const TRect bar(0, 0, 17, 154);  // the track is 120 pixels long
  Bar.SetPageSize(20);
  EXPECT_EQ(Bar.GetThumbRect(bar), TRect(0, 17, 17, 41));
  Bar.SetPosition(40);
  EXPECT_EQ(Bar.GetThumbRect(bar), TRect(0, 65, 17, 89));
  // The thumb follows the mouse while it is dragged, but stays on the track.
  Control.Mouse = {.ThumbMoving = true, .DownPosition = 40, .ThumbOffset = 7};
  EXPECT_EQ(Bar.GetThumbRect(bar), TRect(0, 72, 17, 96));
  Control.Mouse.ThumbOffset = 1000;
  EXPECT_EQ(Bar.GetThumbRect(bar), TRect(0, 113, 17, 137));
  Control.Mouse = {};

  Bar.SetPageSize(1);
  EXPECT_EQ(Bar.GetThumbSize(bar), 11);
  Bar.SetThumbSize(2);
  EXPECT_TRUE(Bar.GetThumbRect(bar).IsEmpty());
  Bar.SetThumbSize(-1);
  Bar.SetPageSize(100);
  EXPECT_TRUE(Bar.GetThumbRect(bar).IsEmpty());
}

TEST_F(ScrollBar, PaintsPartsInTheColoursOfTheirState) {
  const TRect bar(0, 0, 17, 120);
  const auto paint = [&] {
    QImage image(17, 120, QImage::Format_RGB32);
    QPainter painter(&image);
    Bar.Paint(painter, bar);
    return image;
  };
  Bar.SetPageSize(20);
  Bar.SetStyle(TZWDeScrollbarStyle::zwssSports);
  Bar.ButtonColors().SetColor(clLime);
  Bar.ButtonColors().SetHotColor(clBlue);
  Bar.ButtonColors().SetDownColor(clRed);
  // The buttons of this style have no frame, so the pixel in their corner has the fill colour.
  EXPECT_EQ(paint().pixelColor(0, 0), QColor(0, 255, 0));
  Control.Mouse.HotPart = zwspLeftButton;
  EXPECT_EQ(paint().pixelColor(0, 0), QColor(Qt::blue));
  Control.Mouse.PressedPart = zwspLeftButton;
  EXPECT_EQ(paint().pixelColor(0, 0), QColor(Qt::red));
  EXPECT_EQ(paint().pixelColor(0, 119), QColor(0, 255, 0));

  // An arrow in the colour of its button would be invisible, so it is left out.
  Control.Mouse = {};
  const auto blackPixels = [&] {
    const QImage button = paint().copy(0, 0, 17, 17);
    int count = 0;
    for (int i = 0; i < 17 * 17; ++i) count += button.pixel(i % 17, i / 17) == qRgb(0, 0, 0);
    return count;
  };
  EXPECT_EQ(blackPixels(), 1 + 3 + 5 + 7);
  Bar.Icons().SetColor(clLime);
  EXPECT_EQ(blackPixels(), 0);

  // When no line colour is set, the thumb of this style has dark lines.
  Bar.SetStyle(TZWDeScrollbarStyle::zwssOffice12);
  EXPECT_EQ(paint().pixelColor(8, 17 + Bar.GetThumbSize(bar) / 2),
            ToQColor(zwdGetBtnShadowOf(ThemedColor(clScrollBar))));
}

}  // namespace
}  // namespace orv
