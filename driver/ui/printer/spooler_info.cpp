#include "driver/ui/printer/spooler_info.h"

#include <cstring>

#include "base/text.h"
#include "platform/files.h"
#include "platform/info_query.h"
#include "platform/spooler.h"

namespace thermui {

std::optional<PrinterInfo2> GetPrinterInfo2(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info =
      platform::QueryInfo<platform::PRINTER_INFO_2>(platform::GetPrinterW, printer, buffer);
  if (!info) return std::nullopt;
  const size_t size = size_t{info->pDevMode->dmSize} + info->pDevMode->dmDriverExtra;
  std::vector<platform::DEVMODEW> defaults(size / sizeof(platform::DEVMODEW) + 1);
  std::memcpy(defaults.data(), info->pDevMode, size);
  return PrinterInfo2{info->pPrinterName, info->pPortName, info->pDriverName,
                      (info->Attributes & platform::PRINTER_ATTRIBUTE_ENABLE_BIDI) != 0,
                      std::move(defaults)};
}

std::optional<DriverFiles> GetDriverInfo(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info =
      platform::QueryInfo<platform::DRIVER_INFO_2>(platform::GetPrinterDriverW, printer, buffer);
  if (!info) return std::nullopt;
  return DriverFiles{info->pName, info->pDriverPath, info->pDataFile};
}

bool HasJobs(platform::Handle printer) {
  std::vector<uint8_t> buffer;
  const auto* info =
      platform::QueryInfo<platform::PRINTER_INFO_2>(platform::GetPrinterW, printer, buffer);
  return info && info->cJobs > 0;
}

std::filesystem::path DriverFolderOf(std::string_view dataFile) {
  return platform::NativePath(base::ToUtf16(dataFile)).parent_path();
}

}  // namespace thermui
