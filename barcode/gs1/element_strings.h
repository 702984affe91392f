// Converts GS1 element strings as users write them, "(01)04012345678901(10)ABC", to the data of a
// symbol.
#pragma once

#include <string>
#include <string_view>

namespace barq {

struct ElementStrings {
  std::u16string Data;  // identifiers and fields run together, kFnc1 where readers need it
  // What was written, with the computed check digits in place and 0 for separators.
  std::u16string Text;
  bool Valid = true;  // otherwise Data holds what came before the fault
};

// Check digits are always computed. "#", kFnc1 or the control character GS may follow an element
// string but needn't: a separator is set after every one whose end readers can't know, save the
// last. kEndOfData ends the data, even within a field.
ElementStrings ParseElementStrings(std::u16string_view text);

}  // namespace barq
