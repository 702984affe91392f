// Encodes the data of a composite component: short forms for common contents, and compacted text
// for the rest.
#pragma once

#include <optional>
#include <string_view>

#include "barcode/gs1/compaction.h"

namespace barq::databar {

// Returns as many bits as the smallest size that holds the text has. Returns nullopt when a
// character can't be encoded or no size holds the text.
std::optional<BitString> PackComposite(std::string_view text, const Compactor::Capacity& capacity);

}  // namespace barq::databar
