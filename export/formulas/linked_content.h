// The content of a text or barcode that is linked to a source in the printer.
#pragma once

#include "export/fields/references.h"

namespace orv {

// Returns a content that refers to the printer's value of the link, formatted with the mask if
// there is one. Defines an auxiliary field if that is necessary. The result is empty if the
// computer must send the value.
QString GetQLContentValue(TQLHelper& helper, const TZWDeShapeBase& shape, const TzelDatalink& link,
                          const TzelMask* mask = nullptr);

}  // namespace orv
