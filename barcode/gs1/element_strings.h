// GS1 element strings as users write them, "(01)04012345678901(10)ABC", to the data of a symbol.
#pragma once

#include <string>
#include <string_view>

namespace barq {

struct ElementStrings {
  std::u16string Data;  // identifiers and fields run together, kFnc1 where readers need it
  std::u16string Text;  // what was written, with the computed check digits in place
  bool Valid = true;    // otherwise Data holds what came before the fault
};

// Check digits are always computed. "#" or kFnc1 may follow a field but needn't: a separator is
// set after every element string whose end readers can't know, save the last one. kEndOfData ends
// the data, even within a field.
ElementStrings ParseElementStrings(std::u16string_view text);

}  // namespace barq
