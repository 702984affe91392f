// Loads the model of a printer from the data in its rendering library.
#pragma once

#include <memory>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/shared_names.h"
#include "driver/ui/printer/spooler_info.h"

namespace thermui {

// Makes this library the source of all models and build settings.
void UseRenderingLibrary(const std::u16string& path);

// Returns null when the printer or its model cannot be read. May be called on any thread.
std::unique_ptr<PrinterModel> LoadModelForPrinter(platform::Handle printer);

// Returns the model's default settings, overridden by those that the printer has stored.
DriverDevMode PrinterDefaults(PrinterModel& model, std::u16string_view deviceName,
                              const PrinterInfo2& printer);

// Returns the build settings of this user-interface library. They are used only without a rendering
// library.
bool FallbackInstallDefine(int32_t key, const char** text);

}  // namespace thermui
