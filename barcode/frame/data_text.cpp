#include "barcode/frame/data_text.h"

#include <algorithm>
#include <limits>

namespace barq {

std::u16string_view DataOf(const char16_t* data) {
  return data ? std::u16string_view(data) : std::u16string_view();
}

uint32_t uni2dw(std::u16string_view text) {
  constexpr uint64_t kMost = std::numeric_limits<uint32_t>::max();
  uint64_t value = 0;
  for (const char16_t unit : text) {
    if (isunidigit(unit) < 0) break;
    value = std::min(value * 10 + isunidigit(unit), kMost);
  }
  return static_cast<uint32_t>(value);
}

}  // namespace barq
