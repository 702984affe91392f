// Encodes the data of DataBar Expanded: short forms for common contents, and compacted text for the
// rest.
#pragma once

#include <optional>
#include <string_view>

#include "barcode/frame/bit_string.h"

namespace barq::databar {

inline constexpr size_t kBitsPerCharacter = 12;

// Returns the bits of whole symbol characters. Returns nullopt when a character can't be encoded or
// the text is too long.
std::optional<BitString> PackExpanded(std::string_view text, size_t segmentsPerRow, bool linkage);

}  // namespace barq::databar
