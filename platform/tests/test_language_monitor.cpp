// A language monitor that tests the limits of the interface: it uses every callback of the spooler,
// refuses a first attempt, stops the second because the job is paused for a moment, accepts data in
// small pieces or not at all, and reports each job as printed.
#include <algorithm>
#include <atomic>
#include <cstring>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "platform/job_outcome.h"
#include "platform/spooler.h"

namespace {

using namespace platform;

struct Port {
  MONITOR2 Lower;
  Handle LowerPort = nullptr;
  std::u16string Printer;
  uint32_t JobId = 0;
  uint32_t Calls = 0;
  bool HasPaused = false, IsStopped = false;
};

Port& PortOf(Handle port) {
  return *static_cast<Port*>(port);
}

bool AskEverything(const Port& port) {
  Handle printer = nullptr;
  uint32_t needed = 0, count = 0;
  std::vector<JOB_INFO_1> job(10);
  DEVMODEW devMode;
  const bool answered =
      OpenPrinterW(port.Printer.c_str(), &printer) &&
      GetJobW(printer, port.JobId, 1, job.data(), sizeof(JOB_INFO_1) * 10, &needed) &&
      DocumentPropertiesW(printer, nullptr, &devMode, sizeof devMode, DM_OUT_BUFFER) > 0 &&
      !EnumPortsW(1, nullptr, 0, &needed, &count) && GetLastError() == ERROR_INSUFFICIENT_BUFFER;
  ClosePrinter(printer);
  return answered;
}

bool OpenPortEx(Handle, Handle lowerMonitor, const char16_t* name, const char16_t* printer,
                Handle* port, MONITOR2* lower) {
  auto* const opened = new Port{*lower, nullptr, printer};
  *port = opened;
  return lower->pfnOpenPort(lowerMonitor, name, &opened->LowerPort);
}

bool StartDocPort(Handle handle, const char16_t* printer, uint32_t jobId, uint32_t level,
                  const DOC_INFO_1* document) {
  Port& port = PortOf(handle);
  port.Printer = printer;
  port.JobId = jobId;
  if (!AskEverything(port)) return false;
  if (port.Calls++ == 0) return Fail(ERROR_BUSY);
  port.IsStopped = false;
  return port.Lower.pfnStartDocPort(port.LowerPort, printer, jobId, level, document);
}

// The user pauses the job while the printer is asked for its status, and resumes it at once.
void PauseForAMoment(Port& port) {
  const PrinterQuestion question;
  uint32_t written = 0;
  port.Lower.pfnWritePort(port.LowerPort, "?", 1, &written);
  const auto control = [&](uint32_t command) {
    std::thread([&] {
      Handle printer = nullptr;
      OpenPrinterW(port.Printer.c_str(), &printer);
      SetJobW(printer, port.JobId, 0, nullptr, command);
      ClosePrinter(printer);
    }).join();
  };
  control(JOB_CONTROL_PAUSE);
  port.IsStopped = IsJobDeleted(port.JobId);
  control(JOB_CONTROL_RESUME);
}

bool WritePort(Handle handle, const void* data, uint32_t size, uint32_t* written) {
  Port& port = PortOf(handle);
  constexpr uint32_t kPiece = 7000;
  *written = 0;
  if (!std::exchange(port.HasPaused, true)) PauseForAMoment(port);
  if (port.IsStopped) return Fail(ERROR_WRITE_FAULT);
  if (++port.Calls % 3 == 0) return true;
  port.Lower.pfnWritePort(port.LowerPort, data, std::min(size, kPiece), written);
  return true;
}

bool EndDocPort(Handle handle) {
  const Port& port = PortOf(handle);
  port.Lower.pfnEndDocPort(port.LowerPort);
  Handle printer = nullptr;
  OpenPrinterW(port.Printer.c_str(), &printer);
  SetJobW(printer, port.JobId, 0, nullptr, JOB_CONTROL_SENT_TO_PRINTER);
  SetJobW(printer, port.JobId, 0, nullptr, JOB_CONTROL_LAST_PAGE_EJECTED);
  ClosePrinter(printer);
  return true;
}

bool ClosePort(Handle handle) {
  const Port& port = PortOf(handle);
  port.Lower.pfnClosePort(port.LowerPort);
  delete &port;
  return true;
}

// The name "Ask" followed by bytes sends these bytes to the port and returns the reply.
bool GetPrinterDataFromPort(Handle handle, uint32_t, const char16_t* name, const void*, uint32_t,
                            void* output, uint32_t size, uint32_t* returned) {
  const Port& port = PortOf(handle);
  const std::u16string_view value = name;
  if (!value.starts_with(u"Ask")) return Fail(ERROR_INVALID_PARAMETER);
  const std::string request(value.begin() + 3, value.end());
  const DOC_INFO_1 document{u"SettingsDoc", nullptr, u"RAW"};
  if (!port.Lower.pfnStartDocPort(port.LowerPort, port.Printer.c_str(), 0, 1, &document))
    return false;
  const COMMTIMEOUTS timeOuts{20, 0, 10000, 0, 10000};
  uint32_t written = 0;
  const bool answered =
      port.Lower.pfnSetPortTimeOuts(port.LowerPort, &timeOuts, 0) &&
      port.Lower.pfnWritePort(port.LowerPort, request.data(), request.size(), &written) &&
      port.Lower.pfnReadPort(port.LowerPort, output, size, returned);
  port.Lower.pfnEndDocPort(port.LowerPort);
  return answered;
}

}  // namespace

extern "C" __attribute__((visibility("default"))) MONITOR2* InitializePrintMonitor2(
    MONITORINIT*, Handle* monitor) {
  static MONITOR2 table{};
  table.cbSize = sizeof table;
  table.pfnOpenPortEx = OpenPortEx;
  table.pfnStartDocPort = StartDocPort;
  table.pfnWritePort = WritePort;
  table.pfnEndDocPort = EndDocPort;
  table.pfnClosePort = ClosePort;
  table.pfnGetPrinterDataFromPort = GetPrinterDataFromPort;
  *monitor = nullptr;
  return &table;
}
