// The objects behind the handles of OpenPrinterW.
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
  bool Failed = false;  // a part of it could not be stored, so it must not be printed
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
  std::u16string Name;  // empty for the print server itself and for the configuration of a monitor
  std::unique_ptr<PortConfiguration> Configuration;

  std::mutex JobLock;
  std::optional<WrittenJob> Job;
};

Handle AddOpenPrinter(std::shared_ptr<OpenPrinter> printer);
// Returns null and sets the last error if the handle is not open.
std::shared_ptr<OpenPrinter> FindOpenPrinter(Handle handle);
std::shared_ptr<OpenPrinter> RemoveOpenPrinter(Handle handle);

// Returns the name of the printer for a handle. If there is none or the printer was deleted,
// returns an empty text and sets the last error.
std::u16string PrinterOf(Handle handle);

}  // namespace platform
