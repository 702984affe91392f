#include "printers/spooler_client.h"

#include "common/text/translate.h"
#include "driver/setup/install_driver.h"
#include "driver/setup/other_makes.h"
#include "packages/framework/forms/task_dialog.h"
#include "platform/driver_ui.h"
#include "platform/printer_handle.h"

namespace orv::printers {
namespace {

using namespace platform;

QString Text(const char16_t* text) {
  return text ? QString::fromUtf16(text) : QString();
}

PrinterHandleGuard Open(const QString& printer) {
  return PrinterHandleGuard(printer.toStdU16String().c_str());
}

// Calls `visit` for each entry. If the list cannot be read, there are no calls. `enumerate` is
// repeated until the buffer is large enough, because the list may grow in the meantime.
template <typename Info>
void ForEach(auto enumerate, auto visit) {
  std::vector<uint8_t> buffer;
  uint32_t needed = 0, count = 0;
  while (!enumerate(buffer.data(), static_cast<uint32_t>(buffer.size()), &needed, &count)) {
    if (GetLastError() != ERROR_INSUFFICIENT_BUFFER) return;
    buffer.resize(needed);
  }
  for (uint32_t i = 0; i < count; ++i) visit(reinterpret_cast<const Info*>(buffer.data())[i]);
}

}  // namespace

std::vector<TPrinterEntry> ListPrinters() {
  std::vector<TPrinterEntry> printers;
  ForEach<PRINTER_INFO_2>(EnumPrintersW, [&](const PRINTER_INFO_2& info) {
    printers.push_back({Text(info.pPrinterName), Text(info.pDriverName), Text(info.pPortName),
                        info.Status, info.cJobs});
  });
  return printers;
}

std::vector<TJobEntry> ListJobs(const QString& printer) {
  std::vector<TJobEntry> jobs;
  if (const PrinterHandleGuard open = printer.isEmpty() ? PrinterHandleGuard() : Open(printer))
    ForEach<JOB_INFO_1>(std::bind_front(EnumJobsW, open.Get()), [&](const JOB_INFO_1& info) {
      jobs.push_back(
          {info.JobId, Text(info.pDocument), Text(info.pStatus), info.Status, info.Size});
    });
  return jobs;
}

QStringList ListPorts() {
  QStringList ports;
  ForEach<PORT_INFO_1>(std::bind_front(EnumPortsW, 1),
                       [&](const PORT_INFO_1& info) { ports.append(Text(info.pName)); });
  return ports;
}

bool AddPrinter(const QString& name, const QString& model, const QString& port) {
  if (const thermdrv::OtherMake* const make = thermdrv::FindOtherMake(model.toStdU16String()))
    return AddPrinterOfOtherMake(*make, name.toStdU16String(), port.toStdU16String());
  return thermdrv::InstallDriver(model.toStdString()) &&
         AddPrinterW({.pPrinterName = name.toStdU16String().c_str(),
                      .pPortName = port.toStdU16String().c_str(),
                      .pDriverName = model.toStdU16String().c_str()});
}

bool RemovePrinter(const QString& name) {
  const PrinterHandleGuard printer = Open(name);
  return printer && DeletePrinter(printer.Get());
}

bool ControlJob(const QString& name, uint32_t job, JobControl control) {
  const PrinterHandleGuard printer = Open(name);
  return printer && SetJobW(printer.Get(), job, 0, nullptr, control);
}

bool EditDefaults(QWidget* parent, const QString& name) {
  const PrinterHandleGuard printer = Open(name);
  const int32_t size =
      printer ? DocumentPropertiesW(nullptr, printer.Get(), nullptr, 0, nullptr, 0) : -1;
  if (size < 0) return false;
  // Has room for the driver's private data.
  std::vector<DEVMODEW> settings(size / sizeof(DEVMODEW) + 1);
  const int32_t result = DocumentPropertiesW(parent, printer.Get(), settings.data(), size, nullptr,
                                             DM_IN_PROMPT | DM_OUT_BUFFER);
  return result == IDCANCEL ||
         (result == IDOK && SetPrinterW(printer.Get(), {.pDevMode = settings.data()}));
}

bool EditProperties(QWidget* parent, const QString& name) {
  const PrinterHandleGuard printer = Open(name);
  return printer && PrinterProperties(parent, printer.Get()) > 0;
}

QString LastErrorText() {
  switch (const uint32_t error = GetLastError()) {
    case ERROR_PRINTER_ALREADY_EXISTS:
    case ERROR_ALREADY_EXISTS:
      return Tr("The name is taken.");
    case ERROR_INVALID_PRINTER_NAME:
    case ERROR_INVALID_NAME:
      return Tr("The name is not valid. Use no commas or backslashes.");
    case ERROR_CONNECTION_REFUSED:
      return Tr("The printer refuses the connection. Check the port number.");
    case ERROR_PORT_UNREACHABLE:
      return Tr("No device has this address. Check it.");
    case ERROR_TIMEOUT:
      return Tr("There is no answer. Check the address, and whether the printer is on.");
    case ERROR_FILE_NOT_FOUND:
    case ERROR_INVALID_PORT_ATTRIBUTES:
      return Tr("The device was not found.");
    default:
      return Tr(ErrorText(error).c_str());
  }
}

bool Report(QWidget* parent, bool succeeded, const char* failure) {
  if (succeeded) return true;
  const QString reason = LastErrorText();
  ShowError(parent, Tr(failure) + u'\n' + reason);
  return false;
}

}  // namespace orv::printers
