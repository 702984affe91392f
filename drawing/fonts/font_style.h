// Bold, italic, underlined and struck out, as labels store them.
#pragma once

#include <cstdint>

#include "common/set.h"

namespace orv {

enum class TFontStyle : uint8_t { fsBold, fsItalic, fsUnderline, fsStrikeOut };
using TFontStyles = TSet<TFontStyle>;

namespace TZWDeUtils {

constexpr int FontStyleToInteger(TFontStyles styles) {
  return static_cast<int>(styles.Bits());
}
// Ignores all bits but those of the four styles.
constexpr TFontStyles IntegerToFontStyle(int value) {
  return TFontStyles::FromBits(value & 0xF);
}

}  // namespace TZWDeUtils
}  // namespace orv
