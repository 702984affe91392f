// The text that tells the QR Code encoder what to make: the error correction, and the data, cut
// into segments or not.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "barcode/matrix/qr/segments.h"
#include "barcode/matrix/qr/versions.h"

namespace barq::qr {

// The place of a symbol in a message of up to 16.
struct StructuredAppend {
  int Position;  // from 1
  int Total;
  int Parity;
};

struct Command {
  std::optional<StructuredAppend> Append;
  Level Correction = Level::M;
  std::optional<int> Mask;
  std::string_view Data;  // for automatic segmentation, when there are no segments
  std::vector<Segment> Segments;
};

// [D, position, total, parity, separator] [level] [mask] then "A", a separator and data, or "M" and
// segments: a letter for the mode and the data up to a comma or a line end; "B" tells its length in
// four digits. Throws EncodeError.
Command ParseCommand(std::string_view text);

}  // namespace barq::qr
