#include "monitors/language/brands/reajet/reajet_handler.h"

#include <utility>
#include "base/text.h"
#include "monitors/language/brands/exception.h"
#include "monitors/language/brands/reajet/error_texts.h"

namespace vlm {
namespace {

constexpr int kReadOutcome = 1006;
constexpr size_t kBlockSize = 20;
constexpr int32_t kWaitingForUser = 1, kError = 2;

}  // namespace

TParseHandlerReaJetHook::TParseHandlerReaJetHook()
    : THookParseHandler(
          {WithoutAction(kJobHeader), WithoutAction(kLabelRecord), WithoutAction(kBrandReport),
           WithAction(kJobEnd, StartsAction | Removed, kReadOutcome), kEscapedMarker}) {}

TReaJetPrinterHandlerClass::TReaJetPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerReaJetHook>();
}

bool TReaJetPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord&,
                                                      TwoWayProtocolCode, int) {
  status = PortNotSupported;
  return true;
}

void TReaJetPrinterHandlerClass::BeginJob() {
  FJob.Release = true;
  FBlock.clear();
}

std::optional<HookResult> TReaJetPrinterHandlerClass::OnCallFunction(const HookAction& action) {
  if (action.Type != kReadOutcome) RaiseError("Unknown function: " + std::to_string(action.Type));
  const std::string block = ReadStatusBlock();
  const auto state = NumberAt<int32_t>(block, 16);
  const auto text = [&](const char* prefix) {
    return base::ToUtf16(
        ReaJetErrorText(NumberAt<int32_t>(block, 8), NumberAt<int32_t>(block, 12), prefix));
  };
  ShowStatus(state);
  if (state == kWaitingForUser) {
    SendCommand("##Retry##");
    SetJobStatusText(text("Waiting for user: "));
  } else if (state == kError) {
    BreakJob(text("Error: "));
  } else {
    return HookResult::Done;
  }
  return HookResult::Failed;
}

std::string TReaJetPrinterHandlerClass::ReadStatusBlock() {
  const size_t missing = kBlockSize - FBlock.size();
  FBlock += Ask({.Capacity = missing,
                 .Pause = PauseBetweenReads(10),
                 .IsComplete = [&](std::string_view bytes) { return bytes.size() == missing; }})
                .value_or("");
  if (FBlock.size() == kBlockSize) return std::exchange(FBlock, {});
  if (IsConnectionLost()) BreakJobForLostConnection();
  RaiseError("STATUS NOT AVAILABLE");
}

}  // namespace vlm
