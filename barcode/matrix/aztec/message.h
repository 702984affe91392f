// Turns a text into the bits of an Aztec Code message.
#pragma once

#include <string_view>

#include "barcode/matrix/bit_writer.h"

namespace barq::aztec {

// Throws EncodeError for a character that Aztec Code does not have.
BitWriter doMessageencoding(std::u16string_view text);

}  // namespace barq::aztec
