// Which language the driver's windows speak: a DEVMODE's, the driver folder's, or the user's.
#pragma once

#include <cstdint>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// The language number of the file in the driver folder, else that of the user's locale.
int ReadUiLanguage(const PrinterModel& model);

// A label program may name its own language in the DEVMODE, which then comes first.
int ChooseUiLanguage(const PrinterModel& model, const DriverDevMode& devMode);

// Returns a result code.
uint32_t WriteLanguageFile(const PrinterModel& model, int number);

}  // namespace thermui
