// Writes a label program's own texts before and after each page and object of an exported job. The
// program uses them to find the objects in the job again.
#pragma once

#include <string>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

void AppendObjectPrefix(DriverPdev& pdev, int slot, std::string& out);
void AppendObjectSuffix(DriverPdev& pdev, int slot, std::string& out);

}  // namespace thermdrv
