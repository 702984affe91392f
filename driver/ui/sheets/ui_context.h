// The settings of one sheet, or of one silent merge: where they come from and how they are saved.
#pragma once

#include <memory>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// The printer's defaults with `incoming`, which may be null, merged into them. With `force`, what
// an application brings counts only once the driver has marked it as a document's own settings.
// Null, with the last error set, when the printer or its model cannot be read.
std::unique_ptr<PageData> CreateUiContext(platform::Handle printer,
                                          const platform::DEVMODEW* incoming, bool force);

// The settings as the pages left them, with their checksum.
DriverDevMode StorePageData(const PageData& data);

// Keeps every parameter and card name as printer data. Returns a result code.
uint32_t SaveDeviceSettings(const PageData& data);

}  // namespace thermui
