#include "model/devices/options/tear_off.h"

#include "model/devices/options/printer_of.h"

namespace orv {

const TzelDeviceOptionClass TzelOptionTearOff::kClass =
    TzelDeviceOptionClass::Of<TzelOptionTearOff>("TzelOptionTearOff");

void TzelOptionTearOff::SetTearOff(bool value) {
  const bool available = PrinterOf(Device()).IsOptionAvailable(TzelDeviceOptionFamily::zeloTearOff);
  SetOnDevice(FSettings.TearOff, value, value && available);
}

void TzelOptionTearOff::SetTearOffOffset(double value) {
  const TPrinterModelDevice& printer = PrinterOf(Device());
  if (printer.IsOptionAvailable(TzelDeviceOptionFamily::zeloTearOff))
    SetWithin(FSettings.TearOffOffset, value, printer.TearOffOffset());
}

void TzelOptionTearOff::InitDefaultValues() {
  FSettings.TearOffOffset = PrinterOf(Device()).TearOffOffset().Default;
}

}  // namespace orv
