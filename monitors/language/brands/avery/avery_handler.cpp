#include "monitors/language/brands/avery/avery_handler.h"

#include "base/one_of.h"
#include "monitors/language/brands/rfid_report.h"

namespace vlm {
namespace {

// Finds the status in a reply: "S", four digits, "A", two characters that end with the flag "not
// acknowledged", another character, and "M".
std::string_view FindStatus(std::string_view reply) {
  constexpr size_t kSize = 10;
  for (; reply.size() >= kSize; reply.remove_prefix(1))
    if (reply[0] == 'S' && reply[5] == 'A' && reply[9] == 'M') return reply.substr(0, kSize);
  return {};
}

bool StopsJob(int32_t status) {
  return status == NoAnswer ||
         (status >= 5000 && status <= 5025 && !base::IsOneOf(status, 5007, 5011, 5019));
}

}  // namespace

bool TAveryPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                     TwoWayProtocolCode code, int) {
  return code == kCodeAvery ? GetStatusFromAvery(status, record) : NoStatus(status);
}

void TAveryPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                          TwoWayProtocolCode code,
                                                          HandlerActivity& activity, int event,
                                                          bool&) {
  if (IsReportOrJobEnd(event) || code != kCodeAvery) return;
  int32_t status = Ready;
  GetStatusFromAvery(status, record);
  if (StopsJob(status)) activity = HandlerActivity::PrinterInError;
  record.Status = status;
}

std::string TAveryPrinterHandlerClass::GetHookData(int argument, bool& more) {
  if (argument != ReportRequest) return {};
  const auto report = ReadRfidFromAvery();
  more = report.has_value();
  return report.value_or("");
}

std::optional<std::string> TAveryPrinterHandlerClass::ReadRfidFromAvery() {
  if (!IsPortSupported(kCodeAvery)) return "";
  const auto reply = Ask(RfidQuery(FJob.LastLabels, RfidDialect::Avery));
  if (!reply || !HasRfidField(*reply)) return std::nullopt;
  const std::string report = RfidReport(*reply, FJob.LastLabels, RfidDialect::Avery);
  LogRfidReport(FLog, *reply, report);
  return report;
}

bool TAveryPrinterHandlerClass::GetStatusFromAvery(int32_t& status, PrinterStatusRecord& record) {
  if (RefusesPort(status, record)) return true;
  const auto reply = ReadAveryStatusReply();
  if (!reply) return NoReply(status);
  if (Contains(*reply, {"", 1})) {
    FLog.LogValue("Status string not correct: ", NoAnswer);
    return NoStatus(status);
  }
  if ((*reply)[7] == '1') {
    status = LeadingNumber(reply->substr(1, 4));
  } else if ((*reply)[7] == '0') {
    status = Ready;
    FLog.LogValue("Status already acknowledged: ", status);
  }
  FLog.LogValue("Status: ", status);
  record.StatusWords[0] = static_cast<int16_t>(status);
  return true;
}

// Reads the status. The command is repeated when other output has filled the buffer.
std::optional<std::string> TAveryPrinterHandlerClass::ReadAveryStatusReply() {
  constexpr int kCommands = 5;
  constexpr uint32_t kLongest = 5000, kPause = 13;
  const uint32_t start = System().GetTickCount();
  for (uint32_t i = 0, passed = 0; i < kCommands && passed < kLongest; ++i, passed = Since(start)) {
    const auto reply =
        Ask({.Command = "#!A1\r\n#!X0#G\r\n",
             .TimeLimit = kLongest - passed,
             .Capacity = 256,
             .Pause = PauseBetweenReads(kPause),
             .IsComplete = [](std::string_view text) { return !FindStatus(text).empty(); }});
    if (!reply || !Pause(2 * kPause)) break;
    if (const std::string_view status = FindStatus(*reply); !status.empty()) {
      FLog.LogString("Status received:", *reply);
      return std::string(status);
    }
  }
  return std::nullopt;
}

}  // namespace vlm
