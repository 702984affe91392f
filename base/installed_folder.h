// The folders of the installed program. Nothing is ever written there.
#pragma once

#include <filesystem>

namespace base {

// The folder of the running program and of the other programs that belong to it.
std::filesystem::path ProgramFolder();

// "share/orv" beside the program folder: catalogues, samples, translations.
std::filesystem::path InstalledFolder();

}  // namespace base
