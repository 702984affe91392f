#include <gtest/gtest.h>

#include <cmath>

#include "drawing/geometry/convert.h"

namespace orv {
namespace {

TEST(Rounding, FollowsTheRuleOfEachFunction) {
  struct {
    float Value;
    int Round, IntRound, Even;
  } const cases[] = {{2.5f, 3, 3, 2},     {1.5f, 2, 2, 2},     {2.0f, 2, 2, 2},    {2.01f, 2, 3, 2},
                     {-1.3f, -2, -1, -1}, {-1.5f, -1, -1, -2}, {-1.7f, -1, -1, -2}};
  for (const auto& c : cases) {
    EXPECT_EQ(TZWDeUtils::Round(c.Value), c.Round) << c.Value;
    EXPECT_EQ(TZWDeUtils::IntRound(c.Value), c.IntRound) << c.Value;
    EXPECT_EQ(RoundToEven(c.Value), c.Even) << c.Value;
  }
  EXPECT_EQ(MulDiv(5, 1, 2), 3);
  EXPECT_EQ(MulDiv(-5, 1, 2), -3);
  EXPECT_EQ(MulDiv(5, 1, -2), -3);
  EXPECT_EQ(TZWDeUtils::RealMod(725.5f, 360), 5.5f);
  EXPECT_EQ(TZWDeUtils::RealMod(-725.5f, 360), -5.5f);
}

TEST(Rounding, SurvivesWhatIsNoPixel) {
  const TRect rect = TZWDeUtils::Rect(TRectF(-INFINITY, NAN, 3e38, 5));
  EXPECT_GT(rect.Width(), 0);
  EXPECT_EQ(rect.Height(), 5);
}

TEST(Units, ConvertBetweenMillimetresAndPoints) {
  EXPECT_EQ(TZWDeUtils::MMToFontPoints(25.4f), 72);
  EXPECT_EQ(TZWDeUtils::MMToFontPoints(2.54f), 7);
  EXPECT_EQ(TZWDeUtils::FontPointsToMM(72), 25.4f);
  EXPECT_EQ(TZWDeUtils::MMToInternalUnits(TPointF(25.4, 50.8)), TPointF(96, 192));
  EXPECT_EQ(TZWDeUtils::InternalUnitsToMM(TRectF(0, 48, 96, 192)), TRectF(0, 12.7, 25.4, 50.8));
}

TEST(Rects, AreComparedExactlyAndKnowTheirEdges) {
  const TRectF r(10, 20, 10.1f, 20.1f);
  EXPECT_FALSE(r == TRectF(10, 20, std::nextafter(10.1f, 11.0f), 20.1f));
  EXPECT_EQ(TRect(1, 2, 5, 8).ToQt(), QRect(1, 2, 4, 6));
  EXPECT_TRUE(TRect(0, 0, 4, 4).Contains({0, 3}));
  EXPECT_FALSE(TRect(0, 0, 4, 4).Contains({4, 0}));
  EXPECT_TRUE(TZWDeUtils::RectIsNearEmpty(TRectF(0, 0, 0.01, 0.01)));
  EXPECT_FALSE(TZWDeUtils::RectIsNearEmpty(TRectF(0, 0, 0.01, 5)));
  EXPECT_EQ(TZWDeUtils::RoundTo(TPointF(1.25, 176), -1), TPointF(1.2, 176));
  EXPECT_EQ(TZWDeUtils::RoundTo(TPointF(1.25, 176), 1), TPointF(0, 180));
}

}  // namespace
}  // namespace orv
