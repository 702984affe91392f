// Loads and saves the settings for a sheet, or for a merge of DEVMODEs without a window.
#pragma once

#include <memory>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Returns the printer's defaults, merged with `incoming`, which may be null. With `force`, settings
// from an application are ignored unless the driver has marked them as a document's own. Returns
// null, with the last error set, when the printer or its model cannot be read.
std::unique_ptr<PageData> CreateUiContext(platform::Handle printer,
                                          const platform::DEVMODEW* incoming, bool force);

// Returns the DEVMODE as the pages have changed it, with its checksum.
DriverDevMode StorePageData(const PageData& data);

// Stores all parameters and card names in the printer's data. Returns an error code.
uint32_t SaveDeviceSettings(const PageData& data);

}  // namespace thermui
