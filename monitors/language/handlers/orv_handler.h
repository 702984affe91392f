// The maker's printers: they answer ESC "s" with their status.
#pragma once

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

class TOrvPrinterHandlerClass final : public TPortHandlerClass {
 public:
  TOrvPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool IsPortSupported(TwoWayProtocolCode code) const override {
    return IsPortForCode(FPort.Name, code);
  }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool PrinterSpecificCommand(int type, int argument) override;

  bool QueryOrvStatus(int32_t& status, PrinterStatusRecord& record);
  std::optional<std::string> ExchangeOrvStatus();
};

}  // namespace vlm
