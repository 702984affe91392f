// The printer's end of a simulated serial line. MapDevice connects a port to the other end.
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

  // Waits up to `wait` for `count` bytes, and returns those that arrived.
  std::string Read(size_t count, std::chrono::milliseconds wait = std::chrono::seconds(20));
  void Write(std::string_view data);
  // Closes the line, as if the cable were pulled out.
  void Unplug();

 private:
  int FDescriptor;
  std::filesystem::path FDevice;
};

// Assigns a device to a name such as "COM1", in the root folder's device map.
void MapDevice(const std::string& name, const std::filesystem::path& device);

}  // namespace platform::testing
