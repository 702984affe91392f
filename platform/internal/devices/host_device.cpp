#include "platform/internal/devices/host_device.h"

#include <system_error>

#include "base/ascii.h"
#include "base/number_text.h"
#include "base/text.h"
#include "platform/devices.h"
#include "platform/internal/devices/device_map.h"
#include "platform/internal/devices/plugged_printers.h"
#include "platform/names.h"
#include "platform/profile.h"

namespace platform {
namespace {

// Returns N for a name such as COM<N> or LPT<N>, and 0 for any other name.
int PortNumber(std::string_view name, std::string_view kind) {
  if (!name.starts_with(kind)) return 0;
  return base::ParseInteger<int>(name.substr(kind.size())).value_or(0);
}

// Returns whether the name does not tell which printer of a model is meant: the serial number is
// missing, or another system invented one such as "6&2c24ce2e&0&1" for a printer without a number.
bool LacksRealSerial(std::u16string_view serial) {
  return serial.empty() || serial.find(u'&') != serial.npos;
}

// Finds the printer for a name such as "USB#VID_1209&PID_0001#serial". Only a name without a real
// serial number stands for the first printer of its model. Otherwise labels would come out of
// another printer while the right one is off.
std::filesystem::path FindUsbPrinter(std::u16string_view name) {
  std::filesystem::path ofKind;
  for (const PluggedPrinter& printer : PluggedPrinters()) {
    if (SameName(name, base::ToUtf16(printer.Name()))) return printer.Node;
    const std::u16string kind = base::ToUtf16(printer.Kind());
    if (ofKind.empty() && SameName(name.substr(0, kind.size()), kind) &&
        LacksRealSerial(name.substr(kind.size())))
      ofKind = printer.Node;
  }
  return ofKind;
}

}  // namespace

std::u16string PlainDeviceName(std::u16string_view name) {
  constexpr std::u16string_view kDevicePrefix = u"\\\\.\\";
  if (name.starts_with(kDevicePrefix)) name.remove_prefix(kDevicePrefix.size());
  // The name may end with a pipe such as "#{class}\\PIPE00". All pipes of a printer are a single
  // device here.
  name = name.substr(0, name.find(u"#{"));
  if (name.ends_with(u':')) name.remove_suffix(1);
  return std::u16string(name);
}

std::filesystem::path HostDevice(std::u16string_view wideName) {
  std::string name = base::ToUtf8(wideName);
  if (const std::string host = GetPrivateProfileStringA(kDevicesSection, name, "", DeviceMapFile());
      !host.empty())
    return host;
  for (char& letter : name) letter = base::ToUpper(letter);
  if (const int number = PortNumber(name, "COM"); number > 0)
    return "/dev/ttyS" + std::to_string(number - 1);
  if (const int number = PortNumber(name, "LPT"); number > 0)
    return "/dev/lp" + std::to_string(number - 1);
  return name.starts_with(kUsbPrefix) ? FindUsbPrinter(wideName) : std::filesystem::path();
}

std::vector<std::u16string> LocalPortNames() {
  std::vector<std::u16string> names = {u"COM1:", u"COM2:", u"COM3:", u"COM4:",
                                       u"LPT1:", u"LPT2:", u"LPT3:"};
  try {
    for (const std::string& key : ProfileFile(DeviceMapFile()).Keys(kDevicesSection)) {
      const std::u16string name = base::ToUtf16(key) + u':';
      const bool known = std::any_of(names.begin(), names.end(),
                                     [&](const auto& other) { return SameName(other, name); });
      if (!known && !key.starts_with(kUsbPrefix)) names.push_back(name);
    }
  } catch (const std::system_error&) {  // without the file, the standard ports still work
  }
  return names;
}

}  // namespace platform
