// Loads the libraries that the spooler's records name: monitors and drivers.
#pragma once

#include <string>

#include "orvplatform_export.h"

namespace platform {

// Loads a function. `library` is a path, or the name of a library in the folder of the program or
// of this library. It is never unloaded. Returns null if the library or the function is missing.
ORVPLATFORM_EXPORT void* LoadFunction(const std::u16string& library, const char* function);

}  // namespace platform
