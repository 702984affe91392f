// The printer's own switches, and changes of its data that are stored as one.
#pragma once

#include <optional>
#include <string_view>

#include "platform/bulk_changes.h"

namespace thermui {

// Nothing when the value is missing or no 4-byte number. The printer itself is never asked.
std::optional<int32_t> ReadPrinterSwitch(platform::Handle printer, const std::string& name);

// Tries it with a value that is deleted again.
bool CanChangePrinterData(platform::Handle printer);

// Keys are relative to the printer; texts are in the system code page.
class PrinterDataChange {
 public:
  void DeleteKey(std::string_view key);
  void SetSwitch(std::string_view name, int32_t value);
  void SetNumber(std::string_view key, std::string_view name, int32_t value);
  void SetText(std::string_view key, std::string_view name, std::string_view text);
  void SetRecord(std::string_view key, std::string_view name, const void* record, size_t size);

  // Returns a result code.
  uint32_t Store(platform::Handle printer) const;

 private:
  void Set(std::string_view key, std::string_view name, platform::RegistryValue value);

  platform::RegistryChange FChange;
};

}  // namespace thermui
