#include "driver/ui/printer/printer_values.h"

#include "driver/modeldb/storage/printer_data.h"

namespace thermui {

std::optional<int32_t> ReadPrinterSwitch(platform::Handle printer, const std::string& name) {
  // Without this prefix, the spooler would request a missing value from the language monitor.
  const auto value = ReadPrinterNumber(printer, std::string(kDriverDataKey) + '\\', name);
  return value ? std::optional(static_cast<int32_t>(*value)) : std::nullopt;
}

bool CanChangePrinterData(platform::Handle printer) {
  const char byte = 0;
  if (!WritePrinterRecord(printer, "dummy", "dummyData", &byte, sizeof byte)) return false;
  platform::DeletePrinterKeyW(printer, u"dummy");
  return true;
}

}  // namespace thermui
