#include "barcode/frame/data_text.h"

namespace barq {

std::u16string_view DataOf(const char16_t* data) {
  return data ? std::u16string_view(data) : std::u16string_view();
}

}  // namespace barq
