// The help pages of the driver's windows.
#pragma once

#include <filesystem>

#include "driver/resources/interface/window.h"

namespace thermui {

bool HasHelp();

// Returns the help page for a window, in the thread's language or else in English. For a window
// without a page, returns the table of contents.
std::filesystem::path HelpTopicPath(int templateNumber);

// Does nothing if no help is installed.
void OpenHelpTopic(Window& owner, int templateNumber);

}  // namespace thermui
