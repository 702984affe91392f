// The encodings that the system brings with it, in the order in which they are registered.
#pragma once

#include <memory>
#include <vector>

#include "container/ciphers/text/string_format.h"

namespace orv {

std::vector<std::shared_ptr<const TStringFormat>> MakeBuiltInFormats();

}  // namespace orv
