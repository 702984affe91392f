// The spooler's functions for programs, drivers and monitors: printers with their data and forms,
// ports, monitors and jobs. Functions that return false store a result code as the thread's last
// error. If a buffer is too small, they fail with ERROR_INSUFFICIENT_BUFFER and return the required
// size. In a buffer, the structures come first, followed by their texts.
#pragma once

#include <cstdint>

#include "platform/devmode.h"
#include "platform/monitor.h"
#include "platform/types.h"

namespace platform {

// ---- Printers

enum PrinterAccess : uint32_t {
  SERVER_ACCESS_ADMINISTER = 0x1,
  PRINTER_ACCESS_ADMINISTER = 0x4,
  PRINTER_ACCESS_USE = 0x8,
  PRINTER_ALL_ACCESS = 0xF000C,
};

struct PRINTER_DEFAULTS {
  const char16_t* pDatatype;
  const DEVMODEW* pDevMode;
  uint32_t DesiredAccess;
};

struct PRINTER_INFO_2 {
  const char16_t* pPrinterName;
  const char16_t* pPortName;
  const char16_t* pDriverName;
  const char16_t* pComment;
  const char16_t* pDatatype;
  const DEVMODEW* pDevMode;  // the printer's default settings; may be null
  // The following fields are set by the spooler, and ignored if callers set them.
  uint32_t Attributes;  // PrinterAttribute
  uint32_t Status;      // PrinterStatus
  uint32_t cJobs;
};

enum PrinterAttribute : uint32_t {
  PRINTER_ATTRIBUTE_ENABLE_BIDI = 0x800,  // jobs pass the driver's language monitor
};

enum PrinterStatus : uint32_t {
  PRINTER_STATUS_ERROR = 0x2,     // a job has failed, and waits until it is restarted or deleted
  PRINTER_STATUS_OFFLINE = 0x80,  // the printer cannot be reached, and its jobs wait
  PRINTER_STATUS_PRINTING = 0x400,
};

// Opens a printer, or a monitor's configuration by the name ",XcvMonitor <monitor>" or
// ",XcvPort <port>". Without defaults the access is PRINTER_ACCESS_USE; a monitor asks for
// SERVER_ACCESS_ADMINISTER before it changes a port.
ORVPLATFORM_EXPORT bool OpenPrinterW(const char16_t* name, Handle* printer,
                                     const PRINTER_DEFAULTS* defaults = nullptr);
ORVPLATFORM_EXPORT bool ClosePrinter(Handle printer);

// The driver and the port must exist; the port "LPT1:" always does.
ORVPLATFORM_EXPORT bool AddPrinterW(const PRINTER_INFO_2& printer);
// Deletes the printer with its jobs and its printer data.
ORVPLATFORM_EXPORT bool DeletePrinter(Handle printer);
ORVPLATFORM_EXPORT bool EnumPrintersW(void* buffer, uint32_t size, uint32_t* needed,
                                      uint32_t* returned);  // PRINTER_INFO_2
ORVPLATFORM_EXPORT bool GetPrinterW(Handle printer, void* buffer, uint32_t size, uint32_t* needed);
// Null fields do not change. If the port changes, waiting jobs move to the new one. The name cannot
// be changed.
ORVPLATFORM_EXPORT bool SetPrinterW(Handle printer, const PRINTER_INFO_2& info);

enum DocumentPropertiesMode : uint32_t { DM_OUT_BUFFER = 2 };

// With mode 0, returns the size of the printer's default DEVMODEW including the private part. With
// DM_OUT_BUFFER, copies it to `output`, which has `size` bytes. Returns a negative number if it
// fails.
ORVPLATFORM_EXPORT int32_t DocumentPropertiesW(Handle printer, const char16_t* deviceName,
                                               DEVMODEW* output, uint32_t size, uint32_t mode);

// ---- Printer data. Each returns a result code. Key names are relative to the printer, and a text
// always comes back with its terminator. A value of PrinterDriverData that is not stored is asked
// of the printer's language monitor, which is how programs talk to the printer itself.

inline constexpr char16_t kPrinterDriverData[] = u"PrinterDriverData";

ORVPLATFORM_EXPORT uint32_t GetPrinterDataW(Handle printer, const char16_t* valueName,
                                            uint32_t* type, void* data, uint32_t size,
                                            uint32_t* needed);
ORVPLATFORM_EXPORT uint32_t SetPrinterDataW(Handle printer, const char16_t* valueName,
                                            uint32_t type, const void* data, uint32_t size);
ORVPLATFORM_EXPORT uint32_t GetPrinterDataExW(Handle printer, const char16_t* keyName,
                                              const char16_t* valueName, uint32_t* type, void* data,
                                              uint32_t size, uint32_t* needed);
ORVPLATFORM_EXPORT uint32_t SetPrinterDataExW(Handle printer, const char16_t* keyName,
                                              const char16_t* valueName, uint32_t type,
                                              const void* data, uint32_t size);
ORVPLATFORM_EXPORT uint32_t DeletePrinterDataExW(Handle printer, const char16_t* keyName,
                                                 const char16_t* valueName);
ORVPLATFORM_EXPORT uint32_t DeletePrinterKeyW(Handle printer, const char16_t* keyName);

// ---- Drivers

struct DRIVER_INFO_2 {
  const char16_t* pName;
  const char16_t* pDriverPath;  // the rendering library
  const char16_t* pDataFile;
  const char16_t* pConfigFile;   // the user-interface library
  const char16_t* pMonitorName;  // the language monitor, or null
};

ORVPLATFORM_EXPORT bool AddPrinterDriverW(const DRIVER_INFO_2& driver);
ORVPLATFORM_EXPORT bool DeletePrinterDriverW(const char16_t* name);
ORVPLATFORM_EXPORT bool GetPrinterDriverW(Handle printer, void* buffer, uint32_t size,
                                          uint32_t* needed);  // DRIVER_INFO_2

// ---- Forms. Paper number N of a DEVMODEW is the N-th form: the built-in ones stand first, in the
// order of the well-known paper numbers, and new ones are added at the end.

struct FORM_INFO_1 {
  uint32_t Flags;  // 0 added by a user, 1 built in, 2 added by a printer's driver
  const char16_t* pName;
  struct {
    int32_t cx, cy;
  } Size;  // thousandths of a millimetre
  struct {
    int32_t left, top, right, bottom;
  } ImageableArea;
};

ORVPLATFORM_EXPORT bool EnumFormsW(Handle printer, uint32_t level, void* buffer, uint32_t size,
                                   uint32_t* needed, uint32_t* returned);
ORVPLATFORM_EXPORT bool AddFormW(Handle printer, const FORM_INFO_1& form);
ORVPLATFORM_EXPORT bool DeleteFormW(Handle printer, const char16_t* name);

// ---- Monitors and ports

struct MONITOR_INFO_2 {
  const char16_t* pName;
  const char16_t* pDLLName;  // a host path, or a library name beside the program
};

ORVPLATFORM_EXPORT bool AddMonitorW(const MONITOR_INFO_2& monitor);
ORVPLATFORM_EXPORT bool DeleteMonitorW(const char16_t* name);

// Lists the ports of all monitors as PORT_INFO_1 or PORT_INFO_2, depending on the level.
ORVPLATFORM_EXPORT bool EnumPortsW(uint32_t level, void* buffer, uint32_t size, uint32_t* needed,
                                   uint32_t* returned);

// Sends a configuration command to the monitor that OpenPrinterW named. `status` receives the
// monitor's result code; the call itself fails only when it does not reach the monitor.
ORVPLATFORM_EXPORT bool XcvDataW(Handle configuration, const char16_t* command, const void* input,
                                 uint32_t inputSize, void* output, uint32_t outputSize,
                                 uint32_t* needed, uint32_t* status);

// ---- Jobs

enum JobControl : uint32_t {
  JOB_CONTROL_PAUSE = 1,  // a job of which the printer has a part is still printed to its end
  JOB_CONTROL_RESUME = 2,
  JOB_CONTROL_RESTART = 4,
  JOB_CONTROL_DELETE = 5,
  JOB_CONTROL_SENT_TO_PRINTER = 6,
  JOB_CONTROL_LAST_PAGE_EJECTED = 7,
  JOB_CONTROL_RELEASE = 9,
};

enum JobStatus : uint32_t {
  JOB_STATUS_PAUSED = 0x1,
  JOB_STATUS_ERROR = 0x2,
  JOB_STATUS_DELETING = 0x4,
  JOB_STATUS_SPOOLING = 0x8,
  JOB_STATUS_PRINTING = 0x10,
  JOB_STATUS_OFFLINE = 0x20,  // the job waits because the printer cannot be reached
  JOB_STATUS_PRINTED = 0x80,
  JOB_STATUS_RESTART = 0x800,
  JOB_STATUS_COMPLETE = 0x1000,
};

struct JOB_INFO_1 {
  uint32_t JobId;
  const char16_t* pPrinterName;
  const char16_t* pDocument;
  const char16_t* pDatatype;
  const char16_t* pStatus;  // if this text is set, it replaces Status
  uint32_t Status;
  uint32_t Position;  // position in the queue, counted from 1; only set by EnumJobsW
  uint64_t Size;      // bytes spooled
};

// Starts a job and returns its number, or 0 if it fails. The data is sent to the printer unchanged,
// so the only datatype is "RAW", and there is no output file. Printing begins after EndDocPrinter.
ORVPLATFORM_EXPORT uint32_t StartDocPrinterW(Handle printer, uint32_t level,
                                             const DOC_INFO_1* document);
ORVPLATFORM_EXPORT bool WritePrinter(Handle printer, const void* data, uint32_t size,
                                     uint32_t* written);
ORVPLATFORM_EXPORT bool EndDocPrinter(Handle printer);
// Discards the job that is being written.
ORVPLATFORM_EXPORT bool AbortPrinter(Handle printer);

ORVPLATFORM_EXPORT bool EnumJobsW(Handle printer, void* buffer, uint32_t size, uint32_t* needed,
                                  uint32_t* returned);  // JOB_INFO_1
ORVPLATFORM_EXPORT bool GetJobW(Handle printer, uint32_t jobId, uint32_t level, void* buffer,
                                uint32_t size, uint32_t* needed);
// Returns whether sending the job must be stopped, because it was deleted, restarted or paused
// before its first byte, or because the spooler is being stopped. Monitors call this function while
// they are waiting for a printer.
ORVPLATFORM_EXPORT bool IsJobDeleted(uint32_t jobId);
// Returns whether a job's status text is a reason why the job waits. Some printers also report that
// they are ready.
inline bool IsReasonToWait(std::u16string_view statusText) {
  return !statusText.empty() && statusText != u"Online";
}
// Applies `control`, a JobControl. Level 1 also takes the status text from `job`, whose Position
// must be 0, as a job cannot change its place in the queue.
ORVPLATFORM_EXPORT bool SetJobW(Handle printer, uint32_t jobId, uint32_t level,
                                const JOB_INFO_1* job, uint32_t control);

// ---- Start and stop

// The spooler runs inside the calling program. Starting it loads the monitors and continues the
// jobs that an earlier run left. Any call above starts it when needed.
ORVPLATFORM_EXPORT void StartSpooler();
// Waits this long for the jobs to be printed, then stops the monitors. The remaining jobs stay on
// disk for the next start. A partly sent job then has the error status, because printing it again
// could print labels twice. It waits until it is restarted or deleted.
ORVPLATFORM_EXPORT void StopSpooler(uint32_t milliseconds = 10000);
// Returns whether this program has sent a part of a job but has not finished it.
ORVPLATFORM_EXPORT bool IsSendingJob();

}  // namespace platform
