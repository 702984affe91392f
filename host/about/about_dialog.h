// The program's name and version, its plug-ins, and facts about the computer.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelPfPluginManager;

// OK puts the user's choice of plug-ins into the manager's package list, which the caller saves.
// The dialog stays with its owner and keeps that choice; the manager must outlive both.
TModalResult ShowAboutBox(QWidget& owner, TzelPfPluginManager& pluginsManager);

}  // namespace orv
