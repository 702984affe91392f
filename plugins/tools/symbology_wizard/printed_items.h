// What directly driven printers write into a barcode: they make counters as long as their maximum.
#pragma once

#include "model/objects/barcodes/construction/construction.h"

namespace orv {

class TzelObjectsDB;

namespace bcwizard {

// Returns a line with the text as such a printer writes it. It is empty if the screen shows the
// same, and if the label is for a printer of another kind. `text` returns a text that is made from
// the items; it is called twice. `label` may be null.
QString PrintedLine(TzelBCConstruction& items, TzelObjectsDB* label,
                    const std::function<QString()>& text);

}  // namespace bcwizard
}  // namespace orv
