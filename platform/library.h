// Loads the libraries that the spooler's records name: monitors and drivers.
#pragma once

#include <string>

#include "orvplatform_export.h"

namespace platform {

// `library` is a path, or the name of a library beside the program or beside this one. It stays
// loaded. Null when the library or the function is missing.
ORVPLATFORM_EXPORT void* LoadFunction(const std::u16string& library, const char* function);

}  // namespace platform
