// One job on an installed printer, be it a queue of CUPS or a printer of our own driver. All of it
// throws EzelPrinter.
#pragma once

#include <QPainter>
#include <QPrinter>
#include <memory>

#include "common/errors.h"

namespace orv {

class TzelGDIPrinterDevice;

class EzelPrinter : public Ezel {
 public:
  using Ezel::Ezel;
};

class TPrinterJob {
 public:
  // Opens the printer of that name with the device's settings; nothing is printed yet.
  TPrinterJob(const QString& printerName, const TzelGDIPrinterDevice& settings);

  // The canvas counts dots from the corner of the paper. A job that is not ended ends with this
  // object.
  QPainter& Begin(const QString& title, int copies);
  void NewPage();
  // Handles the events of the user interface while it waits for CUPS.
  void End();

 private:
  void Require(bool succeeded) const;

  QString FName;
  std::unique_ptr<QPrinter> FPrinter;
  QPainter FCanvas;
};

}  // namespace orv
