#include "monitors/port/port_job.h"

#include <chrono>
#include <ctime>
#include <thread>

namespace portmon {
namespace {

using Direction = PortLog::Direction;
using Flags = PortLog::Flags;

std::unique_ptr<PortChannel> OpenChannel(const ChannelContext& context,
                                         const DocumentFields& fields) {
  switch (context.Settings.Type) {
    case PortType::Serial:
      return OpenSerialPort(context);
    case PortType::Parallel:
      return OpenParallelPort(context);
    case PortType::Usb:
      return OpenUsbPort(context);
    default:
      return OpenTcpChannel(context, fields);
  }
}

PortLog::Bytes BytesOf(const void* data, uint32_t size) {
  return {static_cast<const uint8_t*>(data), size};
}

}  // namespace

PortJob::PortJob(const std::u16string& portName, const PortSettings& settings,
                 platform::PrinterHandleGuard printer, uint32_t jobId)
    : FSettings(settings),
      FLog(portName, settings.Logging),
      FPrinter(std::move(printer)),
      FJobId(jobId) {}

std::unique_ptr<PortJob> PortJob::Start(const std::u16string& portName,
                                        const PortSettings& settings, const char16_t* printerName,
                                        uint32_t jobId, const platform::DOC_INFO_1* document) {
  platform::PrinterHandleGuard printer(printerName);
  if (!printer) {
    const uint32_t error = platform::GetLastError();
    PortLog(portName, settings.Logging).LogAborted("StartDocPort: OpenPrinter failed!");
    platform::SetLastError(error);
    return nullptr;
  }
  std::unique_ptr<PortJob> job(new PortJob(portName, settings, std::move(printer), jobId));
  char timeout[32];
  std::snprintf(timeout, sizeof timeout, "----TO(%03d)----", settings.CloseSocketTimeout);
  job->LogBoundary("Started", timeout);
  const ChannelContext context{job->FSettings, job->FLog,
                               [job = job.get()] { return job->IsGivenUp(); }};
  const char16_t* const name = document ? document->pDocName : nullptr;
  job->FChannel = OpenChannel(context, ReadDocumentFields(name ? name : u""));
  if (job->FChannel) return job;
  const uint32_t error = platform::GetLastError();
  job.reset();
  platform::SetLastError(error);
  return nullptr;
}

void PortJob::LogBoundary(const char* what, const char* tail) const {
  const std::time_t now = std::time(nullptr);
  std::tm utc{};
  gmtime_r(&now, &utc);
  char line[128];
  std::snprintf(line, sizeof line,
                "---------------   Job ID: %u %s : %02d-%02d-%d %02d:%02d:%02d   %s", FJobId, what,
                utc.tm_mday, utc.tm_mon + 1, utc.tm_year + 1900, utc.tm_hour, utc.tm_min,
                utc.tm_sec, tail);
  FLog.LogText(line, Flags::WithEnd);
}

bool PortJob::Refuse(const char* reason) const {
  FLog.LogAborted(reason);
  return platform::Fail(platform::ERROR_INVALID_PARAMETER);
}

bool PortJob::Write(const void* data, uint32_t size, uint32_t* written) {
  if (!data) return Refuse("WritePort: Data buffer not present.");
  if (!written) return Refuse("WritePort: Sent data size variable not present.");
  *written = 0;
  platform::SetLastError(platform::ERROR_SUCCESS);
  const bool success = FChannel->Write(data, size, written);
  const uint32_t error = platform::GetLastError();
  const auto direction = FSettings.IsTcp() ? Direction::SocketSending : Direction::Sending;
  FLog.LogStream(BytesOf(data, *written));
  if (success)
    FLog.LogData(direction, BytesOf(data, *written));
  else
    FLog.LogError(direction, error);
  platform::SetLastError(error);
  return success;
}

bool PortJob::Read(void* buffer, uint32_t size, uint32_t* read) {
  if (!buffer) return Refuse("ReadPort: Data buffer not present");
  if (size == 0) return Refuse("ReadPort: Buffer lenght 0");
  if (!read) return Refuse("ReadPort: Read data size variable not present");
  *read = 0;
  platform::SetLastError(platform::ERROR_SUCCESS);
  const int32_t delay = FSettings.Download ? FSettings.DownloadTimeout : FSettings.PrintingTimeout;
  if (FSettings.Type != PortType::Tcp && delay > 0)
    std::this_thread::sleep_for(std::chrono::milliseconds(delay));
  const bool success = FChannel->Read(buffer, size, read);
  const uint32_t error = platform::GetLastError();
  const auto direction = FSettings.IsTcp() ? Direction::SocketReceived : Direction::Received;
  if (success)
    FLog.LogData(direction, BytesOf(buffer, *read));
  else
    FLog.LogError(direction, error);
  platform::SetLastError(error);
  return success;
}

// Returns whether to stop waiting. A job may wait for its printer without a limit, but a document
// that only contains a status request may not.
bool PortJob::IsGivenUp() const {
  return FJobId != 0 ? platform::IsJobDeleted(FJobId)
                     : std::chrono::steady_clock::now() >= FTalkEnd;
}

bool PortJob::End() {
  FTalkEnd = std::chrono::steady_clock::now() + std::chrono::seconds(FSettings.CloseSocketTimeout);
  platform::SetLastError(platform::ERROR_SUCCESS);
  const bool success = FChannel->Close();
  const uint32_t error = platform::GetLastError();
  if (success) {
    LogBoundary("Stopped", "---------------\r\n");
    if (FJobId != 0)
      platform::SetJobW(FPrinter.Get(), FJobId, 0, nullptr, platform::JOB_CONTROL_SENT_TO_PRINTER);
  } else {
    FLog.LogText(" Aborted!", Flags::WithEnd);
  }
  platform::SetLastError(error);
  return success;
}

}  // namespace portmon
