// The spooler's printers, jobs and ports as plain lists, and the changes that require several
// calls. Functions that return false store an error code as the thread's last error.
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

  // Returns whether the spooler is trying to print the job, but the printer does not accept it.
  // StatusText contains the reason.
  bool IsHeldUp() const {
    return Status & platform::JOB_STATUS_PRINTING &&
           platform::IsReasonToWait(StatusText.toStdU16String());
  }
};

std::vector<TPrinterEntry> ListPrinters();
std::vector<TJobEntry> ListJobs(const QString& printer);
QStringList ListPorts();

// Also installs the driver that `model` needs, which can be the driver of another manufacturer.
bool AddPrinter(const QString& name, const QString& model, const QString& port);
bool RemovePrinter(const QString& name);
bool ControlJob(const QString& printer, uint32_t job, platform::JobControl control);

// Opens the driver's printing preferences. OK makes them the printer's defaults.
bool EditDefaults(QWidget* parent, const QString& printer);
// Opens the driver's sheet of printer properties.
bool EditProperties(QWidget* parent, const QString& printer);

// Describes the calling thread's last error to the user.
QString LastErrorText();
// Returns `succeeded`. When it is false, shows the text of the key `failure` and the last error.
bool Report(QWidget* parent, bool succeeded, const char* failure);

}  // namespace orv::printers
