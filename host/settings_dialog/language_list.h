// The field that offers the languages whose catalogues are installed, each with a flag.
#pragma once

#include "packages/framework/binder/field_control.h"

namespace orv {

// Its value is a code such as "de_DE". One that is not offered shows the language in use.
TFieldControl LanguageList(const std::function<void()>& edited);

}  // namespace orv
