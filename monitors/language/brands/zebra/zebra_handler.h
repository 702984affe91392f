// Zebra printers in their four languages: status on request, RFID values after a label.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeZpl = 13, kCodeEpl = 15, kCodeZplKiosk = 22,
                                    kCodeCpcl = 25, kCodeGenericZpl = 48;

class TParseHandlerZebraHook final : public THookParseHandler {
 public:
  TParseHandlerZebraHook();
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;
};

class TZebraPrinterHandlerClass final : public BrandHandler {
 public:
  TZebraPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool IsPortSupported(TwoWayProtocolCode code) const override;
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  std::string GetHookData(int argument, bool& more) override;

  // `replySize` is the least size of a complete reply.
  std::optional<std::string> StatusRequest(TwoWayProtocolCode code, std::string_view command,
                                           size_t replySize);
};

}  // namespace vlm
