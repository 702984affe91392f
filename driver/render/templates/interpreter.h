// Executes command templates.
#pragma once

#include <string>
#include <string_view>

#include "driver/modeldb/grammar/parsed_template.h"
#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Executes a template and appends its output to `out`, whose size must stay below `limit`. If there
// is an error, `out` contains the output up to that point.
TemplateError RunTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                          size_t limit);

}  // namespace thermdrv
