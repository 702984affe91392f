// The diagnostic files of one printer, written for jobs that name a folder for them: "main.log",
// the jobs as they went out below "PrintStreams", and every exchange with the printer below
// "CommunicationData". What cannot be written is left out; a log never stops a job.
#pragma once

#include <atomic>
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>

namespace vlm {

class TLog {
 public:
  // `folder` is a stored path; a folder of the printer's name is made in it.
  void EnableLogging(std::u16string_view folder, std::u16string_view printerName);
  void DisableLogging() { FIsEnabled = false; }
  bool IsEnabled() const { return FIsEnabled; }

  // This function and the next six write a line to the main log.
  void LogText(std::string_view text);
  void LogStart(std::string_view name);
  void LogEnd() { LogText("<End>"); }
  void LogValue(std::string_view name, int64_t value);
  void LogHex(std::string_view name, uint32_t value);
  void LogBool(std::string_view name, bool flag);
  void LogString(std::string_view name, std::string_view text);

  // Logs bytes of the job as they were sent.
  void StreamData(std::string_view data);
  // Logs bytes that were sent to the printer, in a new file for each call.
  void LogToPrinter(std::string_view data);
  // Logs bytes that were received from the printer, in a new file for each call.
  void LogFromPrinter(std::string_view data);

 private:
  void NewStreamFile();
  void LogCommunication(std::string_view data, const char* file, const char* direction);
  void Append(const std::filesystem::path& path, std::string_view data);

  std::atomic<bool> FIsEnabled = false;
  std::mutex FLock;  // guards the fields below
  std::filesystem::path FFolder;
  std::filesystem::path FStreamFile;
};

// Logs the beginning and the end of a function, independent of how it is left.
class LogScope {
 public:
  LogScope(TLog& log, std::string_view name) : FLog(log) { log.LogStart(name); }
  LogScope(const LogScope&) = delete;
  LogScope& operator=(const LogScope&) = delete;
  ~LogScope() { FLog.LogEnd(); }

 private:
  TLog& FLog;
};

}  // namespace vlm
