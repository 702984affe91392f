// Hitachi coders: each marked block of a job must be acknowledged.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeHitachi = 31;

class THitachiPrinterHandlerClass final : public BrandHandler {
 public:
  THitachiPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool UsesBrandParser() const override { return true; }

  bool WaitForHitachiAck();
};

}  // namespace vlm
