// Restores the state of a shape from an undo record.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

// Restores the property `name` with its setter, which reports the change as always. Returns false
// when the record holds something else.
bool RestoreProperty(TZWDeShapeBase& shape, const QString& name, pugi::xml_node record);

// Restores the shape's pen, brush, font, gradient, picture or bounds, or the whole shape, whatever
// the record holds. No action is reported.
void LoadShapeState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record);

}  // namespace orv
