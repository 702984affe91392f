// The program's name and version, its plug-ins, and facts about the computer.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelPfPluginManager;

// OK puts the user's choice of plug-ins into the manager's package list; the caller has to save it.
// The owner keeps the dialog with that choice, so the manager must outlive the owner.
TModalResult ShowAboutBox(QWidget& owner, TzelPfPluginManager& pluginsManager);

}  // namespace orv
