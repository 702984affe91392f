// Up to ten label sizes, packed into the parameters TCSel0 to TCSel9. Only a resource set with
// template 141 can show the dialog.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Answers kOk, kCancel or kNoTemplate.
int ShowSizeListDialog(PageData& data, Window& owner);

}  // namespace thermui
