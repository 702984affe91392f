#include "common/printers/printers_proxy.h"

#include "common/printers/installed_printers.h"

namespace orv {

constinit TStringListEx TPrintersProxy::FPrinters;
constinit bool TPrintersProxy::FFreezePrinterList = false;

const TStringListEx& TPrintersProxy::GetPrinters() {
  if (FFreezePrinterList) return FPrinters;
  TStringListEx printers;
  printers.SetSorted(true);
  printers.AddStrings(SpoolerPrinters());
  printers.AddStrings(CupsPrinters());
  return FPrinters = printers;
}

void TPrintersProxy::BeginSnapshot() {
  if (FFreezePrinterList) return;
  GetPrinters();
  FFreezePrinterList = true;
}

void TPrintersProxy::EndSnapShot() {
  FFreezePrinterList = false;
}

}  // namespace orv
