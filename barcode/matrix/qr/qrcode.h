// The QR Code encoder behind its entry point.
#pragma once

#include <string_view>

#include "barcode/matrix/module_grid.h"

namespace barq::qr {

// Makes the symbol that a command text asks for (see command.h), in Model 1 (0) or Model 2 (1).
// Throws EncodeError.
ModuleGrid QRmain(std::string_view text, int model);

}  // namespace barq::qr
