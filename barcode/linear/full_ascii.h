// The pairs of symbol characters by which Code 39 and Code 93 write the whole ASCII set.
#pragma once

namespace barq {

struct FullAscii {
  char16_t Shift;  // one of $ % / +, or 0 if the character is encoded directly
  char16_t Character;
};

// The pair for a character below 0x80.
FullAscii FullAsciiOf(char16_t unit);

}  // namespace barq
