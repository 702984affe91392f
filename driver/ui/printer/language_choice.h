// Chooses the language of the driver's windows: from the DEVMODE, from a file in the driver's
// folder or from the user's locale.
#pragma once

#include <cstdint>

#include "driver/ui/printer/model_loading.h"

namespace thermui {

// Returns the language number in the driver folder's language file, or else that of the user's
// locale.
int ReadUiLanguage(const PrinterModel& model);

// Like ReadUiLanguage, but a label program's language in the DEVMODE takes precedence.
int ChooseUiLanguage(const PrinterModel& model, const DriverDevMode& devMode);

// Stores the language number in the driver's folder. Returns an error code.
uint32_t WriteLanguageFile(const PrinterModel& model, int number);

}  // namespace thermui
