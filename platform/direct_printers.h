// Printers for programs that write the printer's language themselves. They have a language monitor
// but no rendering driver, and EnumPrintersW does not list them. All other functions of spooler.h
// can be used with them.
//
// Functions that return false store a result code as the thread's last error.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "orvplatform_export.h"

namespace platform {

struct DirectPrinter {
  std::u16string Name;
  std::u16string Port;  // if it is empty, there is no port, and jobs wait
  std::u16string Comment;
  std::u16string Protocol;  // name for the language monitor, such as "ORV"
  bool Paused = false;      // no further job is started

  bool operator==(const DirectPrinter&) const = default;
};

// Adds the printer, or changes the direct printer of that name. Waiting jobs move to its new port.
ORVPLATFORM_EXPORT bool SetUpDirectPrinter(const DirectPrinter& printer);
ORVPLATFORM_EXPORT std::vector<DirectPrinter> DirectPrinters();
// Returns nullopt if there is no direct printer with this name.
ORVPLATFORM_EXPORT std::optional<std::u16string> ProtocolOfDirectPrinter(std::u16string_view name);

struct SpoolerJob {
  uint32_t Id = 0;
  std::u16string Printer;
  std::u16string Document;
  std::u16string StatusText;  // why the job is in error
  uint32_t Status = 0;        // JobStatus
  uint64_t Size = 0;
  bool IsOwn = false;  // queued by this program

  bool operator==(const SpoolerJob&) const = default;
};

// Returns the jobs of all printers, including direct ones, in the order in which they were queued.
ORVPLATFORM_EXPORT std::vector<SpoolerJob> SpoolerJobs();

// Queues the bytes as a job of any printer, without its rendering driver. `beforeEnd` runs when all
// bytes are written; when it throws, nothing is printed. Returns nullopt when the job is refused.
ORVPLATFORM_EXPORT std::optional<SpoolerJob> QueueRawJob(
    const std::u16string& printer, std::u16string document, std::string_view bytes,
    const std::function<void()>& beforeEnd = [] {});

}  // namespace platform
