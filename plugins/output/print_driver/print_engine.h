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

  // Throws EzelPrinter when the printer fails, and passes on what the document throws. The labels
  // before an abort or an error are printed. After an abort nobody waits for the printer to take
  // them: if it fails to, an alert says so.
  void PrintDocument(const TzelTranslateDocumentCallbackProc& callback);
  bool CallbackAbort() const { return FCallBackAbort; }

 private:
  // The device whose settings count: the document's own, with the paper and rotation chosen for it.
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
