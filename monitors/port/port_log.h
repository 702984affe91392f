// The diagnostic files of a port: a text log, and a stream file with exactly the bytes that were
// sent. They are written only while the folder "c:\tmp\PortMonitor" exists, which users create by
// hand.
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
  // Logs a text. Without WithEnd the next text continues its line.
  void LogText(std::string_view text, int flags) const;
  // Logs the reason for a failed call in a separate line.
  void LogAborted(std::string_view reason) const;

  enum class Direction { Received, Sending, SocketConnect, SocketReceived, SocketSending };
  using Bytes = std::span<const uint8_t>;
  void LogData(Direction direction, Bytes data) const;
  // Logs the error because of which there is no data.
  void LogError(Direction direction, uint32_t error) const;
  void LogStream(Bytes data) const;

 private:
  std::string Time() const;
  void Append(const char16_t* extension, std::string_view text) const;

  std::u16string FPortName;
  bool FEnabled;
  uint32_t FStart;  // when the job began
};

}  // namespace portmon
