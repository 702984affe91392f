// The settings of a port. Which of them are used depends on its type.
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
  int32_t DownloadTimeout = 0;  // the timeout while Download is set
  // The host name or IP address, "COM1:", or the serial number of a USB device.
  std::u16string Address;

  int32_t PortNumber = 0;
  int32_t CloseMode = 0;  // 1 waits for the peer to close

  int32_t HWPortNum = kNoHWPortNum;  // number of the serial or parallel port, from 0
  // This and the following four have the same values as in PortConfigRecord.
  int32_t BaudRate = 0;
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

// Converts a stored number to a port type. Unknown numbers become Tcp.
PortType PortTypeFromCode(int32_t code);

// Copies the settings for the record's port type. Without `all`, CloseMode is not copied, because
// changing a port does not affect it.
void ApplyRecord(const PortConfigRecord& record, bool all, PortSettings& settings);
// Copies the settings to the record. Fields that the port type does not use remain unchanged.
void FillRecord(const PortSettings& settings, PortConfigRecord& record);

}  // namespace portmon
