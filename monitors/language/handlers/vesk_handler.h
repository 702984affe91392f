// Printers with an unknown protocol. Their jobs are sent unchanged, and their status is never
// requested.
#pragma once

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

class TVeskPrinterHandlerClass final : public TPortHandlerClass {
 public:
  using TPortHandlerClass::TPortHandlerClass;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsKnownPortName(FPort.Name); }
  bool GetStatusFromPrinter(int32_t&, PrinterStatusRecord&, TwoWayProtocolCode, int) override {
    return true;
  }
  void GetSmallStatusFromPrinter(PrinterStatusRecord&, TwoWayProtocolCode, HandlerActivity&, int,
                                 bool&) override {}
};

}  // namespace vlm
