#include "monitors/language/brands/coders/hitachi_handler.h"

#include "monitors/language/brands/coders/coder_parsers.h"

namespace vlm {

THitachiPrinterHandlerClass::THitachiPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerHitachi>();
}

void THitachiPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord&,
                                                            TwoWayProtocolCode code,
                                                            HandlerActivity& activity, int, bool&) {
  if (!IsPortSupported(code) || WaitForHitachiAck()) return;
  activity = HandlerActivity::PrinterInError;
  if (IsConnectionLost() && IsWaitingAtMarker()) BreakJobForLostConnection();
}

bool THitachiPrinterHandlerClass::WaitForHitachiAck() {
  const auto pause = [](int pass, bool) { return pass == 1 ? 0 : 10 + 30 * (pass - 2); };
  const auto reply = Ask({.Passes = 20, .Capacity = 256, .Pause = pause});
  return reply && reply->ends_with(kAck);
}

}  // namespace vlm
