// A QPrinter for printers with one of our own drivers. Everything that is painted on it is
// converted to printer commands without scaling. Coordinates are printer dots, relative to the
// corner of the printable area.
#pragma once

#include <QByteArray>
#include <QPrinter>
#include <QString>
#include <memory>

#include "platform/graphics/device_context.h"
#include "zeldriverprinter_export.h"

namespace orv {

class TDriverPrintEngine;

// The DEVMODE determines the label size and all other settings. Of the settings of QPrinter, only
// the document name and the number of copies have an effect. If a job fails, QPainter::begin,
// newPage and QPainter::end return false, and the job is discarded.
class ZELDRIVERPRINTER_EXPORT TDriverPrinter : public QPrinter {
 public:
  // If `devMode` is empty or incomplete, the printer's default settings are used. `driver` replaces
  // the driver with which the printer was installed.
  explicit TDriverPrinter(const QString& printerName, const QByteArray& devMode = {},
                          platform::DeviceContext::DriverEntry driver = nullptr);
  ~TDriverPrinter() override;

  // The device context, for the printer's fonts and for escapes. Null when the printer could not be
  // opened.
  platform::DeviceContext* Context() const;

  // Why the printer could not be opened or its last job failed; empty otherwise.
  QString ErrorText() const;

 private:
  std::unique_ptr<TDriverPrintEngine> FEngine;
};

}  // namespace orv
