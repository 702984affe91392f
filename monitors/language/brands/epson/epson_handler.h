// Epson colour label printers. A single batch of queries requests their errors, state, warnings and
// levels.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeEpson = 32;

class TEpsonPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return IsComUsbOrLanPort(); }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  void BeginJob() override { FLastQuery.reset(); }

  bool GetStatusFromEpson(int32_t& status, PrinterStatusRecord& record);

  bool FIsCalm = false;  // the last status let the job continue; the next request is a minute later
  std::optional<uint32_t> FLastQuery;
};

}  // namespace vlm
