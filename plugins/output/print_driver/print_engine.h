// Prints a document once on an installed printer: a page for each row of label columns.
#pragma once

#include "packages/framework/interfaces/output_interfaces.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/printing/driver_stream.h"

namespace orv {

class TLabelPainter;
class TPrintPlan;
class TPrinterJob;
class TzelGDIPrinterDevice;
class TzelPluginBaseClass;

class TzelWDriver {
 public:
  TzelWDriver(TzelPluginBaseClass& plugin, TzelDocument& document, TzelGDIPrinterDevice& device,
              TzelPrintQty& qty);

  // Throws EzelPrinter when the printer fails, and passes on exceptions of the document. The labels
  // before an abort or an error are printed. After an abort, the function does not wait until the
  // printer has accepted them; if that fails, an alert is shown.
  void PrintDocument(const TzelTranslateDocumentCallbackProc& callback);
  bool CallbackAbort() const { return FCallBackAbort; }

 private:
  // Returns the device whose settings are used: the document's own device, with the paper and
  // rotation chosen for it.
  TzelGDIPrinterDevice& Settings() const;
  void PrintJob(TPrinterJob& job, TPrintPlan& plan,
                const TzelTranslateDocumentCallbackProc& callback);
  void PrintLabel(TPrinterJob& job, TLabelPainter& painter);
  bool GoesOn(const TzelTranslateDocumentCallbackProc& callback);
  void End(TPrinterJob& job);
  void Send(TMessageNumber message);

  TzelPluginBaseClass& FParentPlugin;
  TzelDocument& FDocument;
  TzelGDIPrinterDevice& FDevice;
  TzelPrintQty& FQty;
  TzelGDIDriverStream FDriverStream;
  bool FCallBackAbort = false;
};

}  // namespace orv
