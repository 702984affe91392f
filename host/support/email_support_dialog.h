// The form for a mail to the support. The mail is saved as a draft, which the user's own mail
// program opens and sends.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelPfPluginManager;

// The dialog stays with its owner and keeps the user's name; the manager must outlive both.
TModalResult ShowEmailSupport(QWidget& owner, const TzelPfPluginManager& pluginsManager);

}  // namespace orv
