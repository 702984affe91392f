// Gives a shape back the state that an undo record holds of it.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

// Through the property's setter, which reports the change as always. False when the record holds
// something else than the property of that name.
bool RestoreProperty(TZWDeShapeBase& shape, const QString& name, pugi::xml_node record);

// Its pen, brush, font, gradient, picture or bounds, or all of it. No action is reported.
void LoadShapeState(TZWDeShapeBase& shape, TZWDeAction action, pugi::xml_node record);

}  // namespace orv
