// The printer's end of a serial line. Ports reach it when the device map names its device.
#pragma once

#include <chrono>
#include <filesystem>
#include <string>
#include <string_view>

namespace platform::testing {

class PseudoTerminal {
 public:
  PseudoTerminal();
  PseudoTerminal(const PseudoTerminal&) = delete;
  PseudoTerminal& operator=(const PseudoTerminal&) = delete;
  ~PseudoTerminal();

  const std::filesystem::path& Device() const { return FDevice; }

  // Waits up to `wait` for `count` bytes, and answers those that came.
  std::string Read(size_t count, std::chrono::milliseconds wait = std::chrono::seconds(20));
  void Write(std::string_view data);
  // Closes the line, as if the cable were pulled out.
  void Unplug();

 private:
  int FDescriptor;
  std::filesystem::path FDevice;
};

// Says in the root folder's device map which host device a name like "COM1" stands for.
void MapDevice(const std::string& name, const std::filesystem::path& device);

}  // namespace platform::testing
