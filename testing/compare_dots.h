// Compares a printed label with the expected picture.
#pragma once

#include <gtest/gtest.h>

#include <QImage>

namespace orv::testing {

struct DotDifference {
  // The greatest distance from a dot of one picture to the nearest dot of the same colour in the
  // other, and the position of that dot.
  int Distance = 0;
  QPoint Place;
};

// Compares the pictures without the 16 dots that differ most, because two rasterisers never agree
// on tips thinner than a dot. Outside the smaller picture everything counts as white.
DotDifference GreatestDifference(const QImage& printed, const QImage& expected);

// Succeeds when no dot is more than one dot away. Set the environment variable ORV_TEST_PICTURES to
// a folder to save both pictures there, named after the running test.
::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected);

// Returns the part of the area, from 0 to 1, that has exactly this colour.
double ShareOf(QColor color, const QImage& picture, const QRect& area);

}  // namespace orv::testing
