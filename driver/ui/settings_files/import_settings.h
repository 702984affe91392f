// Reads a settings file into a printer and the DEVMODE under edit. Paths are UTF-8.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

enum class SettingsFileKind { NoSettings, OtherFamily, AnyFamily, ThisFamily };

SettingsFileKind ClassifySettingsFile(const std::string& file, const PrinterModel& model);

// The printer's data, card images and command files are written at once, and the open pages reload.
// Throws ESettingsValue before anything has changed, and std::system_error when a write fails;
// printer data and DEVMODE are then as they were.
void ImportDriverSettings(PageData& data, const std::string& file);

}  // namespace thermui
