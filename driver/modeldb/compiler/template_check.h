// Reads a command template as the driver will, without carrying it out. A template with a fault in
// it prints nothing at all, so it must not get into a printer model.
#pragma once

#include <string_view>

namespace thermdrv::compiler {

// Throws a SourceError with the position and a description of the error.
void CheckTemplate(std::string_view text);

}  // namespace thermdrv::compiler
