// The three methods of requesting the status of a Sato printer.
#include "base/one_of.h"
#include "monitors/language/brands/sato/sato_handler.h"

namespace vlm {
namespace {

constexpr size_t kShortestReply = 11;
constexpr uint32_t kLongestQuery = 5000;

bool HasEnqStatus(TwoWayProtocolCode code) {
  return base::IsOneOf(code, kCodeSatCt, kCodeSatEnh, kCodeSatCg4) || IsSatMbi(code);
}

bool HasShortFrame(std::string_view reply) {
  for (; reply.size() >= kShortestReply; reply.remove_prefix(1))
    if (reply[0] == kStx && reply[kShortestReply - 1] == kEtx) return true;
  return false;
}

void KeepFrame(std::string_view body, PrinterStatusRecord& record) {
  record.FrameSize =
      static_cast<uint32_t>(body.copy(reinterpret_cast<char*>(record.Frame), sizeof record.Frame));
}

// Returns the bytes from the first STX to the next ETX, or an empty text while the ETX has not
// arrived.
std::string_view FirstFrame(std::string_view reply) {
  reply = Slice(reply, reply.find(kStx));
  return reply.substr(0, reply.find(kEtx) + 1);
}

class SatoLog final : public StatusRequestLog {
 public:
  using StatusRequestLog::StatusRequestLog;

  void BeforeSend(uint32_t elapsed) override { FLog.LogValue("Send time In", elapsed); }
  void AfterSend(bool success, uint32_t elapsed) override {
    FLog.LogValue("Send time Out", elapsed);
    FLog.LogBool("Status query command send to printer", success);
  }
  void AfterPass(int pass, uint32_t elapsed) override {
    FLog.LogValue("Count", pass);
    FLog.LogValue("Timer", elapsed);
  }
  void AfterSecondRead(bool) override {}
  void NothingRead() override { FLog.LogText("Cannot read or send data to port"); }
};

}  // namespace

bool TSatoPrinterHandlerClass::GetStatusFromPrinter(int32_t& status, PrinterStatusRecord& record,
                                                    TwoWayProtocolCode code, int version) {
  const LogScope log(FLog, "GetStatusFromPrinter");
  if (!HasEnqStatus(code) && code != kCodeSatGt) return NoStatus(status);
  if (version < 2) return false;
  if (RefusesPort(status, record)) return true;
  return code == kCodeSatGt ? GetExtendedStatus(status, record)
                            : GetEnqStatus(status, record, code);
}

void TSatoPrinterHandlerClass::GetSmallStatusFromPrinter(PrinterStatusRecord& record,
                                                         TwoWayProtocolCode code,
                                                         HandlerActivity& activity, int event,
                                                         bool& more) {
  const LogScope log(FLog, "GetSmallStatusFromPrinter");
  FLog.LogValue("Bidir Type", code);
  FLog.LogValue("Hook Type", event);
  if (IsReportOrJobEnd(event)) return;
  int32_t status = record.Status = Ready;
  if (code == kCodeSatMb) {
    if (!FSkipsNextWait) record.Status = WaitUntilReady();
    if (event == JobHeader || event == LabelRecord) FSkipsNextWait = event == JobHeader;
    return;
  }
  if ((!HasEnqStatus(code) && code != kCodeSatGt) || (IsSatMbi(code) && !IsQueryDue())) return;

  more = GetStatusFromPrinter(status, record, code, 2);
  record.Status = status;
  FLog.LogValue("Status", status);
  if (!more) return FLog.LogText("Status Check Failed");
  if (status == PortNotSupported) return;
  const bool isSynchronous = IsPrintingSynchronous(FPort.PrinterName);
  if (isSynchronous) FLog.LogText("Sync Printing");
  const SatoState state = ClassifySatoStatus(
      code, static_cast<char>(status), static_cast<char>(record.StatusWords[1]), isSynchronous);
  FLog.LogBool("Repeat", state == SatoState::Busy);
  if (state == SatoState::Ready) {
    FQueryMark = FJob.BytesSent;
  } else if (state == SatoState::Error) {
    FLog.LogText("Set Spooler Error");
    activity = HandlerActivity::PrinterInError;
  } else {
    if (code == kCodeSatCg4) Pause(1000);
    Publish(record);
    Pause(750);
    more = false;
  }
}

// Returns whether the status must be requested again. Markers that follow each other closely share
// a request, unless that request has stopped the job.
bool TSatoPrinterHandlerClass::IsQueryDue() {
  constexpr uint64_t kClose = 100;
  if (FQueryMark && FJob.BytesSent >= *FQueryMark && FJob.BytesSent - *FQueryMark < kClose)
    return false;
  FQueryMark.reset();
  return true;
}

std::optional<std::string> TSatoPrinterHandlerClass::StatusRequest(std::string_view command,
                                                                   TwoWayProtocolCode code) {
  SatoLog log(FLog);
  std::optional<std::string> reply;
  if (!IsSatMbi(code)) {
    reply =
        Ask({.Command = command,
             .Passes = 7,
             .Pause = [](int pass, bool wasSilent) { return wasSilent ? 125 * (pass - 2) : 0; },
             .IsComplete = [](std::string_view bytes) { return bytes.size() >= kShortestReply; }},
            log);
  } else if (Pause(50)) {
    reply = Ask(
        {.Command = command, .Pause = [](int, bool) { return 100; }, .IsComplete = HasShortFrame},
        log);
    if (reply) Pause(200);
  }
  FLog.LogBool("Status", reply.has_value());
  if (reply) FLog.LogText("Read Status Successfull");
  return reply;
}

bool TSatoPrinterHandlerClass::GetEnqStatus(int32_t& status, PrinterStatusRecord& record,
                                            TwoWayProtocolCode code) {
  constexpr int kAttempts = 3;
  const uint32_t start = System().GetTickCount();
  status = Ready;
  for (int i = 0; i < kAttempts && Since(start) < kLongestQuery; ++i) {
    const auto reply = StatusRequest("\005", code);
    if (!reply) {
      FLog.LogText("Status Request Failed");
      return NoReply(status);
    }
    FLog.LogString("Status received - Status string", *reply);
    if (reply->size() < kShortestReply) {
      FLog.LogText("Status received - Invalid status");
      return NoStatus(status);
    }
    if (const auto body = FindSatoFrame(*reply, 25, 9)) {
      KeepFrame(*body, record);
      status = static_cast<signed char>((*body)[2]);
      break;
    }
  }
  record.StatusWords[0] = static_cast<int16_t>(status);
  return true;
}

bool TSatoPrinterHandlerClass::GetExtendedStatus(int32_t& status, PrinterStatusRecord& record) {
  const auto reply = StatusRequest("\002\001\005*****\003", kCodeSatGt);
  if (!reply) return NoReply(status);
  if (reply->size() < kShortestReply) return NoStatus(status);
  const std::string_view body = FindSatoFrame(*reply, 20).value_or("");
  KeepFrame(body, record);
  status = record.StatusWords[0] = NumberAt<int8_t>(body, 12);
  record.StatusWords[1] = NumberAt<int8_t>(body, 13);
  return true;
}

// Waits until the printer reports that it is ready. The first good answer is not sufficient.
int32_t TSatoPrinterHandlerClass::WaitUntilReady() {
  if (!IsPortSupported(kCodeSatMb)) return PortNotSupported;
  constexpr int kMostFailures = 10;
  bool hasAnswered = false;
  for (int failures = 0; failures < kMostFailures && Pause(0);) {
    const auto reply =
        Ask({.Command = "\002\033A\033EQ\033Z\003",
             .TimeLimit = 2500,
             .Pause = [](int pass, bool) { return pass == 1 ? 500 : 50; },
             .IsComplete = [](std::string_view bytes) { return !FirstFrame(bytes).empty(); }});
    const std::string_view frame = reply ? FirstFrame(*reply) : std::string_view();
    if (frame.empty()) {
      const bool isLoneByte = reply && reply->size() == 1 && reply->front() != kStx;
      if (isLoneByte && !hasAnswered) break;
      hasAnswered = isLoneByte;
      ++failures;
      continue;
    }
    Pause(1000);
    if (hasAnswered && NumberAt<char>(frame, 3) == 0) return Pause(500) ? Ready : NoAnswer;
    if (hasAnswered) failures = 0;  // the printer is busy, which may take long
    hasAnswered = true;
  }
  return NoAnswer;
}

}  // namespace vlm
