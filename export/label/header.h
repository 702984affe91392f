// The commands that open a label: the job, the label's size and the printer's settings.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelRuvo;

// Into the complete definition.
void handleLabelSettings(TQLHelper& helper, const QString& driverVersion, bool generateReset);
void handleRuvo(TQLHelper& helper, const TzelRuvo& block);

}  // namespace orv
