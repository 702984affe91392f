// The dialog for a list of up to ten label sizes, which are packed into the parameters TCSel0 to
// TCSel9. It needs a resource set that has template 141.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Returns kOk, kCancel or kNoTemplate.
int ShowSizeListDialog(PageData& data, Window& owner);

}  // namespace thermui
