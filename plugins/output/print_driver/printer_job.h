// One job on an installed printer, be it a queue of CUPS or a printer of our own driver. All
// functions throw EzelPrinter. Must be held by a shared pointer, which End copies.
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

  // The canvas counts dots from the corner of the paper. A job that is not ended ends with this
  // object.
  QPainter& Begin(const TzelDocument& document, int copies);
  void NewPage();
  // Hands the job to CUPS, which for a long one takes seconds. That goes on in another thread, even
  // when this object has no other holder any more. The result is the text of the failure, or empty.
  QFuture<QString> End();

 private:
  void Require(bool succeeded) const;

  QString FName;
  std::unique_ptr<QPrinter> FPrinter;
  QPainter FCanvas;
};

}  // namespace orv
