// The commands that open a label: the job, the label's size and the printer's settings.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelRuvo;

// Writes the label's settings into the first element, which defines the whole label.
void handleLabelSettings(TQLHelper& helper, const QString& driverVersion, bool generateReset);
void handleRuvo(TQLHelper& helper, const TzelRuvo& block);

}  // namespace orv
