#include "driver/render/context/printer_info.h"

#include <cstring>
#include <vector>

#include "platform/info_query.h"
#include "platform/spooler.h"

namespace thermdrv {
namespace {

std::u16string TextOrEmpty(const char16_t* text) {
  return text ? text : u"";
}

}  // namespace

std::optional<PrinterInfo> ReadPrinterInfo(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info =
      platform::QueryInfo<platform::PRINTER_INFO_2>(platform::GetPrinterW, printer, buffer);
  if (!info) return std::nullopt;
  PrinterInfo result{.PortName = TextOrEmpty(info->pPortName),
                     .IsBidi = (info->Attributes & platform::PRINTER_ATTRIBUTE_ENABLE_BIDI) != 0};
  if (AsDriverDevMode(info->pDevMode))
    std::memcpy(&result.Defaults.emplace(), info->pDevMode, kDriverDevModeSize);
  return result;
}

std::optional<DriverInfo> ReadDriverInfo(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info =
      platform::QueryInfo<platform::DRIVER_INFO_2>(platform::GetPrinterDriverW, printer, buffer);
  if (!info) return std::nullopt;
  return DriverInfo{TextOrEmpty(info->pName), TextOrEmpty(info->pDataFile)};
}

}  // namespace thermdrv
