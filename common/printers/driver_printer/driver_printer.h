// A QPrinter for the printers that our own drivers print to. What is painted on it becomes their
// commands, dot for dot; a coordinate is a printer dot from the corner of the printable area.
#pragma once

#include <QByteArray>
#include <QPrinter>
#include <QString>
#include <memory>

#include "platform/graphics/device_context.h"
#include "zeldriverprinter_export.h"

namespace orv {

class TDriverPrintEngine;

// The DEVMODE decides the label and all other settings. Of QPrinter's own, only the document name
// and the copy count have an effect. QPainter::begin, newPage and QPainter::end answer false when
// the job has failed, and it is then discarded.
class ZELDRIVERPRINTER_EXPORT TDriverPrinter : public QPrinter {
 public:
  // An empty or incomplete `devMode` stands for the printer's default settings. `driver` replaces
  // the driver that the printer was installed with.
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
