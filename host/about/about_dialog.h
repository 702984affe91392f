// The program's name and version, its plug-ins, and facts about the computer.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelPfPluginManager;

// Shows the dialog. OK stores the user's selection of plug-ins in the manager's package list, which
// the caller must save. The dialog and its selection are kept until the owner is destroyed, so the
// manager must outlive the owner.
TModalResult ShowAboutBox(QWidget& owner, TzelPfPluginManager& pluginsManager);

}  // namespace orv
