// Starts the programs that printer makers install beside their drivers.
#pragma once

#include <filesystem>
#include <future>
#include <optional>
#include <string>
#include <vector>

namespace thermui {

// Runs `file` of `folder`, in that folder and never through a shell. The future becomes ready when
// the program has ended, and may be ignored. Returns nullopt when the program cannot be started.
std::optional<std::shared_future<void>> StartProgram(const std::filesystem::path& folder,
                                                     std::string_view file,
                                                     std::vector<std::string> arguments = {});

// Starts the maker's printer utility. When it is not installed, its set-up program in the driver
// folder runs first, and the call waits for that.
void StartPrinterUtility(const std::filesystem::path& driverFolder);

}  // namespace thermui
