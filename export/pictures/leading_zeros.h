// Printers write counters with leading zeros, which the label does not show.
#pragma once

namespace orv {

class TzelText;

// Returns how much wider the text is on the printer, in internal units.
float WidthOfLeadingZeros(const TzelText& text);

}  // namespace orv
