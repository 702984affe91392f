// A port's settings as configuration programs exchange them, byte for byte.
#pragma once

#include <cstddef>
#include <cstdint>

namespace platform {

enum class PortType : int32_t {
  Serial = 1,
  TcpDelayed = 2,  // there is a pause before reading
  Parallel = 3,
  Usb = 4,
  Tcp = 5,
  TcpTwoSockets = 6,  // like TcpDelayed, but replies are received through a second connection
};

// Sizes of the text fields in characters, with the terminator.
inline constexpr size_t kAddressSize = 260;
inline constexpr size_t kPortNameSize = 260;
inline constexpr size_t kModelNameSize = 32;

// The value of SerialHWPortNum and ParallelHWPortNum if Address contains the device instead of a
// number.
inline constexpr int32_t kNoHWPortNum = 255;

// PortConfigRecord::BaudRate is an index into this table. Stored ports rely on the order.
inline constexpr uint32_t kBaudRates[] = {110,   300,   600,   1200,   2400,   4800,   9600,  14400,
                                          19200, 38400, 57600, 115200, 128000, 256000, 230400};

struct PortConfigRecord {
  int32_t Download;
  int32_t PrintingTimeout;
  int32_t DownloadTimeout;
  char16_t Address[kAddressSize];
  int32_t PortNumber;
  int32_t CloseMode;
  int32_t SerialHWPortNum;
  int32_t BaudRate;
  int32_t DataBits;  // 0 stands for 5 bits
  int32_t Parity;    // this and the two following values are those of SerialSettings
  int32_t StopBits;
  int32_t Flow;
  int32_t ParallelHWPortNum;
  int32_t ReceptionTimeout;
  int32_t ReceptionInterval;
  int32_t TransmissionTimeout;
  char16_t ModelName[kModelNameSize];
  char Reserved1[88];
  char16_t PortName[kPortNameSize];
  int32_t Type;
  int32_t NewPort;
  int32_t Reserved2;
};
static_assert(sizeof(PortConfigRecord) == 1264 && offsetof(PortConfigRecord, PortNumber) == 532 &&
              offsetof(PortConfigRecord, ParallelHWPortNum) == 564 &&
              offsetof(PortConfigRecord, ModelName) == 580 &&
              offsetof(PortConfigRecord, PortName) == 732 &&
              offsetof(PortConfigRecord, Type) == 1252);

}  // namespace platform
