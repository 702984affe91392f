#include "monitors/language/brands/domino/domino_handler.h"

namespace vlm {
namespace {

constexpr std::string_view kAskStatus = "\x0e", kAskCounter = "\x15", kClearCounter("\x11\0\0", 3);
constexpr size_t kLongestReply = 1024;
constexpr int kMostPasses = 25;  // for a coder that answers, but never with a useful reply
constexpr uint32_t kPause = 20;
constexpr int32_t kInkEmpty = 2;

std::optional<int32_t> InkStatus(std::string_view reply) {
  constexpr size_t kShortest = 16;
  const std::string_view rest = TextAfter(reply, "Ink status :");
  const size_t at = rest.find_first_of("0123456789");
  if (reply.size() < kShortest || at == rest.npos || at + 1 == rest.size()) return std::nullopt;
  return rest.substr(at).starts_with("100") ? kInkEmpty : rest[at] - '0';
}

}  // namespace

TDominoPrinterHandlerClass::TDominoPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FBrandParser = std::make_unique<TParseHandlerDomino>();
}

bool TDominoPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                      TwoWayProtocolCode code, int) {
  FLog.LogHex("m_dwBiDirType", FProtocolCode);
  FLog.LogHex("dwBiDirType", code);
  return code == kCodeDomino ? GetStatusFromDomino(status, record) : NoStatus(status);
}

void TDominoPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                           TwoWayProtocolCode code,
                                                           HandlerActivity& activity, int event,
                                                           bool& more) {
  if (code != kCodeDomino || (event != LabelRecord && event != ReportRequest)) return;
  // A port without replies cannot report the counter.
  if (IsPortSupported(code) && event == ReportRequest) {
    GetQuantityFromDomino();
    more = FPrinted >= FJob.LastLabels.Labels;
  } else if (IsPortSupported(code)) {
    ClearCounterOnDomino();
  }
  int32_t status = Ready;
  GetStatusFromDomino(status, record);
  if (event == LabelRecord && status == kInkEmpty) activity = HandlerActivity::PrinterInError;
  record.Status = status;
}

bool TDominoPrinterHandlerClass::GetStatusFromDomino(int32_t& status, PrinterStatusRecord& record) {
  const LogScope log(FLog, "GetStatusFromDomino");
  constexpr uint32_t kLongest = 5000;
  const uint32_t start = System().GetTickCount();
  if (RefusesPort(status, record)) return true;
  if (!SendPersistently(kAskStatus)) return platform::Fail(platform::ERROR_READ_FAULT);
  do {
    const auto reply = Read(kLongestReply);
    if (!reply) return false;
    if (const auto ink = InkStatus(*reply)) {
      record.Status = status = *ink;
      break;
    }
  } while (Since(start) < kLongest && Pause(kPause));
  return true;
}

void TDominoPrinterHandlerClass::GetQuantityFromDomino() {
  const LogScope log(FLog, "GetQuantityFromDomino");
  for (int pass = 0; pass < kMostPasses; ++pass) {
    DiscardInput(kLongestReply);
    if (!SendPersistently(kAskCounter)) return;
    const auto reply = Read(kLongestReply);
    if (!reply || TakeCounter(*reply) || !Pause(kPause)) return;
  }
}

void TDominoPrinterHandlerClass::ClearCounterOnDomino() {
  const LogScope log(FLog, "ClearCounterOnDomino");
  for (int pass = 0; pass < kMostPasses; ++pass) {
    if (!SendPersistently(pass == 0 ? kClearCounter : kAskCounter) ||
        !SendPersistently(kAskCounter))
      break;
    const auto reply = Read(32);
    if (!reply || (TakeCounter(*reply) && FPrinted == 0) || !Pause(kPause)) break;
  }
  FPrinted = 0;  // the previous label's count must not be used for this one
}

std::optional<std::string> TDominoPrinterHandlerClass::Read(size_t capacity) {
  return Ask({.Passes = 5,
              .Capacity = capacity,
              .Pause = PauseBetweenReads(200),
              .IsComplete = [](std::string_view) { return true; }});
}

bool TDominoPrinterHandlerClass::TakeCounter(std::string_view reply) {
  if (reply.size() < sizeof FPrinted) return false;
  FPrinted = NumberAt<uint16_t>(reply, reply.size() - sizeof FPrinted);
  return true;
}

}  // namespace vlm
