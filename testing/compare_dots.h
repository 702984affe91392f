// Compares a printed label with the picture that it should be.
#pragma once

#include <gtest/gtest.h>

#include <QImage>

namespace orv::testing {

// Each dot of either picture has its colour at its place in the other, or at a neighbouring one.
// Up to 16 dots may fail that, because two rasterisers never agree on tips thinner than a dot. A
// picture that is a dot smaller counts as white there. When the variable ORV_TEST_PICTURES names a
// folder, both pictures are saved in it, named for the running test.
::testing::AssertionResult AgreeWithinADot(const QImage& printed, const QImage& expected);

// The part of the area, from 0 to 1, that has exactly this colour.
double ShareOf(QColor color, const QImage& picture, const QRect& area);

}  // namespace orv::testing
