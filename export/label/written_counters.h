// Finds the counters that a label shows with leading zeros, because the printer writes them. The
// computer then has to write them like that, too.
#pragma once

#include "export/run/helper.h"

namespace orv {

// Returns the counters that the printer writes into `drawn`, the texts and barcodes that it draws
// itself, and those that its code names. Leaves out numbers from which the printer removes the
// leading zeros again, such as those in calculations.
std::vector<TzelCounter*> FindWrittenCounters(TQLHelper& helper,
                                              const std::vector<TZWDeShapeBase*>& drawn);

}  // namespace orv
