// The command text for the QR Code encoder. It contains the error correction level and the data,
// which may already be divided into segments.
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
  std::string_view Data;  // data without segments, which is divided automatically
  std::vector<Segment> Segments;
};

// Parses a command:
// [D, position, total, parity, separator] [level] [mask], followed by "A", a separator and data, or
// by "M" and segments. A segment consists of a letter for the mode and data up to a comma or line
// end. For "B", the length of the data comes first, in four digits.
// Throws EncodeError.
Command ParseCommand(std::string_view text);

}  // namespace barq::qr
