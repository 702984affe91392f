// Makes a program file that has a container behind its code.
#pragma once

#include <string>

#include "zelcore02_export.h"

namespace orv {

// Throws when a file is missing or is no container; the output file is then as it was.
ZELCORE02_EXPORT void MakeSFX(const std::string& containerFile, const std::string& stubFile,
                              const std::string& outputFile);

}  // namespace orv
