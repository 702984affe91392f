// The name that the user gives a stock or a font.
#pragma once

#include "base/text.h"
#include "driver/ui/frame/controls.h"
#include "platform/names.h"

namespace thermui {

// As it will be stored: in the system code page, cut, and without trailing blanks.
inline std::string ReadItemName(const Window& window, int control, size_t longest) {
  std::string name = GetDlgItemTextA(window, control, longest);
  name.erase(name.find_last_not_of(' ') + 1);
  return name;
}

// Whether an item other than the one at `own` has the name, letter case apart.
template <typename Items, typename NameOf>
bool IsNameTaken(const Items& items, int own, std::string_view name, NameOf nameOf) {
  const std::u16string wanted = base::DecodeBytes(name);
  for (int index = 0; index < std::ssize(items); ++index)
    if (index != own && platform::SameName(base::DecodeBytes(nameOf(items[index])), wanted))
      return true;
  return false;
}

}  // namespace thermui
