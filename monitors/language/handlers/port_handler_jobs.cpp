// Starts and ends jobs.
#include <algorithm>
#include <vector>

#include "base/scope_guard.h"
#include "base/text.h"
#include "monitors/language/handlers/port_handler.h"
#include "monitors/language/port/printer_protocol.h"
#include "platform/job_outcome.h"
#include "platform/spooler.h"

namespace vlm {
namespace {

using platform::Fail;
using platform::MAXDWORD;
using platform::SetLastError;

bool IsPassing(uint32_t error) {
  return error == platform::ERROR_SUCCESS || error == platform::ERROR_NOT_READY ||
         error == platform::ERROR_BUSY;
}

uint32_t JobStatusOf(platform::Handle printer, uint32_t jobId) {
  uint32_t needed = 0;
  platform::GetJobW(printer, jobId, 1, nullptr, 0, &needed);
  std::vector<platform::JOB_INFO_1> job(needed / sizeof(platform::JOB_INFO_1) + 1);
  const auto size = static_cast<uint32_t>(job.size() * sizeof job[0]);
  return platform::GetJobW(printer, jobId, 1, job.data(), size, &needed) ? job[0].Status : 0;
}

// Returns whether the printer may still be answering when a job ends.
bool TalksAfterJob(TwoWayProtocolCode code) {
  constexpr TwoWayProtocolCode kCodes[] = {1, 2, 7, 12, 16, 23, 24};
  return std::ranges::find(kCodes, code) != std::end(kCodes);
}

}  // namespace

std::optional<platform::COMMTIMEOUTS> TPortHandlerClass::GetPortTimeouts(PortKind kind) const {
  switch (kind) {
    case PortKind::Serial:
    case PortKind::Parallel:
      return {{MAXDWORD, 100, 100, 100, 100}};
    case PortKind::Usb:
      return {{1, 1, 5, 5, 2}};
    case PortKind::Lan:
      return {{1500, 1500, 3000, 1500, 1500}};
    case PortKind::Ip:
      return std::nullopt;
    case PortKind::Other:
      break;
  }
  return {{MAXDWORD, 1000, 1000, 1000, 1000}};
}

bool TPortHandlerClass::HoldPortForJob() {
  constexpr int kTries = 101;
  constexpr uint32_t kPause = 10;
  for (int i = 0; i < kTries; ++i) {
    if (FPort.Move(PortExchangeState::Idle, PortExchangeState::JobStarting)) return true;
    const PortExchangeState state = FPort.ExchangeState;
    if (state != PortExchangeState::StatusQuery && state != PortExchangeState::Idle) {
      FLog.LogText("Port is currently busy - INITDOC");
      return Fail(platform::ERROR_BUSY);
    }
    System().Sleep(kPause);
  }
  FLog.LogText("Port is currently busy - GETSTATUS");
  return Fail(platform::ERROR_BUSY);
}

bool TPortHandlerClass::StartDocument(const char16_t* printerName, uint32_t jobId, uint32_t level,
                                      const platform::DOC_INFO_1* document) {
  const LogScope log(FLog, "StartDocument");
  if (!HoldPortForJob()) return false;
  base::ScopeGuard release([&] {
    const uint32_t error = platform::GetLastError();
    EndJob();
    FJob = {};
    FPort.ExchangeState = PortExchangeState::Idle;
    SetLastError(error);
  });
  FJob = {};
  FJob.Id = jobId;
  FUnsent.clear();
  FNamedProtocol = 0;
  FPort.PrinterName = printerName;
  const bool isNamed = (level == 1 || level == 2) && document && document->pDocName;
  FDocumentName = isNamed ? base::EncodeBytes(document->pDocName) : "";
  BeginJob();

  FJob.Printer = platform::PrinterHandleGuard(printerName);
  if (!FJob.Printer) {
    FLog.LogText("Cannot open printer");
    return Fail(platform::ERROR_BUSY);
  }
  if (const auto protocol = QueryPrinterProtocol(printerName)) {
    SetProtocolCode(protocol->Code);
    FProtocolMode = protocol->Mode;
  }
  FScanner.Start(*FHookParser, FBrandParser.get(), UsesBrandParser());
  if (!StartOnPort(jobId, level, document)) {
    const uint32_t error = platform::GetLastError();
    FLog.LogText("Cannot open port - StartDocPort failed");
    FLog.LogText("result = 0");
    return Fail(error);
  }
  if (const auto timeOuts = GetPortTimeouts(PortKindFromName(FPort.Name)))
    System().SetPortTimeOuts(*timeOuts);
  FPort.ExchangeState = PortExchangeState::Job;
  release.Dismiss();
  return true;
}

bool TPortHandlerClass::StartOnPort(uint32_t jobId, uint32_t level,
                                    const platform::DOC_INFO_1* document) {
  constexpr uint32_t kLongest = 70000, kPause = 1000;
  const uint32_t start = System().GetTickCount();
  for (;;) {
    SetLastError(platform::ERROR_SUCCESS);
    const bool success = System().StartDocPort(FPort.PrinterName.c_str(), jobId, level, document);
    const uint32_t error = platform::GetLastError();
    if (!RetryStartWhileBusy() || error != platform::ERROR_BUSY) return success;
    FLog.LogValue("StartdocPort Failed", error);
    if (System().GetTickCount() - start >= kLongest || !Pause(kPause)) return Fail(error);
  }
}

bool TPortHandlerClass::EndDocument() {
  bool isOpen = true;  // so that the port is closed even if a brand's code throws
  const base::ScopeGuard release([&] {
    const uint32_t error = platform::GetLastError();
    if (isOpen) System().EndDocPort();
    FReports.End();
    FLog.DisableLogging();
    EndJob();
    FJob.Printer = {};  // status requests still use the rest of FJob
    FPort.ExchangeState = PortExchangeState::Idle;
    SetLastError(error);
  });
  const LogScope log(FLog, "EndDocument");
  const PrinterStatusRecord lastStatus = CachedStatus();
  const bool isSent = SendLeftovers() && FinishData();
  if (FScanner.HasData() && !FJob.SkipFinalStatus && !FJob.IsStopped) {
    bool more = true;
    UpdateStatus(kJobEndEvent, more);
  }
  FActivity = HandlerActivity::None;

  const PortKind kind = PortKindFromName(FPort.Name);
  if (kind >= PortKind::Lan) {
    uint32_t written = 0;
    System().WritePort("", 0, &written);
  }
  if (kind == PortKind::Lan && TalksAfterJob(EffectiveCode())) DrainPort();
  if (kind >= PortKind::Ip && FJob.BytesSent > 0) {
    constexpr uint32_t kSettleTime = 500;
    const uint32_t passed = System().GetTickCount() - FJob.LastSendTime;
    if (passed < kSettleTime) System().Sleep(kSettleTime - passed);
  }
  SetLastError(platform::ERROR_SUCCESS);
  isOpen = false;
  const bool isThrough = (System().EndDocPort() || HasPrinterConfirmedJob()) && isSent;
  const uint32_t error = platform::GetLastError();
  if (isThrough && HasPrinterConfirmedJob()) platform::ConfirmJob(FJob.Id);
  FReports.Report(FJob.Number, isThrough ? JobEvent::Sent : JobEvent::Failed, ReportRequest,
                  lastStatus);
  if (isThrough) FinishSpoolerJob();

  SetLastError(isSent ? error : platform::ERROR_WRITE_FAULT);
  return isThrough;
}

// Sends the bytes that were held back because they could have been the start of a marker, and the
// rest of the last block. Then executes a last marker. Waits for the printer as the spooler does.
bool TPortHandlerClass::SendLeftovers() {
  constexpr uint32_t kFirstPause = 10, kLongestPause = 200;
  if (FJob.IsStopped || (FScanner.IsWaiting() && IsJobStopped())) return false;
  for (uint32_t pause = kFirstPause;; pause = std::min(2 * pause, kLongestPause)) {
    FActivity = HandlerActivity::Writing;
    FLastWriteError = platform::ERROR_SUCCESS;
    if (FScanner.Finish(*this)) {
      SendUnsent(FUnsent.size());
      if (FUnsent.empty()) return true;
    }
    if (!IsPassing(FLastWriteError) || !Pause(pause)) return false;
  }
}

void TPortHandlerClass::FinishSpoolerJob() const {
  const platform::Handle printer = FJob.Printer.Get();
  const auto control = [&](uint32_t command) {
    platform::SetJobW(printer, FJob.Id, 0, nullptr, command);
  };
  if ((JobStatusOf(printer, FJob.Id) & platform::JOB_STATUS_ERROR) || MustDeleteJob()) {
    control(platform::JOB_CONTROL_DELETE);
  } else if (FJob.MarkAsSent) {
    control(platform::JOB_CONTROL_SENT_TO_PRINTER);
    control(platform::JOB_CONTROL_LAST_PAGE_EJECTED);
    if (FJob.Release) control(platform::JOB_CONTROL_RELEASE);
  }
}

bool TPortHandlerClass::SetJobStatusText(const std::u16string& text) const {
  const platform::JOB_INFO_1 job{.JobId = FJob.Id, .pStatus = text.c_str()};
  return platform::SetJobW(FJob.Printer.Get(), FJob.Id, 1, &job, 0);
}

void TPortHandlerClass::BreakJob(const std::u16string& text) {
  if (IsJobStopped()) return;  // the job already has another reason for stopping
  FJob.IsStopped = true;
  SetJobStatusText(text);
  platform::BreakJob(FJob.Id, text);
}

void TPortHandlerClass::RestartJob() {
  FJob.IsStopped = true;
  platform::SetJobW(FJob.Printer.Get(), FJob.Id, 0, nullptr, platform::JOB_CONTROL_RESTART);
}

bool TPortHandlerClass::IsJobStopped() {
  if (!FJob.Printer) return false;
  FJob.LastLook = System().GetTickCount();
  const uint32_t error = platform::GetLastError();
  if (!FJob.IsStopped) FJob.IsStopped = platform::IsJobGivenUp(FJob.Id);
  SetLastError(error);
  return FJob.IsStopped;
}

bool TPortHandlerClass::Pause(uint32_t milliseconds) {
  constexpr uint32_t kLookInterval = 200;  // each check reads the job's record from the disk
  for (;;) {
    const bool isDue = !FJob.LastLook || System().GetTickCount() - *FJob.LastLook >= kLookInterval;
    if ((isDue || FJob.IsStopped) && IsJobStopped()) return false;
    if (milliseconds == 0) return true;
    const uint32_t slice = std::min(milliseconds, kLookInterval);
    System().Sleep(slice);
    milliseconds -= slice;
  }
}

bool TPortHandlerClass::SendAll(std::string_view data) {
  constexpr uint32_t kPause = 10;
  for (size_t written = 0; !TPortHandlerClass::SendToPrinter(data, written);) {
    data.remove_prefix(written);
    if (!IsPassing(FLastWriteError) || !Pause(kPause)) return Fail(platform::ERROR_WRITE_FAULT);
  }
  return true;
}

}  // namespace vlm
