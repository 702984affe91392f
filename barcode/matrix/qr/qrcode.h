// Encodes QR Code symbols.
#pragma once

#include <string_view>

#include "barcode/matrix/module_grid.h"

namespace barq::qr {

// Creates a symbol from a command text (see command.h). `model` is 0 for Model 1 and 1 for Model 2.
// Throws EncodeError.
ModuleGrid QRmain(std::string_view text, int model);

}  // namespace barq::qr
