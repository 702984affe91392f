// A job on an installed printer, which is either a CUPS queue or a printer of our own driver. All
// functions throw EzelPrinter. The object must be owned by a shared pointer, because End copies
// that pointer.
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
  // Opens the printer of that name with the device's settings; nothing is printed yet.
  TPrinterJob(const QString& printerName, const TzelGDIPrinterDevice& settings);

  // The painter's coordinates are dots, counted from the corner of the paper. If End is not called,
  // the job ends when this object is destroyed.
  QPainter& Begin(const TzelDocument& document, int copies);
  void NewPage();
  // Passes the job to CUPS, which takes seconds for a long job. This happens in another thread and
  // continues even if nothing else refers to this object any more. The result is the error message,
  // or empty.
  QFuture<QString> End();

 private:
  void Require(bool succeeded) const;

  QString FName;
  std::unique_ptr<QPrinter> FPrinter;
  QPainter FCanvas;
};

}  // namespace orv
