// Carries out the steps of a command template.
#pragma once

#include <string>
#include <string_view>

#include "driver/modeldb/grammar/parsed_template.h"
#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Appends to `out`, which must stay below `limit`. What was written before an error stays.
TemplateError RunTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                          size_t limit);

}  // namespace thermdrv
