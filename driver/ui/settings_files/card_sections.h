// The images of the memory cards in a settings file, whose fonts and graphics are numbered across
// all cards.
#pragma once

#include <filesystem>
#include <map>

#include "driver/ui/printer/model_loading.h"
#include "driver/ui/settings_files/ini_document.h"

namespace thermui {

// The new contents of files, by host path.
using PendingFiles = std::map<std::filesystem::path, std::string>;

void ExportMemoryCardSections(const PrinterModel& model, const DriverDevMode& devMode,
                              IniDocument& file);

// Throws ESettingsValue for a card whose name would lead out of the driver's folder.
void ImportMemoryCardSections(const PrinterModel& model, const std::string& file,
                              PendingFiles& images);

}  // namespace thermui
