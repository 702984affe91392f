// Our own printers, which answer ESC "s" with their status.
#pragma once

#include "monitors/language/handlers/port_handler.h"

namespace vlm {

class TOrvPrinterHandlerClass final : public TPortHandlerClass {
 public:
  TOrvPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  void BeginJob() override;
  std::optional<HookResult> OnCallFunction(const HookAction& action) override;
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

  void TellWhyJobWaits(std::u16string_view reason);

  bool FHasLateReplies = false;  // there may still be answers to requests that were cancelled
  bool FIsInPicture = false;
  std::u16string FWaitReason;  // the job's status text
};

}  // namespace vlm
