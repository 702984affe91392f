// Imports a settings file into a printer and into the DEVMODE that the pages edit. Paths are UTF-8.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

enum class SettingsFileKind { NoSettings, OtherFamily, AnyFamily, ThisFamily };

SettingsFileKind ClassifySettingsFile(const std::string& file, const PrinterModel& model);

// Writes the printer's data, card images and command files without waiting for the sheet's OK, and
// reloads the open pages. Throws ESettingsValue for an invalid file and std::system_error when a
// write fails; in both cases, printer data and DEVMODE stay unchanged.
void ImportDriverSettings(PageData& data, const std::string& file);

}  // namespace thermui
