// Enters the built-in symbologies in the barcode registry and in the shape registry.
#pragma once

namespace orv {

void RegisterBarcodes();

}  // namespace orv
