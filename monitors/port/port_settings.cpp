#include "monitors/port/port_settings.h"

#include <algorithm>

#include "base/text.h"

namespace portmon {
namespace {

template <size_t N>
void SetField(char16_t (&field)[N], std::u16string_view text) {
  std::fill(std::begin(field), std::end(field), u'\0');
  text.copy(field, N - 1);
}

// "COM2:" for port 1, so that the device is the same when only the text is kept.
void NameDevice(const char* kind, PortSettings& settings) {
  if (settings.HWPortNum == kNoHWPortNum) return;
  settings.Address = base::ToUtf16(kind + std::to_string(int64_t{settings.HWPortNum} + 1) + ':');
}

}  // namespace

PortType PortTypeFromCode(int32_t code) {
  return code >= 1 && code <= 6 ? static_cast<PortType>(code) : PortType::Tcp;
}

void ApplyRecord(const PortConfigRecord& record, bool all, PortSettings& settings) {
  settings.Type = PortTypeFromCode(record.Type);
  settings.Download = record.Download != 0;
  settings.PrintingTimeout = record.PrintingTimeout;
  settings.DownloadTimeout = record.DownloadTimeout;
  settings.Address = FieldText(record.Address);
  switch (settings.Type) {
    case PortType::Serial:
      settings.HWPortNum = record.SerialHWPortNum;
      settings.BaudRate = record.BaudRate;
      settings.DataBits = record.DataBits;
      settings.Parity = record.Parity;
      settings.StopBits = record.StopBits;
      settings.Flow = record.Flow;
      NameDevice("COM", settings);
      break;
    case PortType::Parallel:
      settings.HWPortNum = record.ParallelHWPortNum;
      settings.ReceptionTimeout = record.ReceptionTimeout;
      settings.ReceptionInterval = record.ReceptionInterval;
      settings.TransmissionTimeout = record.TransmissionTimeout;
      NameDevice("LPT", settings);
      break;
    case PortType::Usb:
      settings.ModelName = FieldText(record.ModelName);
      break;
    default:
      settings.PortNumber = record.PortNumber;
      if (all) settings.CloseMode = record.CloseMode;
  }
}

void FillRecord(const PortSettings& settings, PortConfigRecord& record) {
  record.Type = static_cast<int32_t>(settings.Type);
  record.Download = settings.Download;
  record.PrintingTimeout = settings.PrintingTimeout;
  record.DownloadTimeout = settings.DownloadTimeout;
  SetField(record.Address, settings.Address);
  switch (settings.Type) {
    case PortType::Serial:
      record.SerialHWPortNum = settings.HWPortNum;
      record.BaudRate = settings.BaudRate;
      record.DataBits = settings.DataBits;
      record.Parity = settings.Parity;
      record.StopBits = settings.StopBits;
      record.Flow = settings.Flow;
      break;
    case PortType::Parallel:
      record.ParallelHWPortNum = settings.HWPortNum;
      record.ReceptionTimeout = settings.ReceptionTimeout;
      record.ReceptionInterval = settings.ReceptionInterval;
      record.TransmissionTimeout = settings.TransmissionTimeout;
      break;
    case PortType::Usb:
      SetField(record.ModelName, settings.ModelName);
      break;
    default:
      record.PortNumber = settings.PortNumber;
  }
}

}  // namespace portmon
