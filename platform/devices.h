// The computer's serial and parallel ports and USB printers, under the names that stored ports
// have: "COM1", "LPT1", "USB#VID_1209&PID_0001#serial". The section [Devices] of "devices.ini" in
// the root folder says which host device, pipe or file a name stands for (COM1=/dev/ttyUSB0);
// without a line there, COM1 is /dev/ttyS0, LPT1 is /dev/lp0, and a USB printer is looked up by its
// identifiers.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/monitor.h"

namespace platform {

struct SerialSettings {
  enum class ParityKind : uint8_t { None, Odd, Even, Mark, Space };
  enum class StopBitCount : uint8_t { One, OneAndHalf, Two };
  enum class HandshakeKind : uint8_t { XonXoff, Hardware, None };

  uint32_t BaudRate = 0;  // 0 keeps the device's current rate
  uint8_t DataBits = 8;
  ParityKind Parity = ParityKind::None;
  StopBitCount StopBits = StopBitCount::One;
  HandshakeKind Handshake = HandshakeKind::None;
};

// Data is transferred unchanged. Functions that return false set the last error of the thread to a
// result code.
class ORVPLATFORM_EXPORT Device {
 public:
  enum class Mode {
    Exclusive,  // fails while another program is using the device
    Shared,
    Output,  // exclusive, for sending a job; a regular file is created or truncated
  };
  // Returns null if the device cannot be opened. A leading "\\.\" and a trailing colon are ignored.
  static std::unique_ptr<Device> Open(std::u16string_view name, Mode mode);
  // Opens any file for appending, and creates it when it is missing.
  static std::unique_ptr<Device> OpenToAppend(const std::filesystem::path& file);

  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  // Discards the bytes that the device has not sent yet.
  ~Device();

  bool SetSerial(const SerialSettings& settings);

  // Read and Write end after multiplier * size + constant ms (no limit if both are 0). Read also
  // ends when no byte arrives during the interval. They then succeed with the bytes transferred so
  // far, possibly none. With the interval MAXDWORD and the other two values 0, Read returns only
  // the bytes that have already arrived.
  void SetTimeOuts(const COMMTIMEOUTS& timeOuts) { FTimeOuts = timeOuts; }
  bool Read(void* buffer, uint32_t size, uint32_t* read);
  bool Write(const void* data, uint32_t size, uint32_t* written);

  // Waits without a time limit until the device has sent all data. `isGivenUp` is called
  // repeatedly. If it returns true, Flush fails with ERROR_PRINT_CANCELLED. It also fails when the
  // device is switched off or unplugged before.
  bool Flush(const std::function<bool()>& isGivenUp = {});

 private:
  explicit Device(int descriptor) : FDescriptor(descriptor) {}

  bool HasUnsent() const;
  // Returns whether the device was switched off or unplugged.
  bool IsGone() const;

  int FDescriptor;
  COMMTIMEOUTS FTimeOuts{};
};

// The names "COM1:" to "COM4:" and "LPT1:" to "LPT3:", and those in "devices.ini" other than USB
// printers. The ports need not exist.
ORVPLATFORM_EXPORT std::vector<std::u16string> LocalPortNames();

// A serial port's settings in the layout that older programs pass.
struct COMMCONFIG {
  uint32_t dwSize;  // of the whole block
  uint16_t wVersion;
  uint16_t wReserved;
  struct {
    uint32_t DCBlength;
    uint32_t BaudRate;
    uint32_t Flags;
    uint16_t wReserved;
    uint16_t XonLim;
    uint16_t XoffLim;
    uint8_t ByteSize;
    uint8_t Parity;
    uint8_t StopBits;
    char Characters[5];
    uint16_t wReserved1;
  } dcb;
  uint32_t dwProviderSubType;
  uint32_t dwProviderOffset;
  uint32_t dwProviderSize;
};
static_assert(sizeof(COMMCONFIG) == 48);

// Stores the settings that are applied each time the serial port is opened.
ORVPLATFORM_EXPORT bool SetDefaultCommConfigW(std::u16string_view name, const COMMCONFIG& config);

}  // namespace platform
