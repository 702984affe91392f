// Avery printers: a numbered status on request, and RFID values after a label.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeAvery = 18;

class TAveryPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  std::string GetHookData(int argument, bool& more) override;

  bool GetStatusFromAvery(int32_t& status, PrinterStatusRecord& record);
  std::optional<std::string> ReadAveryStatusReply();
  // The RFID report. Returns nullopt until the printer has sent a whole field.
  std::optional<std::string> ReadRfidFromAvery();
};

}  // namespace vlm
