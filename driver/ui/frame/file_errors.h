// Warns the user that a file cannot be read, written or deleted.
#pragma once

#include "driver/resources/interface/window.h"

namespace thermui {

// Shows nothing for ERROR_SUCCESS. `task` is English and completes "You need privileges for ...".
void ShowFileError(Window& window, uint32_t result, std::string_view task);

}  // namespace thermui
