// The general-purpose compaction of GS1 element strings for DataBar Expanded and composite
// components. It has a numeric, an alphanumeric and an ISO/IEC 646 mode, and codes that switch
// between them.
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

// Returns whether all characters can be encoded in one of the modes.
bool check2DData(std::string_view text);

class Compactor {
 public:
  enum class Mode { Numeric, Alphanumeric, Iso646, Alpha, End };

  // Returns the capacity in bits of the smallest symbol that can hold `bits`, or 0 if there is
  // none.
  using Capacity = std::function<size_t(size_t bits)>;

  Compactor(BitString& bits, Capacity capacity) : FBits(bits), FCapacity(std::move(capacity)) {}

  // Appends the text, and padding up to the end of the smallest suitable symbol. Returns false if
  // the text is too long for all symbols.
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
