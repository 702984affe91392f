// Lets tests call external programs, as independent readers and writers of a format.
#pragma once

#include <string>
#include <string_view>

namespace base::testing {

// Runs a shell command with the input and returns its output. Throws with its error output when the
// command fails.
std::string RunShell(const std::string& command, std::string_view input = {});

}  // namespace base::testing
