// Rows of small buttons that stay down, as controls of the binder.
#pragma once

#include <optional>

#include "packages/framework/binder/field_control.h"

namespace orv {

struct TToggle {
  int Value;
  const char* IconName;
  const char* Title;  // a key
  const char* Hint = "";
  const char* ActionName = "";  // of the window's action that does the same
};

namespace controls {

// Each button stands for the bits of its value. Bits that have no button are kept.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Toggles(std::vector<TToggle> toggles);
// One button is down. With `none`, it can be released, and that is the value then.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker OneToggle(std::vector<TToggle> toggles,
                                                      std::optional<int> none = {});

}  // namespace controls

// Gives the toggles inside `form` the shortcuts of their actions, which are looked for in `window`.
ZELCOREPLUGINFRAMEWORK_EXPORT void TakeShortcuts(QWidget& form, const QWidget& window);

}  // namespace orv
