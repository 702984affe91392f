#include "common/printers/driver_printer/driver_printer.h"

#include "common/printers/driver_printer/print_engine.h"
#include "common/text/translate.h"
#include "platform/types.h"

namespace orv {

TDriverPrinter::TDriverPrinter(const QString& printerName, const QByteArray& devMode,
                               platform::DeviceContext::DriverEntry driver)
    : QPrinter(HighResolution),
      FEngine(std::make_unique<TDriverPrintEngine>(printerName, devMode, driver)) {
  setEngines(FEngine.get(), FEngine.get());
}

TDriverPrinter::~TDriverPrinter() = default;

platform::DeviceContext* TDriverPrinter::Context() const {
  return FEngine->Context();
}

QString TDriverPrinter::ErrorText() const {
  const uint32_t error = FEngine->Error();
  if (error == platform::ERROR_NOT_SUPPORTED)
    return QString::fromUtf8(N_("It does not print so many copies at once."));
  return error ? QString::fromStdString(platform::ErrorText(error)) : QString();
}

}  // namespace orv
