// The mask with which a text shows the counter that it follows.
#pragma once

namespace orv {

class TzelCounter;
class TzelMask;

// Pads the value to as many digits as the counter's maximum has.
void FitMaskToCounter(TzelMask& mask, const TzelCounter& counter);

}  // namespace orv
