// The printer aligns a text or a barcode within a field that begins at the command's position.
#pragma once

#include "export/run/helper.h"
#include "model/document/roots/width_limit.h"

namespace orv {

class TzelPackage;

// In millimetres, before the object is turned.
struct TJustifyField {
  float Left = 0;
  float Width = 0;  // 0 for none
  TAlignment Alignment = TAlignment::taLeftJustify;
};

// For an object between these edges: as wide as it may grow, at most to the label's edge.
TJustifyField JustifyFieldOf(const TzelPackage& package, float left, float right);
// "[J:r40]", or nothing.
QString JustifyFunction(const TQLHelper& helper, const TJustifyField& field);
// The position of a point of the object, which turns with it about its reference point.
QString TurnedPosition(const TQLHelper& helper, const TzelPackage& package, TPointF point,
                       bool colored);

}  // namespace orv
