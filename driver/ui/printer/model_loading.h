// Loads a printer's model as its rendering library describes it.
#pragma once

#include <memory>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/shared_names.h"
#include "driver/ui/printer/spooler_info.h"

namespace thermui {

// From now on, models and build settings are those of this library.
void UseRenderingLibrary(const std::u16string& path);

// Null when the printer or its model cannot be read. Any thread may call it.
std::unique_ptr<PrinterModel> LoadModelForPrinter(platform::Handle printer);

// The model's defaults, changed by those that the printer has stored.
DriverDevMode PrinterDefaults(PrinterModel& model, std::u16string_view deviceName,
                              const PrinterInfo2& printer);

// This library's own build settings, which count only where there is no rendering library.
bool FallbackInstallDefine(int32_t key, const char** text);

}  // namespace thermui
