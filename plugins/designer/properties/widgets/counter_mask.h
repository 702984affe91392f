// The mask with which a text shows the counter that it follows.
#pragma once

namespace orv {

class TzelCounter;
class TzelMask;

// Sets a mask that pads the counter's value to as many digits as its maximum has.
void FitMaskToCounter(TzelMask& mask, const TzelCounter& counter);

}  // namespace orv
