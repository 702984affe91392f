#include "monitors/port/port_registry.h"

#include <algorithm>
#include <utility>

namespace portmon {
namespace {

using platform::ERROR_SUCCESS;
using platform::Handle;
using platform::MONITORINIT;

constexpr char16_t kPorts[] = u"Ports";

// An open key of the spooler's registry.
class Key {
 public:
  // Opens the key, and creates it if it does not exist.
  static Key Create(const MONITORINIT& init, Handle parent, const char16_t* name, uint32_t access) {
    Key key(init);
    key.FError = init.pMonitorReg->fnCreateKey(parent, name, 0, access, &key.FHandle, nullptr,
                                               init.hSpooler);
    return key;
  }
  static Key Open(const MONITORINIT& init, Handle parent, const char16_t* name) {
    Key key(init);
    key.FError =
        init.pMonitorReg->fnOpenKey(parent, name, platform::KEY_READ, &key.FHandle, init.hSpooler);
    return key;
  }
  Key(Key&& other) noexcept
      : FInit(other.FInit), FError(other.FError), FHandle(std::exchange(other.FHandle, nullptr)) {}
  ~Key() {
    if (FHandle) FInit.pMonitorReg->fnCloseKey(FHandle, FInit.hSpooler);
  }

  uint32_t Error() const { return FError; }
  Handle Get() const { return FHandle; }

  std::optional<int32_t> Number(const char16_t* name) const {
    int32_t value = 0;
    uint32_t type = 0, size = sizeof value;
    const uint32_t error =
        FInit.pMonitorReg->fnQueryValue(FHandle, name, &type, &value, &size, FInit.hSpooler);
    if (error != ERROR_SUCCESS || type != platform::REG_DWORD || size != sizeof value)
      return std::nullopt;
    return value;
  }
  // Returns a text value. It is empty when the value is missing or, with its terminator, longer
  // than `limit` characters.
  std::u16string Text(const char16_t* name, size_t limit) const {
    std::u16string text(limit, u'\0');
    uint32_t type = 0, size = static_cast<uint32_t>(limit * sizeof(char16_t));
    const uint32_t error =
        FInit.pMonitorReg->fnQueryValue(FHandle, name, &type, text.data(), &size, FInit.hSpooler);
    if (error != ERROR_SUCCESS || type != platform::REG_SZ) return {};
    return text.substr(0, std::min(text.find(u'\0'), text.size()));
  }

  void Set(const char16_t* name, int32_t value) {
    Note(FInit.pMonitorReg->fnSetValue(FHandle, name, platform::REG_DWORD, &value, sizeof value,
                                       FInit.hSpooler));
  }
  void Set(const char16_t* name, const std::u16string& text) {
    Note(FInit.pMonitorReg->fnSetValue(FHandle, name, platform::REG_SZ, text.c_str(),
                                       static_cast<uint32_t>((text.size() + 1) * sizeof(char16_t)),
                                       FInit.hSpooler));
  }

 private:
  explicit Key(const MONITORINIT& init) : FInit(init) {}
  void Note(uint32_t error) {
    if (FError == ERROR_SUCCESS) FError = error;
  }

  const MONITORINIT& FInit;
  uint32_t FError = ERROR_SUCCESS;
  Handle FHandle = nullptr;
};

// Calls `field` for each number that this type of port has, with its name and the member that
// stores it.
template <typename Settings, typename F>
void ForEachNumber(Settings& settings, F field) {
  if (settings.Type == PortType::Serial || settings.Type == PortType::Parallel)
    field(u"HWPortNum", settings.HWPortNum);
  if (settings.Type == PortType::Serial) {
    field(u"BaudRate", settings.BaudRate);
    field(u"DataBits", settings.DataBits);
    field(u"Parity", settings.Parity);
    field(u"StopBits", settings.StopBits);
    field(u"Flow", settings.Flow);
  } else if (settings.Type == PortType::Parallel) {
    field(u"Reception Timeout", settings.ReceptionTimeout);
    field(u"Reception Interval", settings.ReceptionInterval);
    field(u"Transmission Timeout", settings.TransmissionTimeout);
  } else if (settings.IsTcp()) {
    field(u"PortNumber", settings.PortNumber);
  }
}

const char16_t* AddressValue(const PortSettings& settings) {
  if (settings.IsTcp()) return u"IPAddress";
  return settings.Type == PortType::Usb ? u"USBDevice" : u"PhysicalPort";
}

PortSettings ReadSettings(const Key& key) {
  PortSettings settings;
  settings.Type = PortTypeFromCode(key.Number(u"PortType").value_or(0));
  settings.CloseSocketTimeout =
      key.Number(u"CloseSocketTimeout").value_or(settings.CloseSocketTimeout);
  settings.Logging = key.Number(u"Logging").value_or(0) != 0;
  settings.Download = key.Number(u"Download").value_or(0) != 0;
  settings.PrintingTimeout = key.Number(u"Printing Timeout").value_or(0);
  settings.DownloadTimeout = key.Number(u"Download Timeout").value_or(0);
  settings.CloseMode = key.Number(u"CloseMode").value_or(settings.Type == PortType::Tcp ? 1 : 0);
  settings.Address = key.Text(AddressValue(settings), kAddressSize);
  if (settings.Type == PortType::Usb) settings.ModelName = key.Text(u"PrinterName", kModelNameSize);
  ForEachNumber(settings, [&](const char16_t* name, int32_t& value) {
    value = key.Number(name).value_or(value);
  });
  return settings;
}

}  // namespace

std::optional<std::vector<StoredPort>> ReadPorts(const MONITORINIT& init) {
  constexpr uint32_t kLongestName = 246;  // including the terminator
  std::vector<StoredPort> ports;
  const Key list = Key::Create(init, init.hckRegistryRoot, kPorts, platform::KEY_READ);
  if (list.Error() != ERROR_SUCCESS) return std::nullopt;
  for (uint32_t index = 0;; ++index) {
    char16_t name[kLongestName];
    uint32_t size = kLongestName;
    const uint32_t error =
        init.pMonitorReg->fnEnumKey(list.Get(), index, name, &size, init.hSpooler);
    if (error == platform::ERROR_NO_MORE_ITEMS) return ports;
    if (error == platform::ERROR_INVALID_HANDLE || error == platform::ERROR_INVALID_PARAMETER)
      return ports;  // otherwise the loop would never end
    if (error != ERROR_SUCCESS) continue;
    const Key key = Key::Open(init, list.Get(), name);
    if (key.Error() == ERROR_SUCCESS) ports.push_back({name, ReadSettings(key)});
  }
}

std::optional<PortSettings> ReadPort(const MONITORINIT& init, const std::u16string& name) {
  const Key list = Key::Open(init, init.hckRegistryRoot, kPorts);
  if (list.Error() != ERROR_SUCCESS) return std::nullopt;
  const Key key = Key::Open(init, list.Get(), name.c_str());
  return key.Error() == ERROR_SUCCESS ? std::optional(ReadSettings(key)) : std::nullopt;
}

uint32_t SavePortToRegistry(const MONITORINIT& init, const std::u16string& name,
                            const PortSettings& settings) {
  const Key list = Key::Create(init, init.hckRegistryRoot, kPorts, platform::KEY_SET_VALUE);
  if (list.Error() != ERROR_SUCCESS) return list.Error();
  Key key = Key::Create(init, list.Get(), name.c_str(), platform::KEY_SET_VALUE);
  if (key.Error() != ERROR_SUCCESS) return key.Error();
  key.Set(u"PortType", static_cast<int32_t>(settings.Type));
  if (settings.Type != PortType::Tcp) {
    key.Set(u"Download", settings.Download);
    key.Set(u"Printing Timeout", settings.PrintingTimeout);
    key.Set(u"Download Timeout", settings.DownloadTimeout);
  }
  key.Set(AddressValue(settings), settings.Address);
  if (settings.Type == PortType::Usb) key.Set(u"PrinterName", settings.ModelName);
  ForEachNumber(settings, [&](const char16_t* value, int32_t number) { key.Set(value, number); });
  return key.Error();
}

uint32_t DeletePortFromRegistry(const MONITORINIT& init, const std::u16string& name) {
  const Key list = Key::Create(init, init.hckRegistryRoot, kPorts, platform::KEY_SET_VALUE);
  if (list.Error() != ERROR_SUCCESS) return list.Error();
  return init.pMonitorReg->fnDeleteKey(list.Get(), name.c_str(), init.hSpooler);
}

}  // namespace portmon
