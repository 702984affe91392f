// The help pages of the driver's windows.
#pragma once

#include <filesystem>

#include "driver/resources/interface/window.h"

namespace thermui {

bool HasHelp();

// The page in the thread's language, else in English; the contents for a window without a topic.
std::filesystem::path HelpTopicPath(int templateNumber);

// Does nothing where no help is installed.
void OpenHelpTopic(Window& owner, int templateNumber);

}  // namespace thermui
