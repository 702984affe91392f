// Controls for the kind of media, which in families 236 and 238 is also stored with each stock.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

bool StocksCarryMedia(const PageData& data);

// Shows the media of the stock at that position, or the DEVMODE's for 0. With `disable`, a stock's
// controls are disabled and those of position 0 enabled.
void UpdateStockMediaControls(Window& window, PageData& data, int position, bool disable);

// Enables the lengths that the checked paper type has.
void EnableMediaLengths(Window& window, const PageData& data);

void ReadStockMedia(const Window& window, const PageData& data, StockRecord& stock);

}  // namespace thermui
