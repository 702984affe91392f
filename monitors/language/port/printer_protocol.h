// Reads the protocol of a printer from its default settings.
#pragma once

#include <cstdint>
#include <optional>

#include "monitors/language/port/protocol_codes.h"

namespace vlm {

struct PrinterProtocol {
  TwoWayProtocolCode Code = 0;
  int32_t Mode = 0;  // 1: the printer's status is only requested until it has answered once
};

// The protocol in the printer's default settings. Returns nullopt when the printer cannot be
// opened, which sets ERROR_BUSY, or when its settings are not this driver's, which sets no error.
std::optional<PrinterProtocol> QueryPrinterProtocol(const char16_t* printerName);

}  // namespace vlm
