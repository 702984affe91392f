// Exports and imports the images of memory cards in a settings file. There, fonts and graphics are
// numbered across all cards.
#pragma once

#include <filesystem>
#include <map>

#include "driver/ui/printer/model_loading.h"
#include "driver/ui/settings_files/ini_document.h"

namespace thermui {

// Files that are still to be written: their paths on the host and their contents.
using PendingFiles = std::map<std::filesystem::path, std::string>;

void ExportMemoryCardSections(const PrinterModel& model, const DriverDevMode& devMode,
                              IniDocument& file);

// Throws ESettingsValue for a card whose name would lead to a file outside the driver's folder.
void ImportMemoryCardSections(const PrinterModel& model, const std::string& file,
                              PendingFiles& images);

}  // namespace thermui
