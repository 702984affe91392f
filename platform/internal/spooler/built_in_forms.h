// The paper sizes that every print server knows. A form's place is its well-known paper number
// less 1.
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
