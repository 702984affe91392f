// The interface between the spooler and its print monitors. A monitor is a shared library that
// exports InitializePrintMonitor2. A language monitor sits above a port monitor and calls it
// through the same table of functions.
#pragma once

#include <cstdint>

#include "platform/registry.h"
#include "platform/types.h"

namespace platform {

struct DOC_INFO_1 {
  const char16_t* pDocName;
  const char16_t* pOutputFile;
  const char16_t* pDatatype;
};

struct PORT_INFO_1 {
  char16_t* pName;
};

struct PORT_INFO_2 {
  char16_t* pPortName;
  char16_t* pMonitorName;
  char16_t* pDescription;
  uint32_t fPortType;
  uint32_t Reserved;
};

enum PortTypeFlag : uint32_t { PORT_TYPE_WRITE = 1, PORT_TYPE_READ = 2 };

// Timeouts in milliseconds. They are described for Device::SetTimeOuts in platform/devices.h.
struct COMMTIMEOUTS {
  uint32_t ReadIntervalTimeout;
  uint32_t ReadTotalTimeoutMultiplier;
  uint32_t ReadTotalTimeoutConstant;
  uint32_t WriteTotalTimeoutMultiplier;
  uint32_t WriteTotalTimeoutConstant;
};
inline constexpr uint32_t MAXDWORD = 0xFFFFFFFF;

enum RegistryAccess : uint32_t {
  KEY_READ = 0x20019,
  KEY_SET_VALUE = 0x2,
  KEY_ALL_ACCESS = 0xF003F
};

// The registry functions for a monitor. Keys are relative to the root key of the monitor. All
// functions return a result code. Sizes are in bytes, except for the names in fnEnumKey, whose
// sizes are in characters.
struct MONITORREG {
  uint32_t cbSize;
  uint32_t (*fnCreateKey)(Handle key, const char16_t* subKey, uint32_t options, uint32_t access,
                          Handle* result, uint32_t* disposition, Handle spooler);
  uint32_t (*fnOpenKey)(Handle key, const char16_t* subKey, uint32_t access, Handle* result,
                        Handle spooler);
  uint32_t (*fnCloseKey)(Handle key, Handle spooler);
  uint32_t (*fnDeleteKey)(Handle key, const char16_t* subKey, Handle spooler);
  uint32_t (*fnEnumKey)(Handle key, uint32_t index, char16_t* name, uint32_t* nameSize,
                        Handle spooler);
  uint32_t (*fnSetValue)(Handle key, const char16_t* name, uint32_t type, const void* data,
                         uint32_t size, Handle spooler);
  uint32_t (*fnQueryValue)(Handle key, const char16_t* name, uint32_t* type, void* data,
                           uint32_t* size, Handle spooler);
  uint32_t (*fnDeleteValue)(Handle key, const char16_t* name, Handle spooler);
};

// The parameter of InitializePrintMonitor2. It is valid until the monitor's pfnShutdown is called.
struct MONITORINIT {
  uint32_t cbSize;
  Handle hSpooler;
  Handle hckRegistryRoot;
  MONITORREG* pMonitorReg;
  bool bLocal;
};

// The functions of a monitor. Missing ones are null. If they fail, they return false and set the
// last error of the thread, except for XcvDataPort, which returns the result code.
struct MONITOR2 {
  uint32_t cbSize;  // 160
  bool (*pfnEnumPorts)(Handle monitor, const char16_t* server, uint32_t level, void* buffer,
                       uint32_t size, uint32_t* needed, uint32_t* returned);
  bool (*pfnOpenPort)(Handle monitor, const char16_t* name, Handle* port);
  bool (*pfnOpenPortEx)(Handle monitor, Handle lowerMonitor, const char16_t* portName,
                        const char16_t* printerName, Handle* port, MONITOR2* lower);
  bool (*pfnStartDocPort)(Handle port, const char16_t* printerName, uint32_t jobId, uint32_t level,
                          const DOC_INFO_1* document);
  bool (*pfnWritePort)(Handle port, const void* data, uint32_t size, uint32_t* written);
  bool (*pfnReadPort)(Handle port, void* buffer, uint32_t size, uint32_t* read);
  bool (*pfnEndDocPort)(Handle port);
  bool (*pfnClosePort)(Handle port);
  void* pfnAddPort;  // ports are added, changed and removed with the configuration functions
  void* pfnAddPortEx;
  void* pfnConfigurePort;
  void* pfnDeletePort;
  bool (*pfnGetPrinterDataFromPort)(Handle port, uint32_t controlId, const char16_t* valueName,
                                    const void* input, uint32_t inputSize, void* output,
                                    uint32_t outputSize, uint32_t* returned);
  bool (*pfnSetPortTimeOuts)(Handle port, const COMMTIMEOUTS* timeOuts, uint32_t reserved);
  bool (*pfnXcvOpenPort)(Handle monitor, const char16_t* object, uint32_t grantedAccess,
                         Handle* configuration);
  uint32_t (*pfnXcvDataPort)(Handle configuration, const char16_t* command, const void* input,
                             uint32_t inputSize, void* output, uint32_t outputSize,
                             uint32_t* needed);
  bool (*pfnXcvClosePort)(Handle configuration);
  void (*pfnShutdown)(Handle monitor);
  void* pfnSendRecvBidiDataFromPort;
};
static_assert(sizeof(MONITOR2) == 160);

// The one entry point of a monitor's library. Null when the monitor cannot start.
using InitializePrintMonitor2Function = MONITOR2* (*)(MONITORINIT* init, Handle* monitor);
inline constexpr char kMonitorEntryPoint[] = "InitializePrintMonitor2";

}  // namespace platform
