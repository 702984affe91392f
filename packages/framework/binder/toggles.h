// Rows of small toggle buttons, which are controls for the binder.
#pragma once

#include <optional>

#include "packages/framework/binder/field_control.h"

namespace orv {

struct TToggle {
  int Value;
  const char* IconName;
  const char* Title;  // a translation key
  const char* Hint = "";
  const char* ActionName = "";  // action of the window with the same effect
};

namespace controls {

// Creates buttons that represent the bits of the value. Bits without a button are preserved.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Toggles(std::vector<TToggle> toggles);
// Creates buttons of which exactly one is pressed. With `none`, the user can release it, and the
// value becomes `none`.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker OneToggle(std::vector<TToggle> toggles,
                                                      std::optional<int> none = {});

}  // namespace controls

// Assigns the shortcuts of the actions, which belong to `window`, to the toggles within `form`.
ZELCOREPLUGINFRAMEWORK_EXPORT void TakeShortcuts(QWidget& form, const QWidget& window);

}  // namespace orv
