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

  uint32_t BaudRate = 0;  // 0 keeps the device's own
  uint8_t DataBits = 8;
  ParityKind Parity = ParityKind::None;
  StopBitCount StopBits = StopBitCount::One;
  HandshakeKind Handshake = HandshakeKind::None;
};

// Bytes pass unchanged. Calls that answer false leave a result code in the thread's last error.
class ORVPLATFORM_EXPORT Device {
 public:
  enum class Mode {
    Exclusive,  // refused while another program has it
    Shared,
    Output,  // for sending a job: a file that the name stands for is made, or begins anew
  };
  // Null when it cannot be opened. A leading "\\.\" and a trailing colon do not matter.
  static std::unique_ptr<Device> Open(std::u16string_view name, Mode mode);
  // Any file, which is made when it is missing.
  static std::unique_ptr<Device> OpenToAppend(const std::filesystem::path& file);

  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  // Throws away what has not gone out.
  ~Device();

  bool SetSerial(const SerialSettings& settings);

  // Reading and writing end after multiplier * size + constant ms (both 0: no limit), reading also
  // after a pause of the interval, and succeed with what was done until then, which may be nothing.
  // With interval MAXDWORD and both others 0, reading takes what is there.
  void SetTimeOuts(const COMMTIMEOUTS& timeOuts) { FTimeOuts = timeOuts; }
  bool Read(void* buffer, uint32_t size, uint32_t* read);
  bool Write(const void* data, uint32_t size, uint32_t* written);

  // Waits until the last byte is out, for as long as the printer holds it up. `isGivenUp` is asked
  // now and then and ends the wait with ERROR_PRINT_CANCELLED.
  bool Flush(const std::function<bool()>& isGivenUp = {});

 private:
  explicit Device(int descriptor) : FDescriptor(descriptor) {}

  bool HasUnsent() const;

  int FDescriptor;
  COMMTIMEOUTS FTimeOuts{};
};

// The serial and parallel ports of this computer, "COM1:" and so on.
ORVPLATFORM_EXPORT std::vector<std::u16string> LocalPortNames();

// A serial port's settings as programs of old hand them over.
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

// What the port starts with each time that it is opened.
ORVPLATFORM_EXPORT bool SetDefaultCommConfigW(std::u16string_view name, const COMMCONFIG& config);

}  // namespace platform
