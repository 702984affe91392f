#include <gtest/gtest.h>

#include "drawing/controls/small/arrow_shape.h"
#include "drawing/controls/small/scroll_container.h"

namespace orv {
namespace {

TEST(ArrowShape, RunsThroughTheMiddleAtItsAngle) {
  const struct {
    QSize Size;
    double Angle, Stored;
    QLine Line;
  } cases[] = {{{13, 62}, 450, 90, {6, 62, 6, 1}},  {{13, 62}, -90, 270, {6, 62, 6, 1}},
               {{65, 5}, 0, 0, {1, 2, 65, 2}},      {{65, 5}, -540, 180, {65, 2, 1, 2}},
               {{40, 40}, 30, 30, {1, 30, 40, 10}}, {{40, 40}, 120, 120, {25, 40, 15, 1}}};
  for (const auto& c : cases) {
    TorvArrowShape arrow;
    arrow.resize(c.Size);
    arrow.SetArrowAngle(c.Angle);
    EXPECT_EQ(arrow.ArrowAngle(), c.Stored);
    EXPECT_EQ(arrow.Line(), c.Line) << c.Angle;
  }
}

TEST(ArrowShape, HasHeadsAtTheChosenEnds) {
  TorvArrowShape arrow;
  arrow.resize(60, 21);
  arrow.SetArrowLength(12);
  EXPECT_EQ(arrow.ArrowWidth(), 6);
  for (const int ends : {0, 1, 2, 3}) {
    arrow.SetArrowExtremity(static_cast<TorvArrowExtremity>(ends));
    const QImage shown = arrow.grab().toImage();
    EXPECT_EQ(shown.pixelColor(11, 13) == Qt::black, (ends & 1) != 0);
    EXPECT_EQ(shown.pixelColor(50, 13) == Qt::black, (ends & 2) != 0);
  }
}

TEST(ScrollContainer, LetsItsOwnerCorrectAPosition) {
  TzelCustomScrollControl control;
  control.VertScrollBar().setRange(0, 100);
  control.OnScroll = [](QScrollBar&, auto, int& position) { position *= 5; };
  control.VertScrollBar().triggerAction(QAbstractSlider::SliderSingleStepAdd);
  EXPECT_EQ(control.VertScrollBar().value(), 5);
}

}  // namespace
}  // namespace orv
