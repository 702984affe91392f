// The codewords of a MaxiCode symbol: a primary message that tells the mode and, in the modes of
// carriers, where a parcel goes, and a secondary one.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::maxicode {

// All 144 codewords of the symbol, check codewords included. Throws EncodeError for data that does
// not fit the mode.
std::vector<uint16_t> CodewordsOf(std::u16string_view data, int mode);

}  // namespace barq::maxicode
