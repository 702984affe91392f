// Asks the user for the password of a container entry that no program part can answer for.
#pragma once

#include <optional>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// The names and passwords are Windows-1252. Nothing when the user cancels, and at once where no
// dialog can be shown: in a program without windows and on a worker thread.
ZELCORE02_EXPORT std::optional<std::string> AskEntryPassword(const std::string& entryName,
                                                             const std::string& candidate);

// Makes this dialog the password handler of all containers that have none of their own. A program
// with windows calls it once when it starts.
ZELCORE02_EXPORT void UsePasswordDialog();

}  // namespace orv
