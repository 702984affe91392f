// The monitor's ports in memory. Each program has its own list, and follows changes in the
// registry.
#pragma once

#include <list>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "monitors/port/port_job.h"
#include "monitors/port/port_settings.h"
#include "platform/monitor.h"

namespace portmon {

// A port lives until it is deleted and no longer open, so a job may end on a deleted port.
struct PortEntry {
  const std::u16string Name;
  // Lock guards all fields below.
  std::mutex Lock;
  PortSettings Settings;
  std::optional<PortSettings> Stored;  // as last read from the registry, which lacks some of them
  bool Listed = false;                 // staged ports wait for "AddPort" or "ModifyPort"
  bool Starting = false;               // a document is being opened
  std::shared_ptr<PortJob> Job;

  PortEntry(std::u16string name, PortSettings settings, bool listed)
      : Name(std::move(name)), Settings(std::move(settings)), Listed(listed) {}
};
using PortEntryPtr = std::shared_ptr<PortEntry>;

// The monitor's state behind the handle that the spooler passes to its functions.
class MonitorContext {
 public:
  // Reads the configured ports.
  explicit MonitorContext(platform::MONITORINIT* init);

  platform::MONITORINIT& Init() const { return *FInit; }

  // The port of this name, whatever its letter case. Null when there is none.
  PortEntryPtr FindPortEntry(std::u16string_view name);
  // A port that "PortData" has prepared and that is not in use yet. Null when there is none.
  PortEntryPtr FindPendingPort(std::u16string_view name) const;
  // Adds the port, unless one has its name. Answers the port that is now in the list.
  PortEntryPtr FindOrAddPort(const PortEntryPtr& entry);
  // Removes the port from the list. False when it was not there.
  bool RemovePortEntry(const PortEntryPtr& entry);

  bool EnumPorts(uint32_t level, void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned);

 private:
  // Takes over what other programs have changed. The caller holds the lock.
  void Refresh();

  platform::MONITORINIT* const FInit;
  mutable std::mutex FLock;        // lock this before a port's Lock
  std::list<PortEntryPtr> FPorts;  // in the order in which they are listed
};

}  // namespace portmon
