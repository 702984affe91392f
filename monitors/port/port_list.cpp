#include "monitors/port/port_list.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "monitors/port/port_registry.h"
#include "platform/names.h"

namespace portmon {
namespace {

constexpr char16_t kMonitorName[] = u"ORV LAN Advanced Port Monitor";

template <typename Accept>
PortEntryPtr FindIf(const std::list<PortEntryPtr>& ports, std::u16string_view name, Accept accept) {
  for (const PortEntryPtr& port : ports)
    if (platform::SameName(port->Name, name) && accept(*port)) return port;
  return nullptr;
}

bool IsListed(PortEntry& port) {
  const std::lock_guard guard(port.Lock);
  return port.Listed;
}

// Copies texts to the end of the buffer, each one in front of the previous one.
class PackPortStrings {
 public:
  PackPortStrings(void* buffer, uint32_t size) : FPlace(static_cast<char*>(buffer) + size) {}

  char16_t* operator()(std::u16string_view text) {
    const char16_t end = u'\0';
    FPlace -= sizeof end;
    std::memcpy(FPlace, &end, sizeof end);
    FPlace -= text.size() * sizeof(char16_t);
    std::memcpy(FPlace, text.data(), text.size() * sizeof(char16_t));
    return reinterpret_cast<char16_t*>(FPlace);
  }

 private:
  char* FPlace;
};

}  // namespace

MonitorContext::MonitorContext(platform::MONITORINIT* init) : FInit(init) {
  Refresh();
}

void MonitorContext::Refresh() {
  const auto stored = ReadPorts(*FInit);
  if (!stored) return;
  std::list<PortEntryPtr> gone = FPorts;
  for (const auto& [name, settings] : *stored) {
    PortEntryPtr port = FindIf(FPorts, name, [](PortEntry&) { return true; });
    if (!port) port = FPorts.emplace_back(std::make_shared<PortEntry>(name, settings, true));
    gone.remove(port);
    const std::lock_guard guard(port->Lock);
    if (!port->Listed || port->Stored == settings) continue;
    port->Settings = settings;
    port->Stored = settings;
  }
  // Ports that were not added yet are missing in the registry, so they must be kept.
  for (const PortEntryPtr& port : gone)
    if (IsListed(*port)) FPorts.remove(port);
}

PortEntryPtr MonitorContext::FindPortEntry(std::u16string_view name) {
  const std::lock_guard guard(FLock);
  Refresh();
  return FindIf(FPorts, name, [](PortEntry&) { return true; });
}

PortEntryPtr MonitorContext::FindPendingPort(std::u16string_view name) const {
  const std::lock_guard guard(FLock);
  return FindIf(FPorts, name, [](PortEntry& port) { return !IsListed(port); });
}

PortEntryPtr MonitorContext::FindOrAddPort(const PortEntryPtr& entry) {
  const std::lock_guard guard(FLock);
  Refresh();
  if (auto known = FindIf(FPorts, entry->Name, [](PortEntry&) { return true; })) return known;
  return FPorts.emplace_back(entry);
}

bool MonitorContext::RemovePortEntry(const PortEntryPtr& entry) {
  const std::lock_guard guard(FLock);
  return std::erase(FPorts, entry) > 0;
}

bool MonitorContext::EnumPorts(uint32_t level, void* buffer, uint32_t size, uint32_t* needed,
                               uint32_t* returned) {
  if (level != 1 && level != 2) return platform::Fail(platform::ERROR_INVALID_LEVEL);
  std::vector<PortEntryPtr> ports;
  {
    const std::lock_guard guard(FLock);
    Refresh();
    std::copy_if(FPorts.begin(), FPorts.end(), std::back_inserter(ports),
                 [](const PortEntryPtr& port) { return IsListed(*port); });
  }
  const auto textSize = [](std::u16string_view text) { return (text.size() + 1) * sizeof text[0]; };
  size_t total = 0;
  for (const PortEntryPtr& port : ports) {
    total += textSize(port->Name);
    total += level == 1 ? sizeof(platform::PORT_INFO_1)
                        : sizeof(platform::PORT_INFO_2) + 2 * textSize(kMonitorName);
  }
  if (needed) *needed = static_cast<uint32_t>(total);
  if (returned) *returned = 0;
  if (total > (buffer ? size : 0)) return platform::Fail(platform::ERROR_INSUFFICIENT_BUFFER);
  PackPortStrings pack(buffer, size & ~1u);  // texts must start at even addresses
  char* place = static_cast<char*>(buffer);
  const auto put = [&](const auto& info) {
    std::memcpy(place, &info, sizeof info);
    place += sizeof info;
  };
  for (const PortEntryPtr& port : ports) {
    char16_t* const name = pack(port->Name);
    if (level == 1)
      put(platform::PORT_INFO_1{name});
    else
      put(platform::PORT_INFO_2{name, pack(kMonitorName), pack(kMonitorName),
                                platform::PORT_TYPE_WRITE | platform::PORT_TYPE_READ, 0});
  }
  if (returned) *returned = static_cast<uint32_t>(ports.size());
  return true;
}

}  // namespace portmon
