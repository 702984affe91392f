// The list of ports in memory. Each program has its own, which is updated when the registry
// changes.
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
  std::optional<PortSettings> Stored;  // as last read from the registry, which lacks some settings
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

  // Returns the port with this name, or null if there is none. Letter case does not matter.
  PortEntryPtr FindPortEntry(std::u16string_view name);
  // Returns a port that was prepared with "PortData" but is not in use yet, or null if there is
  // none.
  PortEntryPtr FindPendingPort(std::u16string_view name) const;
  // Adds the port, unless there is already one with its name. Returns the port in the list.
  PortEntryPtr FindOrAddPort(const PortEntryPtr& entry);
  // Removes the port from the list. False when it was not there.
  bool RemovePortEntry(const PortEntryPtr& entry);

  bool EnumPorts(uint32_t level, void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned);

 private:
  // Applies the changes of other programs. The caller must have locked the list.
  void Refresh();

  platform::MONITORINIT* const FInit;
  mutable std::mutex FLock;        // lock this before a port's Lock
  std::list<PortEntryPtr> FPorts;  // in the order in which they are displayed
};

}  // namespace portmon
