// The GS1 application identifiers, with the type and length of the data that follows them.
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
  FieldFormat Second{};     // has the length 0 if there is no second field
  bool CheckDigit = false;  // the last digit of the first field is a check digit
};

// The format of an identifier's data; up to 30 characters for an identifier that isn't known. Null
// for an incomplete identifier such as 392: readers would take "(392)1234" for "(3921)234", a tenth
// of the price.
const ElementFormat* FormatOf(std::u16string_view identifier);

// Returns whether readers know the length of the data from the identifier itself, so that no FNC1
// has to follow it. This applies to a fixed list of first digits, and is independent of the field's
// format.
bool HasPredefinedLength(std::u16string_view identifier);

}  // namespace barq
