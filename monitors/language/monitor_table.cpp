// The functions of the language monitor that the spooler calls.
#include "monitors/language/port/printer_protocol.h"
#include "monitors/language/port_record.h"
#include "monitors/language/two_way_requests.h"
#include "orvvlm64_export.h"
#include "platform/entry_point.h"

namespace vlm {
namespace {

using platform::Fail;
using platform::Handle;
using platform::kEntryPoint;
using Purpose = MonitorPortRecord::Purpose;

std::string_view Bytes(const void* data, uint32_t size) {
  return {static_cast<const char*>(data), data ? size : 0};
}

bool OpenPortEx(Handle, Handle lowerContext, const char16_t* portName, const char16_t* printerName,
                Handle* port, platform::MONITOR2* lower) {
  if (!port) return Fail(platform::ERROR_INVALID_PARAMETER);
  *port = nullptr;
  if (!lower || !lower->pfnOpenPort || !lower->pfnStartDocPort || !lower->pfnWritePort ||
      !lower->pfnReadPort || !lower->pfnClosePort)
    return Fail(platform::ERROR_INVALID_PRINT_MONITOR);
  if (!portName || !printerName) return Fail(platform::ERROR_INVALID_PARAMETER);
  auto system = CSystemWorking::Open(*lower, lowerContext, portName);
  if (!system) return false;
  *port = new MonitorPortRecord(std::move(system), portName, printerName);
  return true;
}

// Starts a document. If the printer's settings belong to another driver, the job fails without an
// error code, because waiting would not help.
bool StartDocPort(Handle handle, const char16_t* printerName, uint32_t jobId, uint32_t level,
                  const platform::DOC_INFO_1* document) {
  MonitorPortRecord* const port = MonitorPortRecord::Of(handle);
  if (!port || !printerName) return false;
  const auto protocol = QueryPrinterProtocol(printerName);
  if (!protocol) return false;
  TPortHandlerClass* const handler = port->FindOrCreateHandler(protocol->Code, Purpose::Job);
  if (!handler || !handler->StartDocument(printerName, jobId, level, document)) return false;
  port->SetCurrentHandler(handler);
  return true;
}

bool WritePort(Handle handle, const void* data, uint32_t size, uint32_t* written) {
  MonitorPortRecord* const port = MonitorPortRecord::Of(handle);
  if (!port || !written) return Fail(platform::ERROR_INVALID_PARAMETER);
  *written = 0;
  if (port->GetPort().ExchangeState == PortExchangeState::JobStarting)
    return Fail(platform::ERROR_BUSY);
  TPortHandlerClass* const handler = port->CurrentHandler();
  if (!handler) return Fail(platform::ERROR_INVALID_PARAMETER);
  platform::SetLastError(platform::ERROR_SUCCESS);
  size_t taken = 0;
  const bool success = handler->WritePortData(Bytes(data, size), taken);
  *written = static_cast<uint32_t>(std::min<size_t>(taken, size));
  return success;
}

// Never returns any data. Programs get the printer's answers through their requests.
bool ReadPort(Handle, void*, uint32_t, uint32_t* read) {
  if (read) *read = 0;
  return true;
}

bool EndDocPort(Handle handle) {
  MonitorPortRecord* const port = MonitorPortRecord::Of(handle);
  if (!port) return Fail(platform::ERROR_INVALID_PARAMETER);
  TPortHandlerClass* const handler = port->CurrentHandler();
  port->SetCurrentHandler(nullptr);
  return handler ? handler->EndDocument() : Fail(platform::ERROR_INVALID_PARAMETER);
}

bool ClosePort(Handle handle) {
  MonitorPortRecord* const port = MonitorPortRecord::Of(handle);
  if (!port) return Fail(platform::ERROR_INVALID_PARAMETER);
  delete port;
  return true;
}

bool GetPrinterDataFromPort(Handle handle, uint32_t, const char16_t* valueName, const void*,
                            uint32_t, void* output, uint32_t outputSize, uint32_t* returned) {
  MonitorPortRecord* const port = MonitorPortRecord::Of(handle);
  if (returned) *returned = 0;
  if (!port || !valueName) return Fail(platform::ERROR_INVALID_PARAMETER);
  size_t size = 0;
  const std::span buffer(static_cast<char*>(output), output ? outputSize : 0);
  const bool success = AnswerRequest(*port, valueName, buffer, size);
  if (returned) *returned = static_cast<uint32_t>(size);
  return success;
}

void Shutdown(Handle) {}

}  // namespace
}  // namespace vlm

extern "C" ORVVLM64_EXPORT platform::MONITOR2* InitializePrintMonitor2(platform::MONITORINIT* init,
                                                                       platform::Handle* monitor) {
  using namespace vlm;
  static platform::MONITOR2 table = [] {
    platform::MONITOR2 functions{};
    functions.cbSize = sizeof functions;
    functions.pfnOpenPortEx = kEntryPoint<OpenPortEx>;
    functions.pfnStartDocPort = kEntryPoint<StartDocPort>;
    functions.pfnWritePort = kEntryPoint<WritePort>;
    functions.pfnReadPort = kEntryPoint<ReadPort>;
    functions.pfnEndDocPort = kEntryPoint<EndDocPort>;
    functions.pfnClosePort = kEntryPoint<ClosePort>;
    functions.pfnGetPrinterDataFromPort = kEntryPoint<GetPrinterDataFromPort>;
    functions.pfnShutdown = kEntryPoint<Shutdown>;
    return functions;
  }();
  if (!init || !monitor) {
    platform::SetLastError(platform::ERROR_INVALID_PARAMETER);
    return nullptr;
  }
  platform::SetLastError(platform::ERROR_SUCCESS);
  return &table;
}
