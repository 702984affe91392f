// Asks the user for the password of a container entry, if no part of the program knows it.
#pragma once

#include <optional>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// Returns the password, or std::nullopt if the user cancels. If no dialog can be shown, which is
// the case in programs without windows and on worker threads, returns std::nullopt immediately. The
// names and passwords are in Windows-1252.
ZELCORE02_EXPORT std::optional<std::string> AskEntryPassword(const std::string& entryName,
                                                             const std::string& candidate);

// Makes this dialog the password handler of all containers without their own handler. A program
// with windows calls this function once when it starts.
ZELCORE02_EXPORT void UsePasswordDialog();

}  // namespace orv
