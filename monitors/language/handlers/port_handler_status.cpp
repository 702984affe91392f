// Requests and stores the printer's status.
#include <array>

#include "base/fixed_text.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "monitors/language/handlers/port_handler.h"
#include "monitors/language/port/printer_protocol.h"
#include "monitors/language/status/shared_memory.h"
#include "platform/job_outcome.h"

namespace vlm {
namespace {

constexpr int32_t kAskUntilAnswered = 1;  // one of the values of PrinterProtocol::Mode

}  // namespace

PrinterStatusRecord TPortHandlerClass::CachedStatus() const {
  const std::lock_guard guard(FStatusLock);
  return FStatus;
}

void TPortHandlerClass::SetCachedStatus(const PrinterStatusRecord& record) {
  const std::lock_guard guard(FStatusLock);
  FStatus = record;
}

PrinterStatusRecord TPortHandlerClass::NewStatusRecord() const {
  PrinterStatusRecord record;
  base::SetText(record.DocumentName, FDocumentName);
  base::SetText(record.PrinterName, base::EncodeBytes(FPort.PrinterName));
  base::SetText(record.WidePrinterName, FPort.PrinterName);
  record.Labels = FJob.LabelRecords;
  return record;
}

void TPortHandlerClass::Publish(const PrinterStatusRecord& record) const {
  TSharedMemory().Publish(record);
}

bool TPortHandlerClass::CanQueryStatus() const {
  const int32_t last = CachedStatus().Status;
  return FProtocolMode != kAskUntilAnswered || last == NothingKnown || last == NoAnswer;
}

bool TPortHandlerClass::GetPrinterStatus(PrinterStatusRecord& record, int version,
                                         TwoWayProtocolCode namedCode) {
  if (const uint32_t time = StatusCacheTime(); time > 0) {
    const std::lock_guard guard(FStatusLock);
    const uint32_t now = System().GetTickCount();
    if (FStatusTime && now - *FStatusTime < time) {
      record = FStatus;
      return true;
    }
    FStatusTime = now;
  }
  const LogScope log(FLog, "GetPrinterStatus");
  record = CachedStatus();
  if (!IsPortSupported(-1)) {
    record.SetStatus(PortNotSupported);
    return false;
  }
  const std::lock_guard request(FPort.RequestLock);
  if (!FPort.Move(PortExchangeState::Idle, PortExchangeState::StatusQuery)) {
    FLog.LogText(FPort.ExchangeState == PortExchangeState::Exchange
                     ? "GetPrinterStatus - Printing & buffering data"
                     : "GetPrinterStatus - Printer is busy");
    FLog.LogText("GetPrinterStatus - processing last known buffered status");
    record = CachedStatus();
    return true;
  }
  FActivity = HandlerActivity::QueryingStatus;
  const TwoWayProtocolCode ownCode = FProtocolCode;
  const base::ScopeGuard release([&] {
    // A request for another printer must not change which jobs this handler gets.
    SetProtocolCode(ownCode);
    FActivity = HandlerActivity::None;
    FPort.ExchangeState = PortExchangeState::Idle;
  });

  record = NewStatusRecord();
  record.Labels = FJob.Labels;
  int32_t status = NoAnswer;
  const bool isAsked = CanQueryStatus();
  if (isAsked) {
    constexpr platform::DOC_INFO_1 kDocument{u"GetPrinterStatus", nullptr, u"RAW"};
    FLog.LogText("GetPrinterStatus - StartDocPort");
    if (!System().StartDocPort(FPort.PrinterName.c_str(), 0, 1, &kDocument)) {
      FLog.LogText("GetPrinterStatus - StartDoc FAILED");
      if (platform::GetLastError() == platform::ERROR_BUSY) {  // another program is printing
        record = CachedStatus();
        return true;
      }
      record.SetStatus(NoAnswer);
      SetCachedStatus(record);
      return false;
    }
  }
  const base::ScopeGuard end([&] {
    if (!isAsked) return;
    FLog.LogText("GetPrinterStatus - EndDoc");
    System().EndDocPort();
  });

  if (namedCode != 0) SetProtocolCode(namedCode);
  if (const auto protocol = QueryPrinterProtocol(FPort.PrinterName.c_str())) {
    SetProtocolCode(protocol->Code);
    FProtocolMode = protocol->Mode;
  }
  if (isAsked && CanQueryStatus()) {
    GetStatusFromPrinter(status, record, FProtocolCode, version);
  } else {
    record = CachedStatus();
    status = record.Status;
  }
  FLog.LogHex("Returned Status[0]", static_cast<uint32_t>(status));
  record.Status = status;
  SetCachedStatus(record);
  return true;
}

void TPortHandlerClass::UpdateStatus(int event, bool& more) {
  PrinterStatusRecord record =
      FProtocolMode == kAskUntilAnswered ? CachedStatus() : NewStatusRecord();
  {
    const platform::PrinterQuestion question;
    GetSmallStatusFromPrinter(record, EffectiveCode(), FActivity, event, more);
  }
  record.IsPublished = 1;
  FLastStatusUpdate = System().GetTickCount();
  FIsPolled = false;
  SetCachedStatus(record);
  if (!PollsStatusDuringJob() || record.Status != NoAnswer) Publish(record);
}

// Reads the status of printers that send it by themselves during a job. It is read once after each
// update, and only if a status program is running or the handler needs it.
void TPortHandlerClass::PollStatusBeforeWrite() {
  if (!PollsStatusDuringJob() || (FIsPolled && !ReadsStatusInline())) return;
  const TSharedMemory memory;
  if (!ReadsStatusInline() && !memory.IsOpen()) return;
  PrinterStatusRecord record = NewStatusRecord();
  constexpr uint32_t kLongestSilence = 5000;
  if (!ReadsStatusInline() && System().GetTickCount() - FLastStatusUpdate >= kLongestSilence) {
    record.Status = NoAnswer;
  } else {
    std::array<char, 1024> reply;
    size_t read = 0;
    ReadFromPrinter(reply, read);
    ParseStatusReply({reply.data(), read}, record);
    if (record.Status == NoAnswer) return;
  }
  FIsPolled = true;
  memory.Publish(record);
}

}  // namespace vlm
