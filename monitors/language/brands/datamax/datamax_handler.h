// Datamax printers: their status is a row of "Y" and "N", which they also send during a job.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeDmx = 14, kCodeDmx2 = 19;

class TDatamaxPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool PollsStatusDuringJob() const override { return true; }
  void ParseStatusReply(std::string_view reply, PrinterStatusRecord& record) override;

  bool GetStatusFromDatamax(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code);
  std::optional<std::string> ReadDatamaxReply(std::string_view command);
};

}  // namespace vlm
