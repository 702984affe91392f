// Creates messages for Domino coders. A message consists of its printable text and a record that
// describes its fields. Both are created from a text with fields in braces: "Batch {I:5,4,999,1,0}
// of {T:DD.MM.YY}".
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

struct DominoMessage {
  std::string Text;
  std::string Record;
};

// Parses a text with fields; a malformed field is dropped.
DominoMessage ParseDominoFields(std::string_view fieldText);

}  // namespace thermdrv
