#include <algorithm>
#include <system_error>

#include "base/number_text.h"
#include "base/text.h"
#include "platform/internal/devices/device_map.h"
#include "platform/internal/devices/plugged_printers.h"
#include "platform/names.h"
#include "platform/profile.h"
#include "platform/usb.h"

namespace platform {
namespace {

constexpr char kPortsSection[] = "UsbPorts";

// Returns whether this is one of our printers: it has our vendor number, or a vendor number that
// several makers share and one of our product numbers. The port monitor's table of models lists
// these.
bool IsOurs(const PluggedPrinter& printer) {
  return printer.Vendor == "0985" ||
         (printer.Vendor == "1209" && printer.Product >= "0A01" && printer.Product <= "0A2C");
}

ProfileFile ReadMap(bool& isWritable) {
  try {
    return ProfileFile(DeviceMapFile());
  } catch (const std::system_error&) {
    isWritable = false;
    return {};
  }
}

int StoredPortNumber(const ProfileFile& map, const std::string& name) {
  return base::ParseInteger<int>(map.Get(kPortsSection, name).value_or("")).value_or(0);
}

int FreePortNumber(const ProfileFile& map) {
  std::vector<int> taken;
  for (const std::string& name : map.Keys(kPortsSection))
    taken.push_back(StoredPortNumber(map, name));
  int number = 1;
  while (std::ranges::count(taken, number) > 0) ++number;
  return number;
}

// Assigns port numbers to the printers. Returns true when a printer got a new one.
bool AssignPortNumbers(std::vector<UsbPrinter>& printers, ProfileFile& map) {
  bool hasNew = false;
  for (UsbPrinter& printer : printers) {
    const std::string name = base::ToUtf8(printer.Name);
    printer.PortNumber = StoredPortNumber(map, name);
    if (printer.PortNumber > 0) continue;
    printer.PortNumber = FreePortNumber(map);
    map.Set(kPortsSection, name, std::to_string(printer.PortNumber));
    hasNew = true;
  }
  return hasNew;
}

// Returns whether the serial number can be part of a key in "devices.ini". A printer may report any
// text.
bool IsFitForKey(const std::string& serial) {
  return std::ranges::all_of(serial, [](char c) { return c > ' ' && c <= '~' && c != '='; });
}

}  // namespace

std::vector<UsbPrinter> ListUsbPrinters(const std::filesystem::path& systemRoot) {
  bool isWritable = true;
  ProfileFile map = ReadMap(isWritable);
  std::vector<UsbPrinter> printers;
  const auto add = [&](const std::string& name, const std::string& description,
                       const std::filesystem::path& node) {
    const std::u16string wide = base::ToUtf16(name);
    if (std::ranges::any_of(printers, [&](auto& known) { return SameName(known.Name, wide); }))
      return;
    std::error_code error;
    printers.push_back({wide, base::ToUtf16(description), 0, exists(node, error)});
  };

  // The entries of the map take precedence over connected printers, as they do when a port is
  // opened.
  for (const std::string& name : map.Keys(kDevicesSection)) {
    const std::string node = map.Get(kDevicesSection, name).value_or("");
    if (name.starts_with(kUsbPrefix) && !node.empty()) add(name, node, node);
  }
  for (const PluggedPrinter& printer : PluggedPrinters(systemRoot)) {
    if (!IsOurs(printer)) continue;
    add(IsFitForKey(printer.Serial) ? printer.Name() : printer.Kind(), printer.Description,
        printer.Node);
  }

  if (AssignPortNumbers(printers, map) && isWritable) {
    try {
      create_directories(base::RootFolder());
      map.Save(DeviceMapFile());
    } catch (const std::system_error&) {  // the printers get their numbers again next time
    }
  }
  std::ranges::sort(printers, {}, &UsbPrinter::PortNumber);
  return printers;
}

}  // namespace platform
