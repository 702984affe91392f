// The printer aligns a text or a barcode within a field that begins at the command's position.
#pragma once

#include "export/run/helper.h"
#include "model/document/roots/width_limit.h"

namespace orv {

class TzelPackage;

// The field in which the printer aligns, in millimetres and before the object is turned.
struct TJustifyField {
  float Left = 0;
  float Width = 0;  // 0 for no limit
  TAlignment Alignment = TAlignment::taLeftJustify;
};

// Returns the field of an object between these edges. Its width is the object's MaxWidth. If there
// is none, a centred or right-aligned field reaches to the label's edge, and a left-aligned one has
// no limit.
TJustifyField JustifyFieldOf(const TzelPackage& package, float left, float right);
// The printer's function for the alignment, such as "[J:r40]". Empty when the field is left-aligned
// and has no width.
QString JustifyFunction(const TQLHelper& helper, const TJustifyField& field);
// The command's position for a point of the object, which turns with the object about its reference
// point.
QString TurnedPosition(const TQLHelper& helper, const TzelPackage& package, TPointF point,
                       bool colored);

}  // namespace orv
