// Macsa laser coders. They receive a label as a file in acknowledged blocks, after which it can be
// selected and printed. Alternatively, the job contains complete messages, and the coder answers
// each of them.
#pragma once

#include "monitors/language/brands/brand_handler.h"
#include "monitors/language/brands/reply_transaction.h"

namespace vlm {

inline constexpr TwoWayProtocolCode kCodeMacsa = 35;

class TParseHandlerMacsa final : public THookParseHandler {
 public:
  TParseHandlerMacsa();
};

class TMacsaPrinterHandlerClass final : public BrandHandler {
 public:
  TMacsaPrinterHandlerClass(Port& port, TwoWayProtocolCode code);

  bool SendToPrinter(std::string_view data, size_t& written, int idleRetries,
                     uint32_t idleSleep) override;

 private:
  bool UsesBrandParser() const override { return true; }
  bool RetryFailedWrite() const override { return false; }
  bool GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record, TwoWayProtocolCode code,
                            int version) override;
  void GetSmallStatusFromPrinter(PrinterStatusRecord& record, TwoWayProtocolCode code,
                                 HandlerActivity& activity, int event, bool& more) override;
  std::optional<HookResult> OnCallFunction(const HookAction& action) override;
  bool FinishData() override { return DeliverLabel(); }
  void EndJob() override { FLabel.reset(); }

  bool DeliverLabel();
  bool AskStatus(PrinterStatusRecord& record);
  bool SendFile(std::string_view file);
  bool SelectAndPrint();
  bool PassMessages(std::string_view data);
  bool EnsureFileIsSelected(std::string_view query);
  // Sends the request, and waits for the answer if the transaction expects one.
  bool Transact(std::string_view request);
  // Sends the request and returns its answer: `size` bytes that begin with `head` and end with ETX.
  std::optional<std::string> Exchange(std::string_view request, std::string_view head, size_t size);
  bool ExchangeForEcho(char command, std::string_view body);
  // Sends the request and returns the result word of its answer.
  std::optional<uint16_t> ExchangeForResult(std::string_view request, char command);
  void KeepStatus(int32_t status);

  ReplyTransaction FTransaction{System(), FLog};
  std::optional<std::string> FLabel;  // the data from the label record to the next marker
  PrinterStatusRecord FKeptStatus;
};

}  // namespace vlm
