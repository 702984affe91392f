// The dialog for how pictures are prepared for printers with one head or two.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class TzelColorManagementProperties;

// `storage` remembers the window's place; it may be null. Cancel leaves the last two as they are.
TModalResult ShowColorManagement(QWidget* owner, TzelIniFile* storage,
                                 TzelColorManagementProperties& properties,
                                 QStringList& pictureSplitCustomColors);

}  // namespace orv
