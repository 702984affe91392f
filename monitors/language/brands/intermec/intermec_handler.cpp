#include "monitors/language/brands/intermec/intermec_handler.h"

#include <bit>
#include "base/one_of.h"
#include "monitors/language/brands/rfid_report.h"
#include "monitors/language/brands/status_list.h"

namespace vlm {
namespace {

using base::IsOneOf;

constexpr uint32_t ERROR_REDIR_PAUSED = 72;
constexpr int32_t kIplDoubleFault = 0xFFFF;  // the bytes 31 and 25 together

bool StopsJob(TwoWayProtocolCode code, int32_t status) {
  if (status == NoAnswer) return true;
  if (code == kCodeIpl)
    return IsOneOf(status, 8, 14, 15, 19, 25, 29, 30, 31, 7961, kIplDoubleFault);
  if (code == kCodeDp) return IsOneOf(status, 1, 8, 16, 128);
  return (status >= 1 && status <= 9) ||
         IsOneOf(status, 11, 16, 50, 51, 61, 62, 71, 72, 73, 81, 89);
}

}  // namespace

bool TIntermecPrinterHandlerClass::GetStatusFromPrinter(int32_t& status,
                                                        PrinterStatusRecord& record,
                                                        TwoWayProtocolCode code, int) {
  if (!IsOneOf(code, kCodeESim, kCodeDp, kCodeDpOld, kCodeIpl)) return NoStatus(status);
  if (RefusesPort(status, record)) return true;
  if (code == kCodeIpl) return GetStatusFromIntermecIPL(status, record);
  return code == kCodeESim ? GetStatusFromIntermecESim(status, record)
                           : GetStatusFromIntermecDP(status, record);
}

void TIntermecPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                             TwoWayProtocolCode code,
                                                             HandlerActivity& activity, int event,
                                                             bool& more) {
  if (event == kJobEndEvent || !IsOneOf(code, kCodeESim, kCodeDp, kCodeIpl)) return;
  if (event == ReportRequest) {
    if (code != kCodeDp || FStatusGating == 0) return;
    Pause(250);  // the label is being printed
  }
  int32_t status = Ready;
  PrinterStatusRecord unused;
  GetStatusFromPrinter(status, code == kCodeESim ? unused : record, code, 2);
  const bool stops = StopsJob(code, status);
  if (stops) activity = HandlerActivity::PrinterInError;
  record.Status = status;
  Gate(code != kCodeDp || !(stops || IsOneOf(status, 2, 4, 32)), more);
}

std::string TIntermecPrinterHandlerClass::GetHookData(int argument, bool&) {
  return argument == ReportRequest ? ReadRfidFromIntermec() : "";
}

std::string TIntermecPrinterHandlerClass::ReadRfidFromIntermec() {
  if (!IsComUsbOrLanPort()) return {};
  const auto reply = Ask(RfidQuery(FJob.LastLabels, RfidDialect::Intermec));
  return reply ? RfidReport(*reply, FJob.LastLabels, RfidDialect::Intermec) : "";
}

std::optional<std::string> TIntermecPrinterHandlerClass::AskStatus(std::string_view command,
                                                                   std::string_view key) {
  const auto reply = Ask({.Command = command,
                          .SendsEachPass = true,
                          .Collects = false,
                          .Passes = 5,
                          .Pause = [](int pass, bool) { return 200 + 500 * std::max(pass - 3, 0); },
                          .IsComplete =
                              [key](std::string_view text) {
                                return !UpToZero(text).empty() && Contains(UpToZero(text), key);
                              }});
  if (!reply) return std::nullopt;
  return std::string(UpToZero(*reply));
}

bool TIntermecPrinterHandlerClass::GetStatusFromIntermecDP(int32_t& status,
                                                           PrinterStatusRecord& record) {
  constexpr std::string_view kKey = "prstat:";
  const auto reply = AskStatus("INPUT ON\nSYSVAR(48)=1\n^s\n", kKey);
  if (!reply) return NoReply(status);
  if (!Contains(*reply, kKey)) return NoStatus(status);
  if (TextAfter(*reply, "pause:").starts_with('1')) platform::SetLastError(ERROR_REDIR_PAUSED);
  record.StatusWords[0] = NoAnswer;
  status = LeadingNumber(TextAfter(*reply, kKey));
  StatusList list(record);
  for (auto bits = static_cast<uint32_t>(status); bits != 0; bits &= bits - 1)
    list.Add(1 << std::countr_zero(bits));
  for (const int32_t urgent : {128, 16, 8, 1, 4, 2, 32}) {
    if (!list.Has(urgent)) continue;
    status = urgent;
    break;
  }
  return true;
}

bool TIntermecPrinterHandlerClass::GetStatusFromIntermecESim(int32_t& status,
                                                             PrinterStatusRecord& record) {
  auto reply = AskStatus("UN\r\n^ee\r\n");
  if (!reply) return NoReply(status);
  std::erase(*reply, kAck);
  status = LeadingNumber(*reply);
  if (!Contains(*reply, ",") || (reply->starts_with("00") && status == 0)) return true;
  std::string_view rest = *reply;
  for (size_t i = 0; i < kStatusWords; ++i, rest = TextAfter(rest, ","))
    record.StatusWords[i] = static_cast<int16_t>(LeadingNumber(rest));
  return true;
}

bool TIntermecPrinterHandlerClass::GetStatusFromIntermecIPL(int32_t& status,
                                                            PrinterStatusRecord& record) {
  constexpr char kDle = 0x10;
  auto reply = AskStatus("\v\r\n");
  if (!reply) return NoReply(status);
  std::erase(*reply, ' ');
  const bool hasDle = std::erase(*reply, kDle) > 0;
  StatusList list(record);
  for (const char byte : *reply) list.AddOnce(static_cast<uint8_t>(byte));
  status = record.StatusWords[list.Size() >= 2 && record.StatusWords[0] == 18 ? 1 : 0];
  for (size_t i = 1; i < list.Size(); ++i)
    if (record.StatusWords[i - 1] == 31 && record.StatusWords[i] == 25) status = kIplDoubleFault;
  if (!hasDle) status = status == 18 ? 17 : status == 20 ? 18 : status;
  if (status == 25 && FLastIplStatus == kIplDoubleFault) status = kIplDoubleFault;
  FLastIplStatus = status;
  return true;
}

}  // namespace vlm
