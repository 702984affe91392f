// The standard paper sizes of all print servers. The index of a form is its standard paper number
// minus 1.
#pragma once

#include <array>
#include <cstdint>

namespace platform {

struct BuiltInForm {
  const char16_t* Name;
  int32_t Width;  // tenths of a millimetre, as is the height
  int32_t Height;
};

extern const std::array<BuiltInForm, 118> kBuiltInForms;

}  // namespace platform
