// Places an object where a printer would print it. A command contains the position of one point of
// the object, such as the start of a text's base line. The printer rotates the object around that
// point.
#pragma once

#include "plugins/tools/label_import/commands/data_tags.h"

namespace orv {

// Rotates the shape as specified in the head, and moves `anchor` to the head's position. `anchor`
// is a point of the unrotated shape, in millimetres. With a justification, it is the middle or the
// end of the shape, and is moved by the same part of the justified width.
void TurnAndPlace(TZWDeShapeBase& shape, TPointF anchor, const TObjectHead& head,
                  const TJustification& justification = {});

}  // namespace orv
