// Exports and imports custom commands in a settings file. A command that names a file is stored
// with that file's contents.
#pragma once

#include "driver/ui/settings_files/card_sections.h"

namespace thermui {

// Both functions throw ESettingsValue for a command that is too long.
void ExportCustomEscapeSection(const DriverDevMode& devMode, IniDocument& file);

// A settings file never decides which file outside the root folder is written or printed: a host
// path is kept only if its file already has the same contents. Otherwise, the commands are written
// to a new file.
void ImportCustomEscapeSection(const std::string& file, DriverDevMode& devMode,
                               PendingFiles& commandFiles);

}  // namespace thermui
