// Keeps the monkey away from the user's files, printers, programs and network.
#pragma once

#include <string>
#include <vector>

namespace orv::testing {

// Restarts this program with these arguments under bubblewrap, and returns only in the new process.
// There the files of the system and of the build are read-only, and the program can write only to a
// new working folder. Throws std::system_error.
void EnterSandbox(const std::vector<std::string>& arguments);

}  // namespace orv::testing
