// Videojet coders. They answer six kinds of messages in a job, and can refuse them.
#pragma once

#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/reply_transaction.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeVideojet = 39;

class TParseHandlerVideojet final : public THookParseHandler {
 public:
  TParseHandlerVideojet();
  std::optional<size_t> BlockLength(std::string_view data, const Pattern& pattern) const override;
};

class TVideojetPrinterHandlerClass final : public BrandHandler {
 public:
  TVideojetPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

 private:
  bool IsPortSupported(TwoWayProtocolCode) const override { return true; }
  bool UsesBrandParser() const override { return true; }
  bool RetryFailedWrite() const override { return false; }
  std::optional<HookResult> OnCallFunction(const HookAction& action) override;
  void BeginJob() override;

  HookResult TakeAnswer(int messageId);

  ReplyTransaction FTransaction{System(), FLog};
  uint32_t FWaitStart = 0;
};

}  // namespace vlm
