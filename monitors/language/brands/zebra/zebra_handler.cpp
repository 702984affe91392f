#include "monitors/language/brands/zebra/zebra_handler.h"

#include <bit>
#include "base/one_of.h"
#include "monitors/language/brands/rfid_report.h"
#include "monitors/language/brands/zebra/zebra_status.h"

namespace vlm {
namespace {

using base::IsOneOf;

// The marker in front of a firmware update, which continues to the end of the job. The printer does
// not answer during that time.
constexpr Pattern kFirmware{7, "! PROGRAM", 4, StartsAction | PassesOn, SkipFinalStatus, 0, false};

struct Language {
  std::string_view Command;
  size_t ReplySize;  // the minimum size
  int32_t (*Decode)(std::string_view reply, PrinterStatusRecord& record);
};

std::optional<Language> LanguageOf(TwoWayProtocolCode code) {
  if (IsOneOf(code, kCodeZpl, kCodeGenericZpl)) return Language{"~HS\r\n", 80, DecodeZplStatus};
  if (code == kCodeEpl) return Language{"^ee\r\n", 3, DecodeEplStatus};
  if (code == kCodeZplKiosk) return Language{"~HQES\r\n", 130, DecodeKioskStatus};
  if (code == kCodeCpcl) return Language{"\x1bh", 1, DecodeCpclStatus};
  return std::nullopt;
}

struct Verdict {
  bool IsError, Holds;
};

Verdict Judge(TwoWayProtocolCode code, int32_t status) {
  const auto within = [&](int32_t first, int32_t last) {
    return status >= first && status <= last;
  };
  if (code == kCodeEpl) return {within(1, 11) || within(81, 84), false};
  if (code == kCodeZplKiosk) return {within(2, 18), within(2, 19) || within(101, 104)};
  if (code == kCodeCpcl) return {IsOneOf(status, 2, 3, 6, 9), within(1, 9)};
  return {within(2, 8), within(1, 9)};
}

// Logs a line for each of the four condition bits that are set in the last character.
void LogCpclConditions(TLog& log, std::string_view text) {
  const uint8_t last = text.empty() ? 0 : text.back();
  for (int i = std::popcount(last & 0xFu); i > 0; --i) log.LogValue("character found: ", last);
}

class ZebraLog final : public StatusRequestLog {
 public:
  using StatusRequestLog::StatusRequestLog;

  void AfterRead(bool, std::string_view reply, size_t count) override {
    FLog.LogValue("Reading from port - number of characters: ", static_cast<int64_t>(count));
    FLog.LogValue("status", NumberAt<uint8_t>(reply, 0));
  }
};

}  // namespace

TParseHandlerZebraHook::TParseHandlerZebraHook()
    : THookParseHandler(
          {kJobHeader, kLabelRecord, kBrandReport, kJobEnd, kEscapedMarker, kFirmware}) {}

std::optional<size_t> TParseHandlerZebraHook::BlockLength(std::string_view data,
                                                          const Pattern& pattern) const {
  return pattern.Id == kFirmware.Id ? SIZE_MAX : THookParseHandler::BlockLength(data, pattern);
}

TZebraPrinterHandlerClass::TZebraPrinterHandlerClass(Port& port, TwoWayProtocolCode code)
    : BrandHandler(port, code) {
  FHookParser = std::make_unique<TParseHandlerZebraHook>();
}

bool TZebraPrinterHandlerClass::IsPortSupported(TwoWayProtocolCode code) const {
  if (PortKindFromName(FPort.Name) == PortKind::Usb) return code != kCodeGenericZpl;
  return IsComUsbOrLanPort() || FPort.Name.starts_with(u"Zat");
}

bool TZebraPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int) {
  const auto language = LanguageOf(code);
  if (!language) return NoStatus(status);
  if (RefusesPort(status, record, code)) return true;
  const auto reply = StatusRequest(code, language->Command, language->ReplySize);
  if (!reply) {
    if (code == kCodeCpcl) FLog.LogText("StatusRequest failed");
    return NoReply(status);
  }
  status = language->Decode(*reply, record);
  if (code == kCodeCpcl) LogCpclConditions(FLog, UpToZero(*reply));
  return status != NoAnswer || NoReply(status);
}

std::optional<std::string> TZebraPrinterHandlerClass::StatusRequest(TwoWayProtocolCode code,
                                                                    std::string_view command,
                                                                    size_t replySize) {
  const bool isFramed = IsOneOf(code, kCodeZpl, kCodeGenericZpl);
  const size_t capacity = code == kCodeEpl ? 150 : 4096;
  const auto isComplete = [&](std::string_view bytes) {
    return isFramed ? CountFrames(bytes) > 2 : bytes.size() >= replySize;
  };
  ZebraLog log(FLog);
  FLog.LogText("Clearing port");
  if (IsOneOf(code, kCodeEpl, kCodeZplKiosk))
    FLog.LogValue("Port cleared. Bytes read from port",
                  static_cast<int64_t>(DiscardInput(capacity)));
  const auto reply = Ask({.Command = command,
                          .SendsEachPass = code == kCodeEpl,
                          .Passes = 50,
                          .Capacity = capacity,
                          .IsComplete = isComplete},
                         log);
  return reply && isFramed && reply->size() < replySize ? std::nullopt : reply;
}

void TZebraPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode code,
                                                          HandlerActivity& activity, int event,
                                                          bool& more) {
  if (!LanguageOf(code) || event == ReportRequest ||
      (event == kJobEndEvent && code == kCodeZplKiosk))
    return;
  int32_t status = Ready;
  GetStatusFromPrinter(status, record, code, 2);
  const Verdict verdict = Judge(code, status);
  if (verdict.IsError) activity = HandlerActivity::PrinterInError;
  record.Status = status;
  Gate(!verdict.Holds, more);
}

std::string TZebraPrinterHandlerClass::GetHookData(int argument, bool&) {
  const bool hasReplies =
      IsPortSupported(EffectiveCode()) || PortKindFromName(FPort.Name) == PortKind::Parallel;
  if (argument != ReportRequest || !hasReplies) return {};
  const auto reply = Ask(RfidQuery(FJob.LastLabels, RfidDialect::Zebra));
  return reply ? RfidReport(*reply, FJob.LastLabels, RfidDialect::Zebra) : "";
}

}  // namespace vlm
