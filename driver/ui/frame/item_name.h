// Reads and checks the name that the user gives to a stock or a font.
#pragma once

#include "base/text.h"
#include "driver/ui/frame/controls.h"
#include "platform/names.h"

namespace thermui {

// Reads the name in the form in which it is stored: in the system code page, truncated, without
// trailing blanks.
inline std::string ReadItemName(const Window& window, int control, size_t longest) {
  std::string name = GetDlgItemTextA(window, control, longest);
  name.erase(name.find_last_not_of(' ') + 1);
  return name;
}

// Returns whether an item other than the one at the index `own` has this name, ignoring case.
template <typename Items, typename NameOf>
bool IsNameTaken(const Items& items, int own, std::string_view name, NameOf nameOf) {
  const std::u16string wanted = base::DecodeBytes(name);
  for (int index = 0; index < std::ssize(items); ++index)
    if (index != own && platform::SameName(base::DecodeBytes(nameOf(items[index])), wanted))
      return true;
  return false;
}

}  // namespace thermui
