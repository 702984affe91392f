// Names of printers, ports, forms and registry keys, in which letter case does not matter.
#pragma once

#include <string>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// The name with small letters, as the key of a sorted list.
ORVPLATFORM_EXPORT std::u16string FoldName(std::u16string_view name);

ORVPLATFORM_EXPORT bool SameName(std::u16string_view a, std::u16string_view b);

// Whether it can name a printer, a driver, a monitor or a form.
bool IsStorableName(std::u16string_view name);

// A name or another text that a caller may leave out.
inline std::u16string_view View(const char16_t* text) {
  return text ? std::u16string_view(text) : std::u16string_view();
}

}  // namespace platform
