#include "platform/testing/pseudo_terminal.h"

#include <fcntl.h>
#include <poll.h>
#include <stdlib.h>
#include <unistd.h>

#include <system_error>
#include <utility>

#include "base/root_folder.h"
#include "platform/profile.h"

namespace platform::testing {

PseudoTerminal::PseudoTerminal() : FDescriptor(posix_openpt(O_RDWR | O_NOCTTY | O_CLOEXEC)) {
  if (FDescriptor < 0 || grantpt(FDescriptor) != 0 || unlockpt(FDescriptor) != 0)
    throw std::system_error(errno, std::generic_category(), "pseudo-terminal");
  char name[64];
  ptsname_r(FDescriptor, name, sizeof name);
  FDevice = name;
}

PseudoTerminal::~PseudoTerminal() {
  Unplug();
}

void PseudoTerminal::Unplug() {
  if (FDescriptor >= 0) close(std::exchange(FDescriptor, -1));
}

std::string PseudoTerminal::Read(size_t count, std::chrono::milliseconds wait) {
  const auto end = std::chrono::steady_clock::now() + wait;
  std::string data;
  while (data.size() < count && std::chrono::steady_clock::now() < end) {
    pollfd entry{FDescriptor, POLLIN, 0};
    constexpr int kTick = 5;
    char buffer[4096];
    // Reading fails while no program has the device open.
    const ssize_t got =
        poll(&entry, 1, kTick) > 0 && (entry.revents & POLLIN)
            ? read(FDescriptor, buffer, std::min(sizeof buffer, count - data.size()))
            : 0;
    if (got > 0)
      data.append(buffer, got);
    else
      usleep(kTick * 1000);
  }
  return data;
}

void PseudoTerminal::Write(std::string_view data) {
  if (write(FDescriptor, data.data(), data.size()) != static_cast<ssize_t>(data.size()))
    throw std::system_error(errno, std::generic_category(), "pseudo-terminal");
}

void MapDevice(const std::string& name, const std::filesystem::path& device) {
  WritePrivateProfileStringA("Devices", name, device.native(), base::RootFolder() / "devices.ini");
}

}  // namespace platform::testing
