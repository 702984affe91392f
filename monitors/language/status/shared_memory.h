// The memory that a status program provides for what printers are doing: "VLM_MAIN" says which of
// the blocks "VLM_PrinterStatus0" and so on are in use.
#pragma once

#include <optional>
#include <string_view>

#include "monitors/language/status/status_record.h"
#include "platform/mapped_file.h"

namespace vlm {

class TSharedMemory {
 public:
  TSharedMemory();

  // Whether a status program runs.
  bool IsOpen() const { return FMain.has_value(); }

  // False when the program does not watch this printer.
  bool Publish(const PrinterStatusRecord& record) const;

  // The block of a printer; nothing when it has none.
  std::optional<platform::SharedMemory> FindPrinter(const PrinterStatusRecord& record) const;

 private:
  std::optional<platform::SharedMemory> FMain;
};

}  // namespace vlm
