// Compares a printed label with the picture that it should be.
#pragma once

#include <gtest/gtest.h>

#include <QImage>

namespace orv::testing {

struct DotDifference {
  // The greatest distance from a dot of one picture to the nearest dot of its colour in the other,
  // and where that dot lies.
  int Distance = 0;
  QPoint Place;
};

// The 16 dots that differ most are left out: two rasterisers never agree on tips thinner than a
// dot. Where one picture is smaller, it counts as white.
DotDifference GreatestDifference(const QImage& printed, const QImage& expected);

// Whether no dot lies more than one dot away. When the environment variable ORV_TEST_PICTURES names
// a folder, both pictures are saved in it under the name of the running test.
::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected);

// The part of the area, from 0 to 1, that has exactly this colour.
double ShareOf(QColor color, const QImage& picture, const QRect& area);

}  // namespace orv::testing
