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
  const char* ActionName = "";  // the window's action that does the same
};

namespace controls {

// Makes buttons that each stand for the bits of their value. Bits without a button are kept.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker Toggles(std::vector<TToggle> toggles);
// Makes buttons of which one is down. With `none`, the user can release it, and the value is then
// `none`.
ZELCOREPLUGINFRAMEWORK_EXPORT TControlMaker OneToggle(std::vector<TToggle> toggles,
                                                      std::optional<int> none = {});

}  // namespace controls

// Gives the toggles inside `form` the shortcuts of their actions, which belong to `window`.
ZELCOREPLUGINFRAMEWORK_EXPORT void TakeShortcuts(QWidget& form, const QWidget& window);

}  // namespace orv
