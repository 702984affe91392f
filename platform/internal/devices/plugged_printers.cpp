#include "platform/internal/devices/plugged_printers.h"

#include <algorithm>
#include <system_error>

#include "base/ascii.h"
#include "base/safe_file.h"

namespace platform {
namespace {

std::string ReadAttribute(const std::filesystem::path& file) {
  try {
    const std::string text = base::ReadWholeFile(file);
    return text.substr(0, text.find('\n'));
  } catch (const std::system_error&) {
    return {};
  }
}

std::string ReadIdentifier(const std::filesystem::path& file) {
  std::string digits = ReadAttribute(file);
  for (char& digit : digits) digit = base::ToUpper(digit);
  return digits;
}

}  // namespace

std::vector<PluggedPrinter> PluggedPrinters(const std::filesystem::path& systemRoot) {
  std::vector<PluggedPrinter> printers;
  std::error_code error;
  std::filesystem::directory_iterator entry(systemRoot / "sys/class/usbmisc", error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
    const std::string file = entry->path().filename().string();
    if (!file.starts_with("lp")) continue;
    // The path leads from the class device to the printer's interface, and from there to the USB
    // device.
    const auto device = entry->path() / "device" / "..";
    printers.push_back({ReadIdentifier(device / "idVendor"), ReadIdentifier(device / "idProduct"),
                        ReadAttribute(device / "serial"), ReadAttribute(device / "product"),
                        systemRoot / "dev/usb" / file});
  }
  std::ranges::sort(printers, {}, &PluggedPrinter::Node);
  return printers;
}

}  // namespace platform
