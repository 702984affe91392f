// Controls the print job of a TDriverPrinter, and provides the information about the printer for
// QPrinter.
#pragma once

#include <QPrintEngine>
#include <optional>

#include "common/printers/driver_printer/paint_engine.h"

namespace orv {

class TDriverPrintEngine final : public QPrintEngine, public TDriverPaintEngine {
 public:
  TDriverPrintEngine(const QString& printerName, const QByteArray& devMode,
                     platform::DeviceContext::DriverEntry driver);

  uint32_t Error() const { return FError; }

  bool begin(QPaintDevice* device) override;
  bool end() override;

  bool newPage() override;
  bool abort() override;
  QPrinter::PrinterState printerState() const override { return FState; }
  int metric(QPaintDevice::PaintDeviceMetric metric) const override;
  void setProperty(PrintEnginePropertyKey key, const QVariant& value) override;
  QVariant property(PrintEnginePropertyKey key) const override;

 private:
  // Returns `succeeded`. After a failure, keeps the thread's last error for Error().
  bool Check(bool succeeded);
  bool ApplyCopies();
  int Copies() const;

  const QString FPrinterName;
  QString FDocumentName;
  std::optional<int> FCopies;  // without a value, the DEVMODE decides
  QPrinter::PrinterState FState = QPrinter::Idle;
  uint32_t FError = 0;
};

}  // namespace orv
