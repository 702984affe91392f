// A job on an installed printer, which is either a CUPS queue or a printer of our own driver. The
// functions throw EzelPrinter, but End returns the errors of CUPS in its result. The object must be
// owned by a shared pointer, because End copies that pointer.
#pragma once

#include <QFuture>
#include <QPainter>
#include <QPrinter>
#include <memory>

#include "common/errors.h"

namespace orv {

class TzelDocument;
class TzelGDIPrinterDevice;

class EzelPrinter : public Ezel {
 public:
  using Ezel::Ezel;
};

class TPrinterJob : public std::enable_shared_from_this<TPrinterJob> {
 public:
  // Opens the printer with the device's settings. Nothing is printed yet.
  TPrinterJob(const QString& printerName, const TzelGDIPrinterDevice& settings);

  // The painter's coordinates are dots, counted from the corner of the paper. If End is not called,
  // the job ends when this object is destroyed.
  QPainter& Begin(const TzelDocument& document, int copies);
  void NewPage();
  // Passes the job to the printer. With CUPS, this takes seconds for a long job, so it happens in
  // another thread, which keeps this object alive. The result is the error message of CUPS, or
  // empty. With our own driver, an error is thrown, and the result is always empty.
  QFuture<QString> End();

 private:
  void Require(bool succeeded) const;

  QString FName;
  std::unique_ptr<QPrinter> FPrinter;
  QPainter FCanvas;
};

}  // namespace orv
