// The folders of what the build makes for installing. Nothing is ever written there.
#pragma once

#include <filesystem>

namespace base {

// Where the running program lies, with the programs that belong to it.
std::filesystem::path ProgramFolder();

// "share/orv" beside that folder: catalogues, samples, translations.
std::filesystem::path InstalledFolder();

}  // namespace base
