// Executes the markers that the driver has written into a job.
#include "monitors/language/handlers/port_handler.h"

namespace vlm {

HookResult TPortHandlerClass::RunHookAction(const HookAction& action) try {
  if (const auto result = OnCallFunction(action)) return *result;
  bool more = true;
  switch (action.Type) {
    case AskStatus:
      UpdateStatus(action.Argument, more);
      if (FActivity == HandlerActivity::PrinterInError) {
        platform::SetLastError(platform::ERROR_WRITE_FAULT);
        return HookResult::Failed;
      }
      break;
    case ReadRecord:
      return ReadHookRecord(action);
    case BrandReport: {
      if (action.Event != HookEvent::BlockEnd) break;
      // The printer is asked for its report only once, even if the job waits at the marker for a
      // long time.
      const bool isWanted = FJob.LastLabels.ReportDataMask != 0 && !FJob.HasReported;
      const std::string data = isWanted ? GetHookData(action.Argument, more) : "";
      if (!more) break;
      UpdateStatus(action.Argument, more);
      FJob.HasReported = !more;
      if (!isWanted) break;
      FReports.SetReportData(data);
      Report(JobEvent::Sent, LabelRecord);
      break;
    }
    case AskStatusInJob:
      if (FJob.BytesSent > 0) UpdateStatus(action.Argument, more);
      break;
    case SkipFinalStatus:
      FJob.SkipFinalStatus = true;
      break;
    default:
      more = PrinterSpecificCommand(action.Type, action.Argument);
      break;
  }
  return more ? HookResult::Done : HookResult::NotYet;
} catch (const std::exception& failure) {
  FLog.LogText(failure.what());
  platform::SetLastError(platform::ERROR_GEN_FAILURE);
  return HookResult::Failed;
}

HookResult TPortHandlerClass::ReadHookRecord(const HookAction& action) {
  const bool isEnd = action.Event == HookEvent::BlockEnd;
  const bool isHeader = isEnd && action.Argument == JobHeader;
  const bool isLabel = isEnd && action.Argument == LabelRecord;
  const std::string payload(THookParseHandler::Payload(KeptBlock()));
  const JobHeaderRecord header(payload);
  if (isHeader && header.HasInformation()) {
    FNamedProtocol = ProtocolCodeFromName(header.ProtocolName());
    FHeaderOptions = header.Options();
    const std::u16string folder = header.LogFolder();
    if (!folder.empty() && !action.IsRepeated) FLog.EnableLogging(folder, FPort.PrinterName);
  }
  // Each label record counts once, even if the job waits at it and the marker is handled
  // repeatedly.
  if (isLabel && FHeaderVersion != 0 && !action.IsRepeated) {
    FJob.LastLabels = LabelRecordData::Read(payload, FHeaderVersion);
    FJob.Number = FJob.LastLabels.JobNumber;
    FJob.Labels += FJob.LastLabels.Labels;
    ++FJob.LabelRecords;
  }

  bool more = true;
  UpdateStatus(action.Argument, more);
  const bool isInError = FActivity == HandlerActivity::PrinterInError;
  if (isInError) Report(JobEvent::Failed, static_cast<int16_t>(action.Argument));

  if (isHeader) {
    FStatusGating = header.HasInformation() ? header.StatusGating() : 0;
    FHeaderVersion = header.HasInformation() ? header.Version() : JobHeaderRecord::kNoInformation;
    if (header.HasInformation()) {
      if (!action.IsRepeated && !FReports.IsActive()) FReports.Begin(header, FPort.PrinterName);
      Report(JobEvent::Informed, JobHeader);
    }
  } else if (isLabel && FHeaderVersion != JobHeaderRecord::kNoInformation) {
    FReports.SetReportData({});
    Report(JobEvent::Informed, LabelRecord);
  }
  if (isInError) {
    platform::SetLastError(platform::ERROR_WRITE_FAULT);
    return HookResult::Failed;
  }
  return more ? HookResult::Done : HookResult::NotYet;
}

void TPortHandlerClass::Report(JobEvent event, int16_t argument) {
  if (FReports.IsActive()) FReports.Report(FJob.Number, event, argument, CachedStatus());
}

}  // namespace vlm
