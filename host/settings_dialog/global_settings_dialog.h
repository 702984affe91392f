// The dialog of the user's settings for the whole program.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;

// Shows the dialog. OK changes the settings, applies the style and notifies the host's listeners.
// Selecting a language has an immediate effect, which remains after Cancel, but is not stored in
// that case. The pages for the editor are only shown if there is a designer.
TModalResult ShowGlobalSettings(QWidget* owner, THostSettings& settings, bool designerExists);

}  // namespace orv
