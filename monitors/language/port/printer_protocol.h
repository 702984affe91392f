// Which protocol a printer speaks, as its default settings say.
#pragma once

#include <cstdint>
#include <optional>

#include "monitors/language/port/protocol_codes.h"

namespace vlm {

struct PrinterProtocol {
  TwoWayProtocolCode Code = 0;
  int32_t Mode = 0;  // 1: the printer is asked for its status only until it has once answered
};

// The protocol in the printer's default settings. Nothing when the printer cannot be opened, which
// sets ERROR_BUSY, or when its settings are not this driver's, which sets no error.
std::optional<PrinterProtocol> QueryPrinterProtocol(const char16_t* printerName);

}  // namespace vlm
