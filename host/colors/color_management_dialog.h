// The dialog for how pictures are prepared for printers with one head or two.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelColorManagementProperties;

// `storage` remembers the window's position; it may be null. Only OK changes `properties` and
// `pictureSplitCustomColors`.
TModalResult ShowColorManagement(QWidget* owner, TzelIniFile* storage,
                                 TzelColorManagementProperties& properties,
                                 QStringList& pictureSplitCustomColors);

}  // namespace orv
