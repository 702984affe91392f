#include "plugins/output/print_driver/print_engine.h"

#include <QCoreApplication>
#include <QThread>

#include "common/text/translate.h"
#include "drawing/surface/surface.h"
#include "model/base/errors.h"
#include "model/devices/list/devices.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/formulas/formula.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/object/data_check.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/plugins/plugin_base.h"
#include "packages/framework/printing/printing_state.h"
#include "plugins/output/print_driver/label_painter.h"
#include "plugins/output/print_driver/print_plan.h"
#include "plugins/output/print_driver/printer_job.h"
#include "plugins/output/shared/alerts.h"

namespace orv {
namespace {

using TClientsLock =
    THold<TZWDeSurface, &TZWDeSurface::LockClientNotify, &TZWDeSurface::UnLockClientNotify>;
// Releases the lock above for a while.
using TClientsUnlock =
    THold<TZWDeSurface, &TZWDeSurface::UnLockClientNotify, &TZWDeSurface::LockClientNotify>;

// Must be called before the label is painted, because what is painted comes out. Throws an
// exception if the label has data that would be printed incorrectly, or if another computer may
// have printed its serial number. `index` is the label's place in the print, counted from 0.
void PrepareLabel(TzelObjectsDB& label, int index) {
  CheckFormulas(label.WidgetList());
  CheckBarcodes(label);
  for (TzelCounter* const counter : label.WidgetList().GetList<TzelCounter>())
    counter->TakeNumber(index);
}

}  // namespace

TzelWDriver::TzelWDriver(TzelPluginBaseClass& plugin, TzelDocument& document,
                         TzelGDIPrinterDevice& device, TzelPrintQty& qty)
    : FParentPlugin(plugin), FDocument(document), FDevice(device), FQty(qty) {
  FDriverStream.Plugin = &plugin;
  FDriverStream.Document = &document;
  FDriverStream.Device = &device;
  FDriverStream.Copies = qty.Copies;
  FDriverStream.ProgressWindow = qty.ProgressWindow;
}

TzelGDIPrinterDevice& TzelWDriver::Settings() const {
  auto* const own =
      dynamic_cast<TzelGDIPrinterDevice*>(FDocument.ObjectsDB().Devices().GetCurrentDevice());
  return own ? *own : FDevice;
}

void TzelWDriver::PrintDocument(const TzelTranslateDocumentCallbackProc& callback) {
  TzelObjectsDB& label = FDocument.ObjectsDB();
  const auto job = std::make_shared<TPrinterJob>(FDevice.DeviceName(), Settings());
  const TDocumentUndoLock undoLock(FDocument);
  const TSurfaceUpdate update(label.GetSurface());
  const TClientsLock clientsLock(label.GetSurface());
  const TPrintingState printing(label);

  TPrintPlan plan(label, FQty);
  FDriverStream.Quantity = plan.Total();
  const auto finish = [&] {
    Send(WM_JOBEND);
    // The windows have to show what changes now, such as a prompt that forgets its entry.
    const TClientsUnlock unlock(label.GetSurface());
    label.AfterPrinting();
  };
  try {
    if (FDriverStream.Quantity == 0) throw EzelPrinter(NoLabelsText());
    PrintJob(*job, plan, callback);
  } catch (...) {
    finish();
    throw;
  }
  finish();
}

void TzelWDriver::PrintJob(TPrinterJob& job, TPrintPlan& plan,
                           const TzelTranslateDocumentCallbackProc& callback) {
  size_t batch = 0;
  for (; plan.Batches()[batch].Labels == 0; ++batch) plan.Advance(batch);
  // This comes first, because a job that has begun always prints at least one page.
  PrepareLabel(FDocument.ObjectsDB(), 0);
  QPainter& canvas = job.Begin(FDocument, FQty.Copies);
  FDriverStream.ShowProgress = true;
  Send(WM_GDIJOBSTART);
  TLabelPainter painter(FDocument.ObjectsDB(), FQty, Settings().Rotation(), canvas);
  constexpr int kMostWithoutProgress = 3;
  FDriverStream.ShowProgress = FDriverStream.Quantity > kMostWithoutProgress;
  Send(WM_GDIJOBPROGRESS);

  for (; batch < plan.Batches().size() && !FCallBackAbort; ++batch) {
    FQty.RecordQuantity = plan.Batches()[batch].Labels;
    for (int left = FQty.RecordQuantity; left > 0 && !FCallBackAbort; --left) {
      PrintLabel(job, painter);
      FCallBackAbort = FDriverStream.CurrentLabel < FDriverStream.Quantity && !GoesOn(callback);
    }
    plan.Advance(batch);
  }
  End(job);
}

void TzelWDriver::End(TPrinterJob& job) {
  constexpr int kPollMilliseconds = 20;
  QFuture<QString> failure = job.End();
  // All labels come out from here on, so cancelling only stops the wait.
  bool isLeftAlone = FCallBackAbort;
  while (!isLeftAlone && !failure.isFinished()) {
    QThread::msleep(kPollMilliseconds);
    QCoreApplication::processEvents();
    isLeftAlone = FDriverStream.IsCancelled();
  }
  if (isLeftAlone) {
    failure.then(&FParentPlugin, [&plugin = FParentPlugin](const QString& text) {
      if (!text.isEmpty()) ShowWarning(plugin, text);
    });
  } else if (!failure.result().isEmpty()) {
    throw EzelPrinter(failure.result());
  }
}

void TzelWDriver::PrintLabel(TPrinterJob& job, TLabelPainter& painter) {
  try {
    PrepareLabel(FDocument.ObjectsDB(), FDriverStream.CurrentLabel);
  } catch (const EzelException& error) {
    // The message includes the number of labels that were already printed, so that the user does
    // not print them again.
    throw EzelException(error.Message() + u'\n' +
                        Tr("Labels printed before it: %1").arg(FDriverStream.CurrentLabel));
  }
  const int column = FDriverStream.CurrentLabel % painter.Columns();
  // A page is only begun when its first label is printed, because cancelling would otherwise leave
  // an empty page.
  if (column == 0 && FDriverStream.CurrentLabel > 0) {
    job.NewPage();
    Send(WM_GDIJOBPROGRESS);
  }
  const int number = ++FDriverStream.CurrentLabel;
  painter.Paint(column);
  Send(WM_GDILABELDONE);
  FDocument.ObjectsDB().WidgetList().ComputeNextValue(1, number, 0);
  if (column == painter.Columns() - 1 || number == FDriverStream.Quantity) Send(WM_GDIJOBSTEP);
}

bool TzelWDriver::GoesOn(const TzelTranslateDocumentCallbackProc& callback) {
  bool goOn = !FDriverStream.IsCancelled();
  const int interval = FQty.PromptFrequency;
  if (goOn && callback && interval > 0 && FDriverStream.CurrentLabel % interval == 0)
    callback(FParentPlugin, FDocument, Settings(), goOn);
  return goOn;
}

void TzelWDriver::Send(TMessageNumber message) {
  SendMessage(FQty.ProgressWindow, {message, &FDriverStream});
}

}  // namespace orv
