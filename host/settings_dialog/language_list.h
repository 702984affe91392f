// A field for selecting one of the languages whose catalogues are installed. Each is shown with a
// flag.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// The field's value is a code such as "de_DE". For a language that is not offered, it shows the one
// in use.
TFieldControl LanguageList(const std::function<void()>& edited);

}  // namespace orv
