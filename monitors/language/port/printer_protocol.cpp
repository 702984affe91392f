#include "monitors/language/port/printer_protocol.h"

#include <vector>

#include "base/text.h"
#include "driver/modeldb/devmode/private_part.h"
#include "platform/direct_printers.h"
#include "platform/printer_handle.h"

namespace vlm {
namespace {

using platform::DEVMODEW;

// Returns the printer's default settings, or an empty vector. The vector consists of whole words
// because the structure must be aligned.
std::vector<uint64_t> GetDefaultDevMode(platform::Handle printer, size_t& size) {
  const int32_t needed = platform::DocumentPropertiesW(printer, nullptr, nullptr, 0, 0);
  if (needed < static_cast<int32_t>(sizeof(DEVMODEW))) return {};
  std::vector<uint64_t> buffer(needed / sizeof(uint64_t) + 1);
  size = needed;
  if (platform::DocumentPropertiesW(printer, nullptr, reinterpret_cast<DEVMODEW*>(buffer.data()),
                                    needed, platform::DM_OUT_BUFFER) < 0)
    return {};
  return buffer;
}

std::optional<PrinterProtocol> ReadDevModeProtocolCode(const DEVMODEW& devMode, size_t size) {
  constexpr size_t kLeastPrivateSize = 15;
  const size_t end = size_t{devMode.dmSize} + devMode.dmDriverExtra;
  if (devMode.dmDriverExtra < kLeastPrivateSize || end > size) return std::nullopt;
  const thermdrv::PrivatePart<const DEVMODEW> own(devMode);
  if (own.CreatorTag() != thermdrv::kCreatorTag) return std::nullopt;

  const auto* const bytes = reinterpret_cast<const char*>(&devMode);
  constexpr std::string_view kOlderSignature = "Vesk";
  constexpr size_t kSignatureAt = 4, kCodeFromEnd = 65, kModeFromEnd = 69;
  if (devMode.dmDriverExtra >= kModeFromEnd &&
      std::string_view(bytes + devMode.dmSize + kSignatureAt, 4) == kOlderSignature)
    return PrinterProtocol{base::LoadLe<int16_t>(bytes + end - kCodeFromEnd),
                           base::LoadLe<int32_t>(bytes + end - kModeFromEnd)};
  if (!own.IsWhole()) return std::nullopt;
  return PrinterProtocol{static_cast<int16_t>(own.ProtocolCode())};
}

}  // namespace

std::optional<PrinterProtocol> QueryPrinterProtocol(const char16_t* printerName) {
  const platform::PrinterHandleGuard printer(printerName);
  if (!printer) {
    platform::SetLastError(platform::ERROR_BUSY);
    return std::nullopt;
  }
  if (const auto named = platform::ProtocolOfDirectPrinter(printerName))
    return PrinterProtocol{ProtocolCodeFromName(base::ToUtf8(*named))};
  size_t size = 0;
  const std::vector<uint64_t> settings = GetDefaultDevMode(printer.Get(), size);
  platform::SetLastError(platform::ERROR_SUCCESS);
  if (settings.empty()) return std::nullopt;
  return ReadDevModeProtocolCode(*reinterpret_cast<const DEVMODEW*>(settings.data()), size);
}

}  // namespace vlm
