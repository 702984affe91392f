// The GS1 application identifiers: what kind of data follows each, and how long it is.
#pragma once

#include <cstdint>
#include <string_view>

namespace barq {

enum class FieldKind : uint8_t {
  Digits,         // exactly Length digits
  UpToDigits,     // at most Length digits
  UpToCharacters  // at most Length characters of any kind
};

struct FieldFormat {
  FieldKind Kind;
  uint8_t Length;
};

struct ElementFormat {
  FieldFormat First;
  FieldFormat Second{};     // of length 0 where there is none
  bool CheckDigit = false;  // the last digit of the first field is a check digit
};

// The format of an identifier's data; up to 30 characters for an identifier that isn't known. Null
// for the beginning of a longer identifier: of "(392)1234" readers make "(3921)234", a tenth of the
// price.
const ElementFormat* FormatOf(std::u16string_view identifier);

// Whether readers know from the identifier where its data ends, so that no FNC1 has to tell them.
// That is a closed list of first digits, not a matter of the format.
bool HasPredefinedLength(std::u16string_view identifier);

}  // namespace barq
