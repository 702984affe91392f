#include "monitors/language/brands/videojet/videojet_handler.h"

#include <algorithm>
#include "base/one_of.h"
#include "base/text.h"

namespace vlm {
namespace {

constexpr int kAwaitAnswer = 1000;
constexpr int kM5 = 300, kM6 = 301, kU6 = 303, kU2 = 305;

constexpr Pattern Message(int id, std::string_view bytes) {
  return {id, bytes, 2, EndsWithAction | PassesOn, kAwaitAnswer, id, true};
}

}  // namespace

TParseHandlerVideojet::TParseHandlerVideojet()
    : THookParseHandler({WithoutAction(kJobHeader), WithoutAction(kLabelRecord),
                         WithoutAction(kBrandReport), kJobEnd, Message(kM5, "\001\034\034M5\021"),
                         Message(kM6, "\001\034\034M6\021"), Message(302, "\001\034\034M1\021"),
                         Message(kU6, "\001\034\034U6\021"), Message(304, "\001\034\034U3\021"),
                         Message(kU2, "\001\034\034U2\021")}) {}

std::optional<size_t> TParseHandlerVideojet::BlockLength(std::string_view data,
                                                         const Pattern& pattern) const {
  if (pattern.Id < kM5 || pattern.Id == kU2) return THookParseHandler::BlockLength(data, pattern);
  if (data.size() < 8) return std::nullopt;
  return std::max(100 * NumberAt<uint8_t>(data, 6) + NumberAt<uint8_t>(data, 7) - 2816, 0);
}

TVideojetPrinterHandlerClass::TVideojetPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerVideojet>();
}

void TVideojetPrinterHandlerClass::BeginJob() {
  FTransaction.Reset();
  SetCachedStatus(NewStatusRecord());
}

std::optional<HookResult> TVideojetPrinterHandlerClass::OnCallFunction(const HookAction& action) {
  // How long failed reads are repeated. For a coder that is merely silent, the transaction's longer
  // timeout applies.
  constexpr uint32_t kPatience = 5000;
  if (!action.IsRepeated) FWaitStart = System().GetTickCount();
  if (!FTransaction.IsReceiving())
    FTransaction.SetExpectedFrame("\001\034\034Z", "\034\034\002\003", 10);
  const ReplyTransaction::Result result = FTransaction.StepReceiveOnly();
  if (result == ReplyTransaction::Result::Complete) return TakeAnswer(action.Argument);
  if (result != ReplyTransaction::Result::Working && Since(FWaitStart) > kPatience) RestartJob();
  return HookResult::NotYet;
}

HookResult TVideojetPrinterHandlerClass::TakeAnswer(int messageId) {
  if (FTransaction.GetFrame()[4] == '1') return HookResult::Done;
  ShowStatus(messageId);
  if (!base::IsOneOf(messageId, kM5, kM6, kU6)) return HookResult::Done;
  BreakJob(u"Error:  (" + base::ToUtf16(KeptBlock().substr(3, 2)) + u")");
  platform::SetLastError(platform::ERROR_WRITE_FAULT);
  return HookResult::Failed;
}

}  // namespace vlm
