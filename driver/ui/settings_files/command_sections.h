// The custom commands in a settings file, each with the contents of the file that it names.
#pragma once

#include "driver/ui/settings_files/card_sections.h"

namespace thermui {

// Both throw ESettingsValue for a command that is too long.
void ExportCustomEscapeSection(const DriverDevMode& devMode, IniDocument& file);

// A settings file never decides which file outside the root folder is written or printed: a host
// path is kept only if its file already holds the commands. Otherwise they get a file of their own.
void ImportCustomEscapeSection(const std::string& file, DriverDevMode& devMode,
                               PendingFiles& commandFiles);

}  // namespace thermui
