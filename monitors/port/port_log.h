// The diagnostic files of a port: a text log, and a stream file with exactly the bytes that went
// out. They are written only while their folder "c:\tmp\PortMonitor" exists, which nobody here
// makes.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace portmon {

class PortLog {
 public:
  PortLog(std::u16string portName, bool enabled);

  enum Flags { Plain = 0, WithTime = 1, WithEnd = 2 };
  // A text without a line end is continued by the next.
  void LogText(std::string_view text, int flags) const;
  // A line with the reason why a call fails.
  void LogAborted(std::string_view reason) const;

  enum class Direction { Received, Sending, SocketConnect, SocketReceived, SocketSending };
  using Bytes = std::span<const uint8_t>;
  void LogData(Direction direction, Bytes data) const;
  // The reason why there is no data.
  void LogError(Direction direction, uint32_t error) const;
  void LogStream(Bytes data) const;

 private:
  std::string Time() const;
  void Append(const char16_t* extension, std::string_view text) const;

  std::u16string FPortName;
  bool FEnabled;
  uint32_t FStart;  // of the job
};

}  // namespace portmon
