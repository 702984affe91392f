// What the user has typed into a field, but not confirmed with Enter. Fields take it over when they
// lose the focus, and a command does not take the focus away: it has to ask for the text.
#pragma once

#include "zelcorepluginframework_export.h"

namespace orv {

// Returns whether the field with the focus contains such a text. A field marks it with its property
// "modified", as QLineEdit does, and resets the property when it has taken the text over. Fields of
// dialogs are left out, because they count with the dialog's OK.
ZELCOREPLUGINFRAMEWORK_EXPORT bool HasTypedText();

// Makes the field with the focus take over its text. The user can go on typing there, unless the
// field is gone by then. In that case, its parent gets the focus.
ZELCOREPLUGINFRAMEWORK_EXPORT void TakeOverTypedText();

}  // namespace orv
