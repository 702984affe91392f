// The general-purpose compaction of GS1 element strings, which DataBar Expanded and the composite
// components share: numeric, alphanumeric and ISO/IEC 646 modes, each with latches to the others.
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "barcode/frame/bit_string.h"

namespace barq {

// FNC1 in the texts that are compacted.
inline constexpr char kSeparator = '#';

// Turns what the user wrote into the text to compact. That is element strings in parentheses, or
// bare data with "#" for FNC1. `Valid` is false when the syntax is wrong.
struct CompactText {
  explicit CompactText(std::u16string_view written);

  std::string Text;
  bool Valid = true;
};

// Whether all characters have a code in one of the modes.
bool check2DData(std::string_view text);

class Compactor {
 public:
  enum class Mode { Numeric, Alphanumeric, Iso646, Alpha, End };

  // Returns the capacity in bits of the smallest symbol that holds `bits`, 0 when none does.
  using Capacity = std::function<size_t(size_t bits)>;

  Compactor(BitString& bits, Capacity capacity) : FBits(bits), FCapacity(std::move(capacity)) {}

  // Appends the text, and padding up to the end of the smallest symbol. False when none holds it.
  bool Run(std::string_view text, Mode mode = Mode::Numeric);

 private:
  Mode procNUM();
  Mode procALNU();
  Mode procISO();
  Mode procALPH();  // only letters and digits before a separator or the end

  char At(size_t ahead) const { return FAt + ahead < FText.size() ? FText[FAt + ahead] : '\0'; }
  size_t Free() const;
  Mode Latch(uint32_t bits, int count, Mode mode);

  BitString& FBits;
  Capacity FCapacity;
  std::string_view FText;
  size_t FAt = 0;
};

}  // namespace barq
