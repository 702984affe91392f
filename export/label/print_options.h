// The printer's settings and accessories in its commands.
#pragma once

#include "export/run/helper.h"
#include "model/devices/printer/direct_printer.h"

namespace orv {

// Writes the H command: speeds, heat and ribbon.
void handlePrintOptionsH(TQLHelper& helper);
// Writes the O command: the printer's switches, and the delays of an applicator.
void handlePrintOptionsO(TQLHelper& helper);

// Returns the printer's first accessory of this class if it is switched on, or else null.
template <typename Option>
const Option* EnabledOption(const TQLHelper& helper) {
  for (const auto& fitted : helper.Printer.Options().OptionsList()) {
    if (const auto* const option = dynamic_cast<const Option*>(fitted.get()))
      return option->Enabled() ? option : nullptr;
  }
  return nullptr;
}

// The length in the layout's unit, with `prefix` in front. Empty for a length of 0.
QString LengthUnlessZero(const TQLHelper& helper, const char* prefix, double mm);

}  // namespace orv
