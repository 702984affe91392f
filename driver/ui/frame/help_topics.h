// The help pages of the driver's windows.
#pragma once

#include <filesystem>

#include "driver/resources/interface/window.h"

namespace thermui {

bool HasHelp();

// The help page for a window, in the thread's language or else in English. For a window without a
// page, the table of contents.
std::filesystem::path HelpTopicPath(int templateNumber);

// Does nothing where no help is installed.
void OpenHelpTopic(Window& owner, int templateNumber);

}  // namespace thermui
