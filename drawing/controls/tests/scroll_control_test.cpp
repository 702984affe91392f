#include <gtest/gtest.h>

#include "drawing/colors/theme_colors.h"

#include <QMouseEvent>
#include <QTest>

#include "drawing/controls/scrolling/scroll_control.h"

namespace orv {
namespace {

using enum TZWDeScrollbarKind;
using enum TZWDeNCArea;

// The vertical bar covers x 103 to 120 and y 0 to 103. Its buttons are 17 pixels long, and its
// thumb lies on y 17 to 37 at position 0.
struct ScrollControl : testing::Test {
  ScrollControl() {
    Control.resize(120, 120);
    for (const auto kind : {zwdskHorizontal, zwdskVertical}) {
      TZWDeScrollInfo info = Control.GetScrollbarInfo(kind);
      info.Max = 100;
      info.Page = 30;
      info.Pos = 0;
      info.SmallChange = 5;
      info.LargeChange = 20;
      info.Visible = true;
      Control.SetScrollbarInfo(kind, info);
    }
    Control.show();
    EXPECT_TRUE(QTest::qWaitForWindowExposed(&Control));
  }

  int Position() const { return Control.Scrollbar(zwdskVertical).Position(); }
  void SetPosition(int value) { Control.Scrollbar(zwdskVertical).SetPosition(value); }
  void Press(QPoint p) { QTest::mousePress(&Control, Qt::LeftButton, {}, p); }
  void Move(QPoint p) { QTest::mouseMove(&Control, p); }
  void Release(QPoint p) { QTest::mouseRelease(&Control, Qt::LeftButton, {}, p); }

  TZWDeCustomScrollControl Control;
};

TEST_F(ScrollControl, HasItsBarsInTheFrame) {
  EXPECT_EQ(Control.GetClientRect(), TRect(0, 0, 103, 103));
  EXPECT_EQ(Control.GetScrollbarRect(zwdskVertical), TRect(103, 0, 120, 103));
  const struct {
    TPoint P;
    TZWDeNCArea Area;
  } cases[] = {{{110, 5}, zwncVertLeftButton}, {{110, 100}, zwncVertRightButton},
               {{110, 20}, zwncVertThumb},     {{110, 70}, zwncVertRightSpare},
               {{5, 110}, zwncHorzLeftButton}, {{70, 110}, zwncHorzRightSpare},
               {{110, 110}, zwncNone},         {{50, 50}, zwncNone}};
  for (const auto& c : cases) EXPECT_EQ(Control.GetNCAreaAtPos(c.P), c.Area) << c.P.x << c.P.y;
  EXPECT_EQ(Control.grab().toImage().pixelColor(110, 110), ToQColor(ThemedColor(clScrollBar)));

  Control.Scrollbars().SetHeight(50);
  EXPECT_EQ(Control.GetClientRect(), TRect(0, 0, 84, 84));
  Control.Scrollbars().SetHeight(8);
  EXPECT_EQ(Control.GetVertScrollbarWidth(), 12);
}

TEST_F(ScrollControl, StepsAndRepeatsWhileAnArrowIsHeld) {
  Press({110, 100});
  EXPECT_EQ(Position(), 5);
  ASSERT_TRUE(QTest::qWaitFor([&] { return Position() >= 15; }));
  // Scrolling pauses while the mouse is elsewhere.
  Move({50, 50});
  const int waiting = Position();
  QTest::qWait(100);
  EXPECT_EQ(Position(), waiting);
  Release({50, 50});

  SetPosition(68);
  Press({110, 100});
  EXPECT_EQ(Position(), 70);
  Release({110, 100});
}

TEST_F(ScrollControl, PagesUntilTheThumbIsUnderTheMouse) {
  Press({110, 60});
  EXPECT_EQ(Position(), 20);
  ASSERT_TRUE(QTest::qWaitFor([&] { return Position() >= 40; }));
  QTest::qWait(100);
  EXPECT_EQ(Position(), 40);
  Move({110, 80});
  ASSERT_TRUE(QTest::qWaitFor([&] { return Position() == 70; }));
  Release({110, 80});
}

TEST_F(ScrollControl, FollowsADraggedThumb) {
  Press({110, 20});
  Move({110, 44});
  EXPECT_EQ(Position(), 34);
  Move({110, 500});
  EXPECT_EQ(Position(), 70);
  Release({110, 44});
  EXPECT_EQ(Position(), 70);

  // Without tracking, the position changes only once, when the thumb is released.
  SetPosition(0);
  std::vector<int> reported;
  Control.OnScrollChangeEvent = [&](TZWDeScrollbarKind) { reported.push_back(Position()); };
  Control.Scrollbar(zwdskVertical).SetTrack(false);
  Press({110, 20});
  Move({110, 30});
  Move({110, 44});
  EXPECT_EQ(Position(), 0);
  EXPECT_EQ(Control.GetNCAreaAtPos({110, 42}), zwncVertThumb);
  Release({110, 44});
  EXPECT_EQ(reported, std::vector{34});
}

TEST_F(ScrollControl, LetsTheThumbJumpBack) {
  Control.Scrollbar(zwdskVertical).SetSensitivity(10);
  SetPosition(10);
  Press({110, 30});
  Move({110, 50});
  const int dragged = Position();
  EXPECT_GT(dragged, 10);
  Move({92, 50});
  EXPECT_EQ(Position(), 10);
  Move({93, 50});
  EXPECT_EQ(Position(), dragged);
  Move({92, 50});
  Release({92, 50});
  EXPECT_EQ(Position(), 10);
}

TEST_F(ScrollControl, StopsWhenItIsDisabled) {
  Press({110, 20});
  Move({110, 44});
  Control.setEnabled(false);
  Move({110, 60});
  EXPECT_EQ(Position(), 34);
}

TEST_F(ScrollControl, NoticesThatTheReleaseWentElsewhere) {
  Press({110, 20});
  Move({110, 30});
  const int dragged = Position();
  QMouseEvent move(QEvent::MouseMove, {110, 50}, {110, 50}, Qt::NoButton, Qt::NoButton, {});
  QCoreApplication::sendEvent(&Control, &move);
  EXPECT_EQ(Position(), dragged);
  Release({110, 50});
}

TEST_F(ScrollControl, AsksBeforeItMoves) {
  Control.OnScroll = [](TZWDeScrollbarKind, int, int& scrollPos, bool& canScroll) {
    if (scrollPos == 50) scrollPos = 1000;
    canScroll = scrollPos != 33;
  };
  SetPosition(33);
  EXPECT_EQ(Position(), 0);
  SetPosition(50);
  EXPECT_EQ(Position(), 70);
}

TEST_F(ScrollControl, TakesOnlyRealChangesOfABar) {
  int reports = 0;
  Control.OnScrollChangeEvent = [&](TZWDeScrollbarKind) { ++reports; };
  TZWDeScrollInfo info = Control.GetScrollbarInfo(zwdskVertical);
  info.Smooth = true;
  Control.SetScrollbarInfo(zwdskVertical, info);
  EXPECT_EQ(reports, 0);
  EXPECT_FALSE(Control.GetScrollbarInfo(zwdskVertical).Smooth);
  info.ThumbVisible = false;
  info.Min = 200;
  info.Max = 300;
  info.Pos = 250;
  Control.SetScrollbarInfo(zwdskVertical, info);
  EXPECT_EQ(reports, 1);
  info.Range = 100;
  EXPECT_EQ(Control.GetScrollbarInfo(zwdskVertical), info);
}

TEST_F(ScrollControl, KnowsThePositionOfAPoint) {
  const struct {
    TPoint P;
    bool Extend;
    int Position;
  } cases[] = {{{110, 85}, false, 69}, {{110, 52}, false, 36}, {{110, 20}, false, 0},
               {{110, 37}, true, 20},  {{110, 5}, true, 0},    {{110, 100}, true, 70},
               {{110, 100}, false, 0}};
  for (const auto& c : cases)
    EXPECT_EQ(Control.GetPositionAtPos(zwdskVertical, c.P, c.Extend), c.Position) << c.P.y;
}

TEST_F(ScrollControl, CopiesItsBars) {
  Control.Scrollbars().SetStyle(TZWDeScrollbarStyle::zwssMetal);
  Control.Scrollbars().SetExtraButton(true);
  SetPosition(30);
  TZWDeCustomScrollControl copy;
  copy.Assign(Control);
  EXPECT_EQ(copy.Scrollbars().Style(), TZWDeScrollbarStyle::zwssMetal);
  EXPECT_EQ(copy.Scrollbar(zwdskVertical).Position(), 30);
  EXPECT_EQ(copy.GetNCAreaAtPos({110, 75}), zwncVertExtraButton);
}

}  // namespace
}  // namespace orv
