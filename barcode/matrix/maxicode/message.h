// Creates the codewords of a MaxiCode symbol. The primary message contains the mode and, in the
// modes for carriers, the destination of a parcel. A secondary message follows it.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::maxicode {

// All 144 codewords of the symbol, check codewords included. Throws EncodeError for data that does
// not fit the mode.
std::vector<uint16_t> CodewordsOf(std::u16string_view data, int mode);

}  // namespace barq::maxicode
