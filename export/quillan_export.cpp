#include "export/quillan_export.h"

#include "export/print_run.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {

TQuillanExport::TQuillanExport() : DriverVersion(SuiteVersion().HostVersion) {}

int TQuillanExport::PrintDocument(TzelDriverStream* driverStream, TzelDocument& document,
                                  TzelPrintQty& qty, TzelCustomDevice* commDevice) {
  TzelCustomDevice* const device = document.ObjectsDB().Devices().GetCurrentDevice();
  if (!device) return kExportDone;
  auto* const printer = dynamic_cast<TzelDirectPrinterDevice*>(device);
  if (!printer) return kExportWrongDevice;

  FCallbackAbort = false;
  TQLHelper helper(document.ObjectsDB(), *printer, commDevice, qty);
  TLabelTranslator translator(helper, {DriverVersion, GenerateReset, MergeGraphics});
  FCallbackAbort =
      !TPrintRun(helper, translator, FStreamsList, driverStream, QuillanExportCallBack).Run();
  FImageDelete = translator.Images().GetImageDelete();
  FFontDelete = translator.Fonts().GetFontDelete();
  return FCallbackAbort ? kExportAborted : kExportDone;
}

}  // namespace orv
