// Reiner printers: a call in text form is answered with a binary status.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeReiner = 36;

class TReinerPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override {
    return IsComUsbOrLanPort() || FPort.Name.starts_with(u"REINER");
  }
  uint32_t StatusCacheTime() const override { return 10000; }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;

  // Sends the call and decodes the answer. If there is no answer, `isReady` does not change.
  bool AskStatus(std::string_view call, int32_t& status, PrinterStatusRecord& record,
                 bool& isReady);
};

}  // namespace vlm
