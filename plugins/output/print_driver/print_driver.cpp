#include "plugins/output/print_driver/print_driver.h"

#include "common/text/translate.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "packages/framework/interfaces/device_services.h"
#include "plugins/output/print_driver/print_engine.h"
#include "plugins/output/print_driver/printer_job.h"
#include "plugins/output/shared/alerts.h"

namespace orv {

TzelWinPrintDriver::TzelWinPrintDriver()
    : TzelDriverPluginBaseClass({.ID = "orv.zelwerk.WinPrintDriver",
                                 .Name = "WinPrintDriver",
                                 .GUID = "{11260918-457B-436E-9E95-0C3629CB7049}",
                                 .Description = N_("Driver for windows printer")}) {}

void TzelWinPrintDriver::RegisterServices() {
  Service<IZelDriverServices>()->RegisterDriver(*this, {QStringLiteral("WinSpool")},
                                                QStringLiteral("Windows Driver"));
}

void TzelWinPrintDriver::UnRegisterServices() {
  Service<IZelDriverServices>()->UnRegisterDriver(*this);
}

QString TzelWinPrintDriver::GetDeviceClassName() const {
  return QLatin1String(TzelGDIPrinterDevice::kClass.Name);
}

int TzelWinPrintDriver::TranslateDocument(TzelDocument* document, TzelCustomDevice& device,
                                          TzelPrintQty& qty,
                                          const TzelTranslateDocumentCallbackProc& callback) {
  if (!document) return kTranslationFailed;
  TzelWDriver engine(*this, *document, dynamic_cast<TzelGDIPrinterDevice&>(device), qty);
  try {
    engine.PrintDocument(callback);
  } catch (const EzelPrinter& failure) {
    qty.ErrorMessage = failure.Message();
    return kTranslationFailed;
  }
  if (engine.CallbackAbort()) {
    ShowAbortAlert(*this, *document);
    return kTranslationAborted;
  }
  ShowPrintingAlert(*this, *document);
  return kTranslated;
}

}  // namespace orv
