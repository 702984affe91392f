#include "monitors/language/reports/log.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>

#include "base/little_endian.h"
#include "base/text.h"
#include "platform/files.h"

namespace vlm {
namespace {

// Returns the local time. `format` gets hours, minutes, seconds and milliseconds.
std::string Stamp(const char* format) {
  using namespace std::chrono;
  const auto now = system_clock::now();
  const std::time_t seconds = system_clock::to_time_t(now);
  const auto milli =
      static_cast<int>(duration_cast<milliseconds>(now.time_since_epoch()).count() % 1000);
  std::tm local{};
  localtime_r(&seconds, &local);
  char text[64];
  std::snprintf(text, sizeof text, format, local.tm_hour, local.tm_min, local.tm_sec, milli);
  return text;
}

std::string FolderName(std::u16string_view printerName) {
  std::string name = base::ToUtf8(printerName);
  std::ranges::replace_if(
      name, [](char c) { return std::string_view("\":/\\|*?").find(c) != std::string_view::npos; },
      '_');
  return name;
}

}  // namespace

void TLog::EnableLogging(std::u16string_view folder, std::u16string_view printerName) {
  const std::lock_guard guard(FLock);
  FFolder = platform::NativePath(folder) / FolderName(printerName);
  std::error_code ignored;
  std::filesystem::create_directories(FFolder / "PrintStreams", ignored);
  std::filesystem::create_directories(FFolder / "CommunicationData", ignored);
  FIsEnabled = true;
  NewStreamFile();
}

void TLog::NewStreamFile() {
  const std::filesystem::path counterFile = FFolder / "PrintStreams" / "counter.tmp";
  int32_t number = 0;
  char stored[sizeof number] = {};
  if (std::ifstream(counterFile, std::ios::binary).read(stored, sizeof stored))
    number = base::LoadLe<int32_t>(stored);
  if (number == INT32_MAX) number = 0;
  base::StoreLe<int32_t>(stored, number + 1);
  std::ofstream(counterFile, std::ios::binary).write(stored, sizeof stored);
  char name[32];
  std::snprintf(name, sizeof name, "%011d.prn", number);
  FStreamFile = FFolder / "PrintStreams" / name;
  const std::string line = Stamp("[%.2d:%.2d:%.2d:%.3d] ") + "Stream data: " + FStreamFile.native();
  Append(FFolder / "main.log", line + "\r\n");
}

void TLog::Append(const std::filesystem::path& path, std::string_view data) {
  std::ofstream(path, std::ios::binary | std::ios::app).write(data.data(), data.size());
}

void TLog::LogText(std::string_view text) {
  if (!FIsEnabled) return;
  const std::lock_guard guard(FLock);
  Append(FFolder / "main.log", Stamp("[%.2d:%.2d:%.2d:%.3d] ").append(text).append("\r\n"));
}

void TLog::LogStart(std::string_view name) {
  if (FIsEnabled) LogText("<Start: " + std::string(name) + ">");
}

void TLog::LogString(std::string_view name, std::string_view text) {
  if (FIsEnabled) LogText(std::string(name).append(" = ").append(text));
}

void TLog::LogValue(std::string_view name, int64_t value) {
  if (FIsEnabled) LogString(name, std::to_string(value));
}

void TLog::LogHex(std::string_view name, uint32_t value) {
  char text[16];
  std::snprintf(text, sizeof text, "%x", value);
  LogString(name, text);
}

void TLog::LogBool(std::string_view name, bool flag) {
  LogString(name, flag ? "True" : "False");
}

void TLog::StreamData(std::string_view data) {
  if (!FIsEnabled) return;
  const std::lock_guard guard(FLock);
  Append(FStreamFile, data);
}

void TLog::LogToPrinter(std::string_view data) {
  LogCommunication(data, "TO.tmp", "Communication data length (to printer): ");
}

void TLog::LogFromPrinter(std::string_view data) {
  LogCommunication(data, "FROM.tmp", "Communication data length (from printer): ");
}

void TLog::LogCommunication(std::string_view data, const char* file, const char* direction) {
  if (!FIsEnabled) return;
  std::unique_lock lock(FLock);
  const auto path = FFolder / "CommunicationData" / (Stamp("%.2d%.2d%.2d%.3d - ") + file);
  Append(path, data);
  lock.unlock();
  LogString("Communication data: ", path.native());
  LogValue(direction, static_cast<int64_t>(data.size()));
}

}  // namespace vlm
