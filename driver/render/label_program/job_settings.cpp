// Stores the settings that a label program sends for its whole job. They apply until the program
// sends new ones.
#include <cstring>

#include "driver/render/label_program/handlers.h"

namespace thermdrv {

// Records of earlier label programs are shorter, and the first ones have no variant.
int32_t SetLabelJobInfo(DriverPdev& pdev, RecordView record) {
  constexpr size_t kSecondForm = offsetof(JobInfoRecord, CopyCountHook);
  const size_t claimed = record.RecordLength();
  const size_t size = claimed >= sizeof(JobInfoRecord) ? sizeof(JobInfoRecord)
                      : claimed >= kSecondForm         ? kSecondForm
                                                       : offsetof(JobInfoRecord, Variant);
  JobInfoRecord& info = pdev.JobInfo;
  std::memcpy(&info, record.Span(0, size).data(), size);
  if (size < sizeof info) info.CopyCountHook[0] = info.CutterHook[0] = info.NamedFormName[0] = '\0';
  pdev.LabelProgramJob = 1;
  pdev.LabelProgramMode = info.Mode;
  return kEscapeDone;
}

int32_t SetOverlayControl(DriverPdev& pdev, RecordView record) {
  pdev.OverlayControl = record.Get<decltype(pdev.OverlayControl)>(0);
  record.Clear(8, 8);
  return kEscapeDone;
}

int32_t SetMonitorJobRecord(DriverPdev& pdev, RecordView record) {
  pdev.MonitorJobRecord = record.Get<MonitorJobInfo>(0);
  return kEscapeDone;
}

int32_t SetMonitorCountRecord(DriverPdev& pdev, RecordView record) {
  pdev.MonitorCountRecord = record.Get<MonitorCountInfo>(0);
  return kEscapeDone;
}

int32_t SetRecallInfo(DriverPdev& pdev, RecordView record) {
  pdev.RecallInfo = record.Get<RecallInfoRecord>(0);
  pdev.CurrentRecallModes = pdev.RecallInfo.Modes;
  return 0;  // label programs expect 0 from this sub-function
}

}  // namespace thermdrv
