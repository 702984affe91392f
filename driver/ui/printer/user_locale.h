// How the user writes lengths, by the environment's locale. The program's own locale is not used.
#pragma once

namespace thermui {

struct UserLocale {
  bool IsMetric = true;
  char16_t DecimalSeparator = u'.';
};

UserLocale ReadUserLocale();

}  // namespace thermui
