#include "driver/render/job/monitor_markers.h"

#include <algorithm>
#include <optional>

#include "base/one_of.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/state/record_view.h"

namespace thermdrv {
namespace {

constexpr int kProtocolNameSize = 8;

struct Protocol {
  int32_t Code;
  std::string_view Name;
  std::string_view NameWithSwitch1 = Name;
};

constexpr Protocol kProtocols[] = {
    {1, "SATCT"},
    {2, "SATENH"},
    {3, "ESIM"},
    {4, "DP"},
    {5, "DPOLD"},
    {6, "IPL"},
    {7, "SATMB"},
    {8, "IMJ"},
    {9, "IMJ2x"},
    {10, "ORV"},
    {11, "ORVAPL"},
    {12, "SATGT", "SATENH"},
    {13, "ZPL"},
    {14, "DMX"},
    {15, "EPL"},
    {16, "SATMBI"},
    {19, "DMX2"},
    {20, "MECTEC"},
    {22, "ZPLKSK"},
    {23, "SATMI2"},
    {24, "SATCG4"},
    {25, "CPCL"},
    {26, "LEIB"},
    {27, "KORTHO"},
    {28, "PAGO"},
    {33, "COTXPP1", "COTXPP2"},
    {34, "COTXPP1", "COTXPP2"},
    {48, "GZPL"},
};

std::string_view ProtocolName(DriverPdev& pdev) {
  const auto found = std::ranges::find(kProtocols, pdev.Param("BiDir"_param), &Protocol::Code);
  if (found == std::end(kProtocols)) return {};
  return pdev.Param("Switch1"_param) ? found->NameWithSwitch1 : found->Name;
}

// A message to the monitor: the marker's code, the length of its record, and the record, which is
// initially filled with zeros.
class Message {
 public:
  explicit Message(char code) : FBytes(std::string(kMonitorMarker) + code) {}
  Message(MonitorMarker marker, uint16_t recordSize) : Message(static_cast<char>(marker)) {
    FBytes.resize(kRecordStart + recordSize);
    View().PutWord(kRecordStart - 2, recordSize);
  }

  RecordView Record() { return View().Part(kRecordStart, FBytes.size() - kRecordStart); }
  std::string_view Bytes() const { return FBytes; }

 private:
  static constexpr size_t kRecordStart = kMonitorMarker.size() + 3;

  RecordView View() {
    return RecordView({reinterpret_cast<uint8_t*>(FBytes.data()), FBytes.size()});
  }

  std::string FBytes;
};

std::optional<Message> StatusCheck(MonitorMarker marker, int32_t protocol) {
  if (!base::IsOneOf(protocol, 1, 2, 7, 12)) return std::nullopt;
  if (marker == MonitorMarker::CheckBeforePage && protocol == 7) return Message('6');
  if (marker == MonitorMarker::CheckBeforePage && protocol == 12) return Message('7');
  return Message(static_cast<char>(marker));
}

Message OldJobStart(DriverPdev& pdev) {
  Message message(MonitorMarker::JobStart, 80);
  const RecordView record = message.Record();
  record.PutText(4, kProtocolNameSize, ProtocolName(pdev));
  record.PutText(14, 32, pdev.DocNameAnsi);
  record.PutWord(78, pdev.Param("Version"_param));
  return message;
}

std::optional<Message> OldForm(DriverPdev& pdev, MonitorMarker marker) {
  const int32_t protocol = pdev.Param("BiDir"_param);
  if (marker >= MonitorMarker::CheckBeforeJob) return StatusCheck(marker, protocol);
  if (!base::IsOneOf(protocol, 3, 4, 5, 6, 8, 9, 10, 11)) return std::nullopt;
  switch (marker) {
    case MonitorMarker::JobStart:
      return OldJobStart(pdev);
    case MonitorMarker::PageStart:
      return Message(marker, 0);
    case MonitorMarker::PageEnd: {
      Message message(marker, 4);
      message.Record().PutWord(2, pdev.Param("Quantity"_param));
      return message;
    }
    default:
      return Message(static_cast<char>(marker));
  }
}

Message JobStart(DriverPdev& pdev) {
  constexpr int kRecordVersion = 3;
  const MonitorJobInfo& job = pdev.MonitorJobRecord;
  Message message(MonitorMarker::JobStart, 672);
  const RecordView record = message.Record();
  record.PutWord(0, kRecordVersion);
  record.Put<decltype(job.Identity)>(2, job.Identity);
  record.PutText(588, kProtocolNameSize, ProtocolName(pdev));
  record.Put<decltype(job.Names)>(596, job.Names);
  record.Put<decltype(job.Word1)>(668, job.Word1);
  record.Put<decltype(job.Word2)>(670, job.Word2);
  return message;
}

Message PageStart(DriverPdev& pdev) {
  constexpr int kFormatsSent = 8;
  const MonitorCountInfo& label = pdev.MonitorCountRecord;
  Message message(MonitorMarker::PageStart, 28);
  const RecordView record = message.Record();
  record.PutLong(0, label.LabelId);
  record.PutLong(4, label.Quantity != 0 ? label.Quantity : pdev.Param("Quantity"_param));
  record.PutWord(8, label.StoreFields);
  for (int i = 0; i < kFormatsSent; ++i) record.PutWord(10 + 2 * i, label.StoreFormats[i]);
  return message;
}

std::optional<Message> NewForm(DriverPdev& pdev, MonitorMarker marker) {
  switch (marker) {
    case MonitorMarker::JobStart:
      return JobStart(pdev);
    case MonitorMarker::PageStart:
      return PageStart(pdev);
    case MonitorMarker::PageEnd:
      if (pdev.CurrentPass != PassCount(pdev) - 1) return std::nullopt;
      return Message(marker, 0);
    case MonitorMarker::JobEnd:
      return Message(marker, 0);
    default:
      return std::nullopt;
  }
}

bool UsesOldForm(DriverPdev& pdev) {
  const int32_t protocol = pdev.Param("BiDir"_param);
  return protocol == 20 || (protocol != 22 && MarkerFormSetting() == 0);
}

}  // namespace

void SendMonitorMarker(DriverPdev& pdev, MonitorMarker marker) {
  if (!IsBidi(pdev) || pdev.LabelProgramJob) return;
  const auto message = UsesOldForm(pdev) ? OldForm(pdev, marker) : NewForm(pdev, marker);
  // SpoolWrite is not used here, because it would include the bytes in a checksum. The printer
  // never receives them.
  if (message) pdev.Writer.Write(message->Bytes(), false);
}

int32_t MarkerFormSetting() {
  constexpr int32_t kMarkerFormDefine = 111;
  return GetInstallNumber(kMarkerFormDefine);
}

}  // namespace thermdrv
