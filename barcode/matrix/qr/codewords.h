// Turns segments into the codewords of a QR Code symbol.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "barcode/matrix/qr/command.h"
#include "barcode/matrix/qr/versions.h"

namespace barq::qr {

// The smallest version that holds the segments at the level; none when all are too small.
std::optional<Version> getversion12(std::span<const Segment> segments, int model, Level level,
                                    bool structuredAppend);

// All codewords in the order in which the symbol takes them, check codewords included.
std::vector<uint16_t> CodewordsOf(std::span<const Segment> segments, int model,
                                  const Version& version,
                                  const std::optional<StructuredAppend>& append);

}  // namespace barq::qr
