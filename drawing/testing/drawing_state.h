// All that the layers of a surface store, to compare it with an earlier state.
#pragma once

#include <QStringList>

#include "drawing/surface/surface.h"

namespace orv::testing {

// The XML of all layers with their shapes.
QByteArray StateOf(const TZWDeSurface& surface);

// Where two states first differ, empty when they don't. Rounding is no difference, and neither is
// the "Rotation" of a group, which holds only its last turn, nor an element that is `ignored`.
QString DifferenceOf(const QByteArray& expected, const QByteArray& actual,
                     const QStringList& ignored = {});

}  // namespace orv::testing
