#include "monitors/port/port_log.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>

#include "platform/files.h"
#include "platform/ticks.h"
#include "platform/types.h"

namespace portmon {
namespace {

constexpr size_t kLongestText = 127;
constexpr const char* kLabels[] = {"Received", "Sending ", "Socket Connect ", "Socket Received",
                                   "Socket Sending "};

}  // namespace

PortLog::PortLog(std::u16string portName, bool enabled)
    : FPortName(std::move(portName)), FEnabled(enabled), FStart(platform::GetTickCount()) {
  // A port's name must not lead to another folder.
  std::replace_if(
      FPortName.begin(), FPortName.end(), [](char16_t c) { return c == u'/' || c == u'\\'; }, u'_');
}

std::string PortLog::Time() const {
  char text[16];
  std::snprintf(text, sizeof text, "%08d - ",
                static_cast<int32_t>(platform::GetTickCount() - FStart));
  return text;
}

void PortLog::Append(const char16_t* extension, std::string_view text) const {
  const auto path = platform::NativePath(u"C:\\tmp\\PortMonitor\\" + FPortName + extension);
  const int file = open(path.c_str(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0666);
  if (file < 0) return;
  while (!text.empty()) {
    const ssize_t written = write(file, text.data(), text.size());
    if (written <= 0) break;
    text.remove_prefix(written);
  }
  close(file);
}

void PortLog::LogText(std::string_view text, int flags) const {
  if (!FEnabled) return;
  std::string line = (flags & WithTime ? Time() : "") + std::string(text);
  line.resize(std::min(line.size(), kLongestText));
  if (flags & WithEnd) line += "\r\n";
  Append(u".log", line);
}

void PortLog::LogAborted(std::string_view reason) const {
  LogText(reason, WithTime);
  LogText(" Aborted!", WithEnd);
}

void PortLog::LogData(Direction direction, Bytes data) const {
  if (!FEnabled) return;
  constexpr char kDigits[] = "0123456789ABCDEF";
  std::string line = Time() + kLabels[static_cast<int>(direction)] + " : ";
  line.reserve(line.size() + data.size() * 3 + 2);
  for (const uint8_t byte : data) {
    line += kDigits[byte >> 4];
    line += kDigits[byte & 15];
    line += ' ';
  }
  Append(u".log", line + "\r\n");
}

void PortLog::LogError(Direction direction, uint32_t error) const {
  if (!FEnabled) return;
  const std::string text = error == platform::ERROR_SUCCESS
                               ? "No error detected"
                               : '(' + std::to_string(error) + ") " + platform::ErrorText(error);
  Append(u".log", Time() + kLabels[static_cast<int>(direction)] + " : " + text + "\r\n");
}

void PortLog::LogStream(Bytes data) const {
  if (FEnabled && !data.empty())
    Append(u".stream", {reinterpret_cast<const char*>(data.data()), data.size()});
}

}  // namespace portmon
