// The shared memory in which a status program receives the states of printers. "VLM_MAIN" contains
// which of the blocks "VLM_PrinterStatus0" and so on are in use.
#pragma once

#include <optional>
#include <string_view>

#include "monitors/language/status/status_record.h"
#include "platform/mapped_file.h"

namespace vlm {

class TSharedMemory {
 public:
  TSharedMemory();

  // Returns whether a status program is running.
  bool IsOpen() const { return FMain.has_value(); }

  // Returns false if the status program does not monitor this printer.
  bool Publish(const PrinterStatusRecord& record) const;

  // Returns the block of a printer, or nullopt if it has none.
  std::optional<platform::SharedMemory> FindPrinter(const PrinterStatusRecord& record) const;

 private:
  std::optional<platform::SharedMemory> FMain;
};

}  // namespace vlm
