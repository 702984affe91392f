#include "driver/render/context/printer_info.h"

#include <cstring>
#include <vector>

#include "platform/spooler.h"

namespace thermdrv {
namespace {

// The buffer holds the structure and the texts that it points to.
template <typename Info>
const Info* Query(bool (*get)(platform::Handle, void*, uint32_t, uint32_t*),
                  platform::Handle printer, std::vector<uint8_t>& buffer) {
  uint32_t needed = 0;
  // Another program may change the printer between two calls.
  while (!get(printer, buffer.data(), static_cast<uint32_t>(buffer.size()), &needed)) {
    if (platform::GetLastError() != platform::ERROR_INSUFFICIENT_BUFFER) return nullptr;
    buffer.resize(needed);
  }
  return reinterpret_cast<const Info*>(buffer.data());
}

std::u16string TextOrEmpty(const char16_t* text) {
  return text ? text : u"";
}

}  // namespace

std::optional<PrinterInfo> ReadPrinterInfo(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info = Query<platform::PRINTER_INFO_2>(platform::GetPrinterW, printer, buffer);
  if (!info) return std::nullopt;
  PrinterInfo result{.PortName = TextOrEmpty(info->pPortName),
                     .IsBidi = (info->Attributes & platform::PRINTER_ATTRIBUTE_ENABLE_BIDI) != 0};
  if (AsDriverDevMode(info->pDevMode))
    std::memcpy(&result.Defaults.emplace(), info->pDevMode, kDriverDevModeSize);
  return result;
}

std::optional<DriverInfo> ReadDriverInfo(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info = Query<platform::DRIVER_INFO_2>(platform::GetPrinterDriverW, printer, buffer);
  if (!info) return std::nullopt;
  return DriverInfo{TextOrEmpty(info->pName), TextOrEmpty(info->pDataFile)};
}

}  // namespace thermdrv
