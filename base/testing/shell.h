// Lets tests call other people's programs, as independent readers and writers of a format.
#pragma once

#include <string>
#include <string_view>

namespace base::testing {

// What a shell command prints for that input. Throws, with its error output, when it fails.
std::string RunShell(const std::string& command, std::string_view input = {});

}  // namespace base::testing
