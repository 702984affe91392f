#include "barcode/linear/full_ascii.h"

#include <algorithm>
#include <iterator>

namespace barq {
namespace {

struct ShiftedRange {
  char16_t First;
  char16_t Last;
  char16_t Shift;
  char16_t Letter;  // the letter for the first character
};

constexpr ShiftedRange kShifted[] = {
    {0x00, 0x00, u'%', u'U'}, {0x01, 0x1A, u'$', u'A'}, {0x1B, 0x1F, u'%', u'A'},
    {u'!', u',', u'/', u'A'}, {u'/', u'/', u'/', u'O'}, {u':', u':', u'/', u'Z'},
    {u';', u'?', u'%', u'F'}, {u'@', u'@', u'%', u'V'}, {u'[', u'_', u'%', u'K'},
    {u'`', u'`', u'%', u'W'}, {u'a', u'z', u'+', u'A'}, {u'{', 0x7F, u'%', u'P'},
};

}  // namespace

FullAscii FullAsciiOf(char16_t unit) {
  const auto* const range = std::find_if(
      std::begin(kShifted), std::end(kShifted),
      [&](const ShiftedRange& shifted) { return shifted.First <= unit && unit <= shifted.Last; });
  if (range == std::end(kShifted)) return {0, unit};
  return {range->Shift, static_cast<char16_t>(range->Letter + unit - range->First)};
}

}  // namespace barq
