// The monitor's ports in memory. Each program has its own, and they follow what the others store.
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

// Lives until it is deleted and nobody has it open any more, so a job may end on a deleted port.
struct PortEntry {
  const std::u16string Name;
  // The rest is guarded by Lock.
  std::mutex Lock;
  PortSettings Settings;
  std::optional<PortSettings> Stored;  // as the registry last had them; it does not keep them all
  bool Listed = false;                 // staged ports wait for "AddPort" or "ModifyPort"
  bool Starting = false;               // a document is about to be opened
  std::shared_ptr<PortJob> Job;

  PortEntry(std::u16string name, PortSettings settings, bool listed)
      : Name(std::move(name)), Settings(std::move(settings)), Listed(listed) {}
};
using PortEntryPtr = std::shared_ptr<PortEntry>;

// What the spooler's monitor handle stands for.
class MonitorContext {
 public:
  // Reads the configured ports.
  explicit MonitorContext(platform::MONITORINIT* init);

  platform::MONITORINIT& Init() const { return *FInit; }

  // Letter case does not matter. Null when there is none.
  PortEntryPtr FindPortEntry(std::u16string_view name);
  PortEntryPtr FindPendingPort(std::u16string_view name) const;
  // The port of that name; `entry` itself when there was none.
  PortEntryPtr FindOrAddPort(const PortEntryPtr& entry);
  // Whether it was there.
  bool RemovePortEntry(const PortEntryPtr& entry);

  bool EnumPorts(uint32_t level, void* buffer, uint32_t size, uint32_t* needed, uint32_t* returned);

 private:
  // Takes over what other programs have changed. The caller holds the lock.
  void Refresh();

  platform::MONITORINIT* const FInit;
  mutable std::mutex FLock;        // taken before that of a port
  std::list<PortEntryPtr> FPorts;  // in the order in which they are listed
};

}  // namespace portmon
