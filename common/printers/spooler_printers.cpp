#include <vector>

#include "common/printers/installed_printers.h"
#include "platform/driver_details.h"
#include "platform/spooler.h"

namespace orv {

QStringList SpoolerPrinters() {
  std::vector<uint64_t> buffer;
  uint32_t needed = 0;
  uint32_t returned = 0;
  while (!platform::EnumPrintersW(buffer.data(), uint32_t(buffer.size() * sizeof(uint64_t)),
                                  &needed, &returned)) {
    if (platform::GetLastError() != platform::ERROR_INSUFFICIENT_BUFFER) return {};
    buffer.resize(needed / sizeof(uint64_t) + 1);
  }
  QStringList names;
  const auto* const printers = reinterpret_cast<const platform::PRINTER_INFO_2*>(buffer.data());
  for (uint32_t i = 0; i < returned; ++i) {
    const char16_t* const name = printers[i].pPrinterName;
    if (platform::HasRenderingLibrary(name)) names += QString::fromUtf16(name);
  }
  return names;
}

}  // namespace orv
