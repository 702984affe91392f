// Collects changes of a printer's data and stores them all at once, so that nobody sees a list half
// replaced.
#pragma once

#include <string_view>

#include "platform/bulk_changes.h"

namespace thermdrv {

// Keys are relative to the printer; texts are in the system code page.
class PrinterDataChange {
 public:
  void DeleteKey(std::string_view key);
  void SetSwitch(std::string_view name, int32_t value);
  void SetNumber(std::string_view key, std::string_view name, int32_t value);
  void SetText(std::string_view key, std::string_view name, std::string_view text);
  void SetRecord(std::string_view key, std::string_view name, const void* record, size_t size);

  // Returns an error code, ERROR_SUCCESS when all changes are stored.
  uint32_t Store(platform::Handle printer) const;

 private:
  void Set(std::string_view key, std::string_view name, platform::RegistryValue value);

  platform::RegistryChange FChange;
};

}  // namespace thermdrv
