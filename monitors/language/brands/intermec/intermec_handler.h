// Intermec printers in their three command languages: status on request, RFID values after a label.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeESim = 3, kCodeDp = 4, kCodeDpOld = 5, kCodeIpl = 6;

class TIntermecPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsComUsbOrLanPort(); }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  std::string GetHookData(int argument, bool& more) override;

  bool GetStatusFromIntermecDP(int32_t& status, PrinterStatusRecord& record);
  bool GetStatusFromIntermecESim(int32_t& status, PrinterStatusRecord& record);
  bool GetStatusFromIntermecIPL(int32_t& status, PrinterStatusRecord& record);
  std::string ReadRfidFromIntermec();
  // Repeats the query, up to five times, until the reply contains `key`. Returns the last reply's
  // text.
  std::optional<std::string> AskStatus(std::string_view command, std::string_view key = {});

  int32_t FLastIplStatus = 0;
};

}  // namespace vlm
