// Divides data into the segments that need the fewest bits.
#pragma once

#include <string_view>
#include <vector>

#include "barcode/matrix/qr/modes.h"

namespace barq::qr {

struct Segment {
  Mode In;
  std::string_view Data;
};

// Divides the data. `tier` is the range of versions (0 to 2, see nch_indicate) that determines the
// length of the character counts.
std::vector<Segment> auto_conv(std::string_view data, int tier);

}  // namespace barq::qr
