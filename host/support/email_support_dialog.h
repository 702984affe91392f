// A form for writing a mail to the support team. The mail is saved as a draft, which the user's
// mail program opens and sends.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelPfPluginManager;

// Shows the dialog. It is kept until its owner is destroyed, and remembers the user's name. The
// manager must outlive both.
TModalResult ShowEmailSupport(QWidget& owner, const TzelPfPluginManager& pluginsManager);

}  // namespace orv
