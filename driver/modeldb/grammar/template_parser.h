// Parses command templates: for the driver, which expands them, and for the build, which checks the
// templates of the printer models.
#pragma once

#include <string_view>

#include "driver/modeldb/grammar/parsed_template.h"

namespace thermdrv {

// Never fails: the steps of a faulty template end with Operation::Fail.
ParsedTemplate ParseTemplate(std::string_view text);

}  // namespace thermdrv
