// Compares a printed label with the picture that it should be.
#pragma once

#include <gtest/gtest.h>

#include <QImage>

namespace orv::testing {

struct DotDifference {
  // The farthest way from a dot of one picture to the nearest of its colour in the other, and where
  // that dot lies.
  int Distance = 0;
  QPoint Place;
};

// Of either picture, 16 dots may be farther astray: two rasterisers never agree on tips thinner
// than a dot. A picture that is smaller counts as white there.
DotDifference GreatestDifference(const QImage& printed, const QImage& expected);

// Whether the greatest difference is one dot. When the variable ORV_TEST_PICTURES names a folder,
// both pictures are saved in it, named for the running test.
::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected);

// The part of the area, from 0 to 1, that has exactly this colour.
double ShareOf(QColor color, const QImage& picture, const QRect& area);

}  // namespace orv::testing
