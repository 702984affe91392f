// What a text or a barcode shows of a source that the printer knows.
#pragma once

#include "export/fields/references.h"

namespace orv {

// A content that takes the linked value from the printer, through the mask if there is one. Empty
// when the computer has to send the value. Defines the auxiliary field that it may need.
QString GetQLContentValue(TQLHelper& helper, const TZWDeShapeBase& shape, const TzelDatalink& link,
                          const TzelMask* mask = nullptr);

}  // namespace orv
