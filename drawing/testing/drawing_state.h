// Captures everything that the layers of a surface store, to compare it with an earlier state.
#pragma once

#include <QStringList>

#include "drawing/surface/surface.h"

namespace orv::testing {

// The XML of all layers with their shapes.
QByteArray StateOf(const TZWDeSurface& surface);

// Describes the first difference of two states, empty when they are equal. It ignores rounding, the
// elements named in `ignored`, and the "Rotation" of groups, which holds only their last turn.
QString DifferenceOf(const QByteArray& expected, const QByteArray& actual,
                     const QStringList& ignored = {});

}  // namespace orv::testing
