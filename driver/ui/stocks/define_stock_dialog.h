// The dialog that defines one stock.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Lets the user change the stock at `index`, or add one when that is -1. The dialog first shows the
// values of the stock at `shown`, or of the DEVMODE when that is -1. Returns false when the user
// cancels. The DEVMODE stays unchanged.
bool DefineStock(PageData& data, Window& owner, int index, int shown);

}  // namespace thermui
