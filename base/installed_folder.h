// The folders of the installed program. Nothing is ever written there.
#pragma once

#include <filesystem>

namespace base {

// The folder that contains the running program and the other programs of the suite.
std::filesystem::path ProgramFolder();

// The folder "share/orv" beside the program folder. It contains catalogues, samples and
// translations.
std::filesystem::path InstalledFolder();

}  // namespace base
