// The dialog of the user's settings for the whole program.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;

// OK changes the settings, applies the style and tells the host's listeners. A language that is
// picked is used at once, and stays in use after Cancel without being stored. The editor's pages
// are shown only when there is a designer.
TModalResult ShowGlobalSettings(QWidget* owner, THostSettings& settings, bool designerExists);

}  // namespace orv
