// The one folder that holds what the build makes for installing: catalogues, samples, translations.
#pragma once

#include <filesystem>

namespace base {

// "share/orv" beside the "bin" folder of the running program. Nothing is ever written there.
std::filesystem::path InstalledFolder();

}  // namespace base
