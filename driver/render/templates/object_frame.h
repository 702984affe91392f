// A label program that exports its job can have texts of its own written around each page and each
// object, by which it finds them again.
#pragma once

#include <string>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

void AppendObjectPrefix(DriverPdev& pdev, int slot, std::string& out);
void AppendObjectSuffix(DriverPdev& pdev, int slot, std::string& out);

}  // namespace thermdrv
