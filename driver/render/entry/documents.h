// The entry points for documents and pages. DrvSendPage and DrvEndDoc return false once a write has
// failed; the engine then discards the job.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

bool DrvStartDoc(platform::SURFOBJ* surface, const char16_t* documentName, uint32_t jobId);
bool DrvStartPage(platform::SURFOBJ* surface);
bool DrvSendPage(platform::SURFOBJ* surface);
bool DrvEndDoc(platform::SURFOBJ* surface, uint32_t flags);

}  // namespace thermdrv
