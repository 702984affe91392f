// Names of printers, ports, forms and registry keys, in which letter case does not matter.
#pragma once

#include <string>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// The name in lower case, as the key of a sorted list.
ORVPLATFORM_EXPORT std::u16string FoldName(std::u16string_view name);

ORVPLATFORM_EXPORT bool SameName(std::u16string_view a, std::u16string_view b);

// Returns whether this is a valid name for a printer, a driver, a monitor or a form.
bool IsStorableName(std::u16string_view name);

// Returns the text of a pointer. A null pointer is treated like an empty text.
inline std::u16string_view View(const char16_t* text) {
  return text ? std::u16string_view(text) : std::u16string_view();
}

}  // namespace platform
