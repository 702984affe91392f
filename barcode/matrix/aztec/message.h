// Turns a text into the bits of an Aztec Code message.
#pragma once

#include <string_view>

#include "barcode/frame/bit_string.h"

namespace barq::aztec {

// Throws EncodeError for a character that Aztec Code does not have.
BitString doMessageencoding(std::u16string_view text);

}  // namespace barq::aztec
