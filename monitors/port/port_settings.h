// The settings of a port. Only those that belong to its type are used.
#pragma once

#include <cstdint>
#include <string>

#include "platform/port_config_record.h"

namespace portmon {

using platform::kAddressSize;
using platform::kModelNameSize;
using platform::kNoHWPortNum;
using platform::kPortNameSize;
using platform::PortConfigRecord;
using platform::PortType;

struct PortSettings {
  PortType Type = PortType::Tcp;
  bool Download = false;
  int32_t PrintingTimeout = 0;  // ms to wait before a read
  int32_t DownloadTimeout = 0;  // the same, while Download is set
  // The host name or IP address, "COM1:", or the serial number of a USB device.
  std::u16string Address;

  int32_t PortNumber = 0;
  int32_t CloseMode = 0;  // 1 waits for the peer to close

  int32_t HWPortNum = kNoHWPortNum;  // number of the serial or parallel port, from 0
  int32_t BaudRate = 0;              // this and the next four are numbered as in PortConfigRecord
  int32_t DataBits = 0;
  int32_t Parity = 0;
  int32_t StopBits = 0;
  int32_t Flow = 0;

  int32_t ReceptionTimeout = 0;
  int32_t ReceptionInterval = 0;
  int32_t TransmissionTimeout = 0;

  std::u16string ModelName;  // of a USB printer

  int32_t CloseSocketTimeout = 30;  // seconds
  bool Logging = false;

  bool IsTcp() const {
    return Type == PortType::Tcp || Type == PortType::TcpDelayed || Type == PortType::TcpTwoSockets;
  }
  bool operator==(const PortSettings&) const = default;
};

// The type for a stored number. Unknown numbers stand for Tcp.
PortType PortTypeFromCode(int32_t code);

// Copies the record's settings for its port type. Without `all` CloseMode stays as it is, since
// changing a port does not touch it.
void ApplyRecord(const PortConfigRecord& record, bool all, PortSettings& settings);
// Copies the settings into the record. Fields that the port type does not use stay as they are.
void FillRecord(const PortSettings& settings, PortConfigRecord& record);

}  // namespace portmon
