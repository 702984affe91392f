// The dialog that defines one stock.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Changes the stock at `index`, or appends one for -1, starting from the values of the one at
// `shown` (-1: of the DEVMODE). False when the dialog is cancelled. The DEVMODE stays as it is.
bool DefineStock(PageData& data, Window& owner, int index, int shown);

}  // namespace thermui
