// The printer's settings and accessories in its commands.
#pragma once

#include "export/run/helper.h"
#include "model/devices/printer/direct_printer.h"

namespace orv {

// Speeds, heat and ribbon.
void handlePrintOptionsH(TQLHelper& helper);
// The switches, and the times of an applicator.
void handlePrintOptionsO(TQLHelper& helper);

// The first of this class that is fitted, if it is switched on; else null.
template <typename Option>
const Option* EnabledOption(const TQLHelper& helper) {
  for (const auto& fitted : helper.Printer.Options().OptionsList()) {
    if (const auto* const option = dynamic_cast<const Option*>(fitted.get()))
      return option->Enabled() ? option : nullptr;
  }
  return nullptr;
}

// With `prefix` in front, and empty for 0.
QString LengthUnlessZero(const TQLHelper& helper, const char* prefix, double mm);

}  // namespace orv
