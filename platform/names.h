// Names of printers, ports, forms and registry keys, in which letter case does not matter.
#pragma once

#include <string>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// The name with small letters, as the key of a sorted list.
ORVPLATFORM_EXPORT std::u16string FoldName(std::u16string_view name);

ORVPLATFORM_EXPORT bool SameName(std::u16string_view a, std::u16string_view b);

}  // namespace platform
