// Pago printers: after a command for it, they send a line whenever their status changes.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodePago = 28;

class TPagoPrinterHandlerClass final : public BrandHandler {
 public:
  using BrandHandler::BrandHandler;

 private:
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  bool PollsStatusDuringJob() const override { return true; }
  bool ReadsStatusInline() const override { return true; }
  void ParseStatusReply(std::string_view reply, PrinterStatusRecord& record) override;

  std::optional<std::string> ReadStatusLine();
  // Appends the bytes to the unprocessed ones, and returns the latest complete line.
  std::optional<std::string> TakeLine(std::string_view bytes);
  void DecodeLine(const std::optional<std::string>& line,
                  int32_t (*decode)(char letter, int32_t number));

  int32_t FLastStatus = NoAnswer;
  std::optional<uint32_t> FSwitchedOn;  // time at which the status lines were switched on
  std::string FUnread;                  // the beginning of an incomplete line
};

}  // namespace vlm
