#include "monitors/language/brands/coders/kortho_handler.h"

#include "monitors/language/brands/coders/coder_parsers.h"

namespace vlm {

TKorthoPrinterHandlerClass::TKorthoPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerKortho>();
}

bool TKorthoPrinterHandlerClass::PrinterSpecificCommand(int type, int) {
  if (type == PrintComplete) return WaitForReply("^.2.40000016PRINT_COMPLETE");
  if (type != BatchStart && type != BatchComplete) return false;
  SendCommand(type == BatchStart ? "^R..S0000011BATCH_START" : "^R..S0000014BATCH_COMPLETE");
  return WaitForReply("^.2.40000002OK");
}

bool TKorthoPrinterHandlerClass::WaitForReply(std::string_view text) {
  const auto hasCome = [&](std::string_view reply) {
    return Contains(FUnread + std::string(reply), text);
  };
  if (!hasCome({}))
    FUnread += Ask({.Pause = PauseBetweenReads(10), .IsComplete = hasCome}).value_or("");
  if (hasCome({})) {
    FUnread = std::string(TextAfter(FUnread, text));
    return true;
  }
  if (FUnread.size() > text.size()) FUnread.erase(0, FUnread.size() - text.size());
  if (IsConnectionLost()) BreakJobForLostConnection();
  return false;
}

}  // namespace vlm
