// The five sets of 64 values that MaxiCode writes text in.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::maxicode {

enum class CodeSet : uint8_t { A, B, C, D, E };

// Returns the value of an ISO 8859-1 byte in a code set, or -1 if the set does not contain it.
int ValueIn(CodeSet set, unsigned char byte);

// Returns the codewords of a text, padded to `count`. Throws EncodeError if the text needs more.
std::vector<uint16_t> EncodeTxt(std::string_view text, size_t count);

}  // namespace barq::maxicode
