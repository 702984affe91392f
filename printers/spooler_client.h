// The spooler's printers, jobs and ports as plain lists, and the changes that take several calls.
// Functions that answer false leave a result code in the thread's last error.
#pragma once

#include <QStringList>
#include <vector>

#include "platform/spooler.h"

class QWidget;

namespace orv::printers {

struct TPrinterEntry {
  QString Name;
  QString Model;
  QString Port;
  uint32_t Status = 0;  // platform::PrinterStatus
  uint32_t JobCount = 0;
};

struct TJobEntry {
  uint32_t Id = 0;
  QString Document;
  QString StatusText;
  uint32_t Status = 0;  // platform::JobStatus
  uint64_t Size = 0;

  // Its turn has come, but the printer does not take it; StatusText tells why.
  bool IsHeldUp() const { return Status & platform::JOB_STATUS_PRINTING && !StatusText.isEmpty(); }
};

std::vector<TPrinterEntry> ListPrinters();
std::vector<TJobEntry> ListJobs(const QString& printer);
QStringList ListPorts();

// Installs the driver of the model or other make too.
bool AddPrinter(const QString& name, const QString& model, const QString& port);
bool RemovePrinter(const QString& name);
bool ControlJob(const QString& printer, uint32_t job, platform::JobControl control);

// The driver's two sheets. What the first is left with becomes the printer's defaults.
bool EditDefaults(QWidget* parent, const QString& printer);
bool EditProperties(QWidget* parent, const QString& printer);

// What the thread's last error means.
QString LastErrorText();
// Shows `failure`, which is a key, and the last error, unless the call has succeeded.
bool Report(QWidget* parent, bool succeeded, const char* failure);

}  // namespace orv::printers
