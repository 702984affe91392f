#include "monitors/port/port_commands.h"

#include <algorithm>
#include <cstring>
#include <optional>
#include <vector>

#include "base/fixed_text.h"
#include "base/text.h"
#include "monitors/port/port_registry.h"
#include "platform/devices.h"
#include "platform/names.h"
#include "platform/spooler.h"
#include "platform/tcp.h"

namespace portmon {
namespace {

using namespace platform;

// The file name of the library with the configuration windows, as programs know it.
constexpr std::u16string_view kConfigurationLibrary = u"orvPortMonU.dll";

void SetNeeded(const CommandArguments& arguments, size_t size) {
  if (arguments.Needed) *arguments.Needed = static_cast<uint32_t>(size);
}

// Returns the input as text. It ends at a terminator or at the end of the input.
std::u16string InputText(std::span<const uint8_t> input) {
  std::u16string text(input.size() / sizeof(char16_t), u'\0');
  std::memcpy(text.data(), input.data(), text.size() * sizeof(char16_t));
  text.resize(std::min(text.find(u'\0'), text.size()));
  return text;
}

template <typename T>
std::optional<T> InputAs(std::span<const uint8_t> input) {
  if (input.size() != sizeof(T)) return std::nullopt;
  T value;
  std::memcpy(&value, input.data(), sizeof value);
  return value;
}

// Returns the names of the spooler's ports, or nullopt when the spooler fails to list them.
std::optional<std::vector<std::u16string>> SpoolerPorts() {
  std::vector<PORT_INFO_1> buffer;
  uint32_t needed = 0, count = 0;
  while (!EnumPortsW(1, buffer.data(), static_cast<uint32_t>(buffer.size() * sizeof(PORT_INFO_1)),
                     &needed, &count)) {
    if (GetLastError() != ERROR_INSUFFICIENT_BUFFER) return std::nullopt;
    buffer.resize(needed / sizeof(PORT_INFO_1) + 1);
  }
  std::vector<std::u16string> names;
  for (uint32_t i = 0; i < count; ++i) names.emplace_back(buffer[i].pName);
  return names;
}

// Returns whether a port has this name. The result is also true when the spooler fails to list its
// ports.
bool PortNameExists(std::u16string_view name) {
  const auto names = SpoolerPorts();
  return !names || std::any_of(names->begin(), names->end(),
                               [&](const auto& other) { return SameName(other, name); });
}

bool ValidatePortData(const PortSettings& settings) {
  if (settings.Type != PortType::Serial && settings.Type != PortType::Parallel) return true;
  const auto names = SpoolerPorts();
  if (!names || std::find(names->begin(), names->end(), settings.Address) == names->end())
    return false;
  const auto isIndex = [](int32_t value, int32_t last) { return value >= 0 && value <= last; };
  return settings.Type == PortType::Parallel ||
         (isIndex(settings.DataBits, 3) && isIndex(settings.Parity, 4) &&
          isIndex(settings.StopBits, 2) && isIndex(settings.Flow, 2));
}

uint32_t MonitorUI(XcvEntry&, const CommandArguments& arguments) {
  const size_t size = (kConfigurationLibrary.size() + 1) * sizeof(char16_t);
  SetNeeded(arguments, size);
  if (arguments.Output.size() < size) return ERROR_INSUFFICIENT_BUFFER;
  std::memcpy(arguments.Output.data(), kConfigurationLibrary.data(), size);
  return ERROR_SUCCESS;
}

uint32_t PortData(XcvEntry& entry, const CommandArguments& arguments) {
  constexpr size_t kLongestName = 245;  // longer names could not be read again
  const auto record = InputAs<PortConfigRecord>(arguments.Input);
  if (!record) return ERROR_INVALID_PARAMETER;
  const std::u16string name(base::TextOf(record->PortName));
  if (!record->NewPort) {
    const PortEntryPtr known = entry.Context.FindPortEntry(name);
    if (!known) return ERROR_UNKNOWN_PORT;
    const std::lock_guard guard(known->Lock);
    ApplyRecord(*record, false, known->Settings);
    known->Listed = false;
    return ERROR_SUCCESS;
  }
  PortSettings settings;
  ApplyRecord(*record, true, settings);
  if (name.empty() || name.size() > kLongestName || name.find(u'\\') != name.npos ||
      !ValidatePortData(settings))
    return ERROR_INVALID_PORT_ATTRIBUTES;
  const auto staged = std::make_shared<PortEntry>(name, settings, false);
  const PortEntryPtr port = entry.Context.FindOrAddPort(staged);
  if (port == staged) return ERROR_SUCCESS;
  const std::lock_guard guard(port->Lock);
  // A second port with this name would replace the first one in the registry.
  if (port->Listed) return ERROR_ALREADY_EXISTS;
  port->Settings = settings;
  return ERROR_SUCCESS;
}

uint32_t AddPort(XcvEntry& entry, const CommandArguments& arguments) {
  const std::u16string name = InputText(arguments.Input);
  if (arguments.Input.empty() || arguments.Input.size() != (name.size() + 1) * sizeof(char16_t))
    return ERROR_INVALID_PARAMETER;
  const PortEntryPtr port = entry.Context.FindPendingPort(name);
  if (!port) return ERROR_PORT_UNREACHABLE;
  std::unique_lock lock(port->Lock);
  const PortSettings settings = port->Settings;
  lock.unlock();
  const uint32_t error = SavePortToRegistry(entry.Context.Init(), port->Name, settings);
  if (error != ERROR_SUCCESS) {
    // Removes this port only, not another one with the same name.
    entry.Context.RemovePortEntry(port);
    return error;
  }
  const auto stored = ReadPort(entry.Context.Init(), port->Name);
  lock.lock();
  port->Stored = stored;
  port->Listed = true;
  return ERROR_SUCCESS;
}

uint32_t DeletePort(XcvEntry& entry, const CommandArguments& arguments) {
  const PortEntryPtr port = entry.Context.FindPortEntry(InputText(arguments.Input));
  if (!port || !entry.Context.RemovePortEntry(port)) return ERROR_FILE_NOT_FOUND;
  // A port that was not added yet is missing in the registry, which is no error. If deleting fails,
  // the port will reappear.
  const uint32_t error = DeletePortFromRegistry(entry.Context.Init(), port->Name);
  return error == ERROR_FILE_NOT_FOUND ? ERROR_SUCCESS : error;
}

uint32_t PortExists(XcvEntry&, const CommandArguments& arguments) {
  uint32_t exists = 0;
  SetNeeded(arguments, sizeof exists);
  if (arguments.Output.size() < sizeof exists) return ERROR_INSUFFICIENT_BUFFER;
  exists = PortNameExists(InputText(arguments.Input));
  std::memcpy(arguments.Output.data(), &exists, sizeof exists);
  return ERROR_SUCCESS;
}

uint32_t PortIsValid(XcvEntry&, const CommandArguments& arguments) {
  const auto record = InputAs<PortConfigRecord>(arguments.Input);
  if (!record) return ERROR_INVALID_PARAMETER;
  if (record->NewPort && PortNameExists(base::TextOf(record->PortName)))
    return ERROR_ALREADY_EXISTS;
  if (record->PortNumber <= 0 || record->PortNumber > UINT16_MAX)
    return ERROR_INVALID_PORT_ATTRIBUTES;
  constexpr std::chrono::seconds kWait(20), kLinger(30);
  const auto connection = TcpConnection::Connect(base::EncodeBytes(base::TextOf(record->Address)),
                                                 static_cast<uint16_t>(record->PortNumber), kWait);
  if (!connection) return GetLastError();
  connection->SetLinger(kLinger);
  return ERROR_SUCCESS;
}

uint32_t SetDefaultCommConfig(XcvEntry& entry, const CommandArguments& arguments) {
  COMMCONFIG config;
  if (arguments.Input.size() < sizeof config || !entry.ObjectName.ends_with(u':'))
    return ERROR_INVALID_PARAMETER;
  std::memcpy(&config, arguments.Input.data(), sizeof config);
  return SetDefaultCommConfigW(entry.ObjectName, config) ? ERROR_SUCCESS : GetLastError();
}

uint32_t GetDefaultPortConfig(XcvEntry& entry, const CommandArguments& arguments) {
  PortConfigRecord record;
  if (arguments.Output.size() < sizeof record) {
    SetNeeded(arguments, sizeof record);
    return ERROR_INSUFFICIENT_BUFFER;
  }
  const PortEntryPtr port = entry.Context.FindPortEntry(InputText(arguments.Input));
  if (!port) return ERROR_INVALID_NAME;
  std::memcpy(&record, arguments.Output.data(), sizeof record);
  base::SetText(record.PortName, port->Name);
  const std::lock_guard guard(port->Lock);
  FillRecord(port->Settings, record);
  std::memcpy(arguments.Output.data(), &record, sizeof record);
  return ERROR_SUCCESS;
}

constexpr struct {
  std::u16string_view Name;
  bool ChangesPorts;
  uint32_t (*Run)(XcvEntry&, const CommandArguments&);
} kCommands[] = {
    {u"MonitorUI", false, MonitorUI},
    {u"PortData", true, PortData},
    {u"AddPort", true, AddPort},
    {u"DeletePort", true, DeletePort},
    {u"PortExists", false, PortExists},
    {u"PortIsValid", false, PortIsValid},
    {u"SetDefaultCommConfig", true, SetDefaultCommConfig},
    {u"GetDefaultPortConfig", false, GetDefaultPortConfig},
    {u"ModifyPort", true, AddPort},
};

}  // namespace

uint32_t RunPortCommand(XcvEntry& entry, std::u16string_view name, CommandArguments arguments) {
  for (const auto& command : kCommands) {
    if (command.Name != name) continue;
    const bool mayChange = entry.GrantedAccess & SERVER_ACCESS_ADMINISTER;
    return command.ChangesPorts && !mayChange ? ERROR_ACCESS_DENIED : command.Run(entry, arguments);
  }
  return ERROR_INVALID_PARAMETER;
}

}  // namespace portmon
