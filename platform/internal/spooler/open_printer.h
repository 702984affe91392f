// What the handles of OpenPrinterW stand for.
#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "platform/internal/monitors/monitor.h"
#include "platform/internal/store/job_store.h"
#include "platform/internal/store/spool_file.h"
#include "platform/types.h"

namespace platform {

// The job that a program writes through a handle.
struct WrittenJob {
  JobRecord Record;
  std::unique_ptr<SpoolFile> Data;
  bool Failed = false;  // some of it could not be stored, so none of it may be printed
};

// An open handle for a monitor's configuration commands. The destructor closes it.
struct PortConfiguration {
  std::shared_ptr<Monitor> Owner;
  Handle Port = nullptr;

  PortConfiguration(std::shared_ptr<Monitor> owner, Handle port)
      : Owner(std::move(owner)), Port(port) {}
  PortConfiguration(const PortConfiguration&) = delete;
  PortConfiguration& operator=(const PortConfiguration&) = delete;
  ~PortConfiguration() { Owner->Table().pfnXcvClosePort(Port); }
};

struct OpenPrinter {
  std::u16string Name;  // empty for the print server itself and for a monitor's configuration
  std::unique_ptr<PortConfiguration> Configuration;

  std::mutex JobLock;
  std::optional<WrittenJob> Job;
};

Handle AddOpenPrinter(std::shared_ptr<OpenPrinter> printer);
// Null, with the last error set, for a handle that is not open.
std::shared_ptr<OpenPrinter> FindOpenPrinter(Handle handle);
std::shared_ptr<OpenPrinter> RemoveOpenPrinter(Handle handle);

// The name of the printer that a handle stands for. Empty, with the last error set, when it stands
// for none or the printer was deleted meanwhile.
std::u16string PrinterOf(Handle handle);

}  // namespace platform
