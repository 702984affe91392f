// ReaJet printers. At the end marker of a job, they report its result.
#pragma once

#include "monitors/language/brands/brand_handler.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeReaJet = 37;

class TParseHandlerReaJetHook final : public THookParseHandler {
 public:
  TParseHandlerReaJetHook();
};

class TReaJetPrinterHandlerClass final : public BrandHandler {
 public:
  TReaJetPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return true; }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  std::optional<HookResult> OnCallFunction(const HookAction& action) override;
  void BeginJob() override;

  std::string ReadStatusBlock();

  std::string FBlock;  // received part of the status block
};

}  // namespace vlm
