// Puts an object where a printer would print it. A command names one point of the object, such as
// the start of a text's base line, and the printer turns the object about that point.
#pragma once

#include "plugins/tools/label_import/commands/data_tags.h"

namespace orv {

// Turns the shape as the head says, and moves `anchor` to the head's position. `anchor` is a point
// of the shape before it is turned, in millimetres. With a justification it is the middle or the
// end of the shape, and goes that far along the justified width.
void TurnAndPlace(TZWDeShapeBase& shape, TPointF anchor, const TObjectHead& head,
                  const TJustification& justification = {});

}  // namespace orv
