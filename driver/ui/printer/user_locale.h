// The user's length unit and decimal separator, from the locale in the environment variables. The
// program's C or C++ locale is ignored.
#pragma once

namespace thermui {

struct UserLocale {
  bool IsMetric = true;
  char16_t DecimalSeparator = u'.';
};

UserLocale ReadUserLocale();

}  // namespace thermui
