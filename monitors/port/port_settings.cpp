#include "monitors/port/port_settings.h"

#include "base/fixed_text.h"
#include "base/text.h"

namespace portmon {
namespace {

// Sets the device name, such as "COM2:" for the port with index 1. So the device is still known
// when only the text is stored.
void NameDevice(const char* kind, PortSettings& settings) {
  if (settings.HWPortNum == kNoHWPortNum) return;
  settings.Address = base::ToUtf16(kind + std::to_string(int64_t{settings.HWPortNum} + 1) + ':');
}

// Calls `field` for each number that this type of port has, with the matching field of the record.
template <typename Settings, typename Record, typename F>
void ForEachNumber(Settings& settings, Record& record, F field) {
  field(settings.PrintingTimeout, record.PrintingTimeout);
  field(settings.DownloadTimeout, record.DownloadTimeout);
  if (settings.Type == PortType::Serial) {
    field(settings.HWPortNum, record.SerialHWPortNum);
    field(settings.BaudRate, record.BaudRate);
    field(settings.DataBits, record.DataBits);
    field(settings.Parity, record.Parity);
    field(settings.StopBits, record.StopBits);
    field(settings.Flow, record.Flow);
  } else if (settings.Type == PortType::Parallel) {
    field(settings.HWPortNum, record.ParallelHWPortNum);
    field(settings.ReceptionTimeout, record.ReceptionTimeout);
    field(settings.ReceptionInterval, record.ReceptionInterval);
    field(settings.TransmissionTimeout, record.TransmissionTimeout);
  } else if (settings.IsTcp()) {
    field(settings.PortNumber, record.PortNumber);
  }
}

}  // namespace

PortType PortTypeFromCode(int32_t code) {
  return code >= 1 && code <= 6 ? static_cast<PortType>(code) : PortType::Tcp;
}

void ApplyRecord(const PortConfigRecord& record, bool all, PortSettings& settings) {
  settings.Type = PortTypeFromCode(record.Type);
  settings.Download = record.Download != 0;
  settings.Address = base::TextOf(record.Address);
  ForEachNumber(settings, record, [](int32_t& to, int32_t from) { to = from; });
  if (settings.Type == PortType::Serial) NameDevice("COM", settings);
  if (settings.Type == PortType::Parallel) NameDevice("LPT", settings);
  if (settings.Type == PortType::Usb) settings.ModelName = base::TextOf(record.ModelName);
  if (settings.IsTcp() && all) settings.CloseMode = record.CloseMode;
}

void FillRecord(const PortSettings& settings, PortConfigRecord& record) {
  record.Type = static_cast<int32_t>(settings.Type);
  record.Download = settings.Download;
  base::SetText(record.Address, settings.Address);
  ForEachNumber(settings, record, [](int32_t from, int32_t& to) { to = from; });
  if (settings.Type == PortType::Usb) base::SetText(record.ModelName, settings.ModelName);
}

}  // namespace portmon
