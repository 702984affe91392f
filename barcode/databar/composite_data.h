// Encodes the data of a composite component: short forms for common contents, and compacted text
// for the rest.
#pragma once

#include <optional>
#include <string_view>

#include "barcode/gs1/compaction.h"

namespace barq::databar {

// Returns all bits of the smallest component that holds the text. Returns nullopt when a character
// can't be encoded or no component holds the text.
std::optional<BitString> PackComposite(std::string_view text, const Compactor::Capacity& capacity);

}  // namespace barq::databar
