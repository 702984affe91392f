// The five sets of 64 values that MaxiCode writes text in.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::maxicode {

enum class CodeSet : uint8_t { A, B, C, D, E };

// The value of an ISO 8859-1 byte in a set, -1 where the set lacks it.
int ValueIn(CodeSet set, unsigned char byte);

// The codewords of a text, filled up to `count`. Throws EncodeError when it needs more.
std::vector<uint16_t> EncodeTxt(std::string_view text, size_t count);

}  // namespace barq::maxicode
