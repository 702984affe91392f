// Turns segments into the codewords of a QR Code symbol.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "barcode/matrix/qr/command.h"
#include "barcode/matrix/qr/versions.h"

namespace barq::qr {

// Returns the smallest version for the segments at this error correction level, or nullopt if they
// are too long.
std::optional<Version> getversion12(std::span<const Segment> segments, int model, Level level,
                                    bool structuredAppend);

// Returns all codewords, including the check codewords, in the order in which the symbol contains
// them.
std::vector<uint16_t> CodewordsOf(std::span<const Segment> segments, int model,
                                  const Version& version,
                                  const std::optional<StructuredAppend>& append);

}  // namespace barq::qr
