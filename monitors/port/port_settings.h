// What is configured for a port. Only the values of its kind are used.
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
  int32_t DownloadTimeout = 0;  // the same while Download is set
  // Host, "COM1:" or the instance of a USB device.
  std::u16string Address;

  int32_t PortNumber = 0;
  int32_t CloseMode = 0;  // 1 waits for the peer to close

  int32_t HWPortNum = kNoHWPortNum;  // of a serial or parallel port, from 0
  int32_t BaudRate = 0;              // these four are indices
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

// Any other number stands for the default kind.
PortType PortTypeFromCode(int32_t code);

// Takes over what the record has for its kind. Without `all` the settings that a change of a port
// does not touch (CloseMode) stay.
void ApplyRecord(const PortConfigRecord& record, bool all, PortSettings& settings);
// The reverse; other fields of the record stay as they are.
void FillRecord(const PortSettings& settings, PortConfigRecord& record);

}  // namespace portmon
