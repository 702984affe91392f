// Keeps the monkey away from the user's files, printers, programs and network.
#pragma once

#include <string>
#include <vector>

namespace orv::testing {

// Starts this program anew with these arguments under bubblewrap, and returns only in the new
// process. There the files of the system and of the build are read-only, and only a new working
// folder for the results can be written. Throws std::system_error.
void EnterSandbox(const std::vector<std::string>& arguments);

}  // namespace orv::testing
