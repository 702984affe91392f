// Converts GS1 element strings as users write them, "(01)04012345678901(10)ABC", to the data of a
// symbol.
#pragma once

#include <string>
#include <string_view>

namespace barq {

struct ElementStrings {
  std::u16string Data;  // identifiers and fields, separated by kFnc1 where readers need it
  // The user's text with the calculated check digits, and 0 for separators.
  std::u16string Text;
  bool Valid = true;  // false if there is an error, in which case Data ends before it
};

// Parses GS1 element strings. Check digits are always calculated. "#", kFnc1 or the control
// character GS may follow an element string, but are not required: separators are inserted where
// readers need them, except at the end. kEndOfData ends the data, even within a field.
ElementStrings ParseElementStrings(std::u16string_view text);

}  // namespace barq
