// Writes everything that a user has set up for a printer into one file.
#pragma once

#include <filesystem>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Throws ESettingsValue or std::system_error; an existing file then stays unchanged.
void ExportDriverSettings(const PageData& data, const std::filesystem::path& file);

}  // namespace thermui
