// Printers for a program that writes the printer's language itself. They have the language monitor
// but no rendering driver, and EnumPrintersW does not list them; otherwise the calls of spooler.h
// serve them.
//
// Calls that answer false leave a result code in the thread's last error.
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
  std::u16string Port;  // empty for none: its jobs wait
  std::u16string Comment;
  std::u16string Protocol;  // as the language monitor names it, such as "ORV"
  bool Paused = false;      // no further job begins

  bool operator==(const DirectPrinter&) const = default;
};

// Adds it, or changes the one of that name. Jobs that wait move to a new port.
ORVPLATFORM_EXPORT bool SetUpDirectPrinter(const DirectPrinter& printer);
ORVPLATFORM_EXPORT std::vector<DirectPrinter> DirectPrinters();
// Nothing for any other printer.
ORVPLATFORM_EXPORT std::optional<std::u16string> ProtocolOfDirectPrinter(std::u16string_view name);

struct SpoolerJob {
  uint32_t Id = 0;
  std::u16string Printer;
  std::u16string Document;
  std::u16string StatusText;  // why it is broken
  uint32_t Status = 0;        // JobStatus
  uint64_t Size = 0;

  bool operator==(const SpoolerJob&) const = default;
};

// The jobs of these and of all other printers, in the order in which they came.
ORVPLATFORM_EXPORT std::vector<SpoolerJob> SpoolerJobs();

// Queues a job of any printer as it is, without the printer's rendering driver. `beforeEnd` runs
// when all is written; nothing is printed if it throws. Nothing when the job is refused.
ORVPLATFORM_EXPORT std::optional<SpoolerJob> QueueRawJob(
    const std::u16string& printer, std::u16string document, std::string_view bytes,
    const std::function<void()>& beforeEnd = [] {});

}  // namespace platform
