// Kortho coders: a job is a batch, and waits after each label until the coder reports it printed.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeKortho = 27;

class TKorthoPrinterHandlerClass final : public BrandHandler {
 public:
  TKorthoPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool IsPortSupported(TwoWayProtocolCode code) const override {
    return IsPortForCode(FPort.Name, code);
  }
  bool CanQueryStatus() const override { return false; }
  bool PrinterSpecificCommand(int type, int argument) override;
  void BeginJob() override { FUnread.clear(); }

  bool WaitForReply(std::string_view text);

  std::string FUnread;  // a reply may arrive in two parts, or together with the previous one
};

}  // namespace vlm
