#include "plugins/output/quillan_driver/quillan_driver.h"

#include <QWidget>

#include "common/errors.h"
#include "common/files/ini_file.h"
#include "common/text/translate.h"
#include "drawing/surface/surface.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/interfaces/device_services.h"
#include "packages/framework/printing/printing_state.h"
#include "plugins/output/quillan_driver/counter_values.h"
#include "plugins/output/quillan_driver/label_table.h"
#include "plugins/output/quillan_driver/program_bytes.h"
#include "plugins/output/quillan_driver/program_files.h"
#include "plugins/output/shared/alerts.h"

namespace orv {
namespace {

using enum TzelOutputMode;

bool GoesToPrinter(const TzelPrintQty& qty) {
  return qty.OutputMode == Print || qty.OutputMode == StoreInPrinter;
}

// Throws an exception for an invalid request, before a card is formatted or a file is written.
void CheckRequest(const TzelQuillanDriverStream& stream, const TzelPrintQty& qty) {
  if (!stream.Device) throw Ezel(Tr("No device selected"));
  if (!dynamic_cast<const TzelDirectPrinterDevice*>(stream.Device))
    throw Ezel(Tr("%1 is not a directly driven printer.").arg(stream.Device->DeviceName()));
  if (qty.OutputMode == CardFolder || qty.OutputMode == File) ProgramFileName(qty);
  if (qty.OutputMode != Print && qty.GenerateReplaceTemplate) ReplaceTemplateFileName(qty);
}

// Copies the job's settings to the stream. This is only possible after the export, which calculates
// the quantities and may change the output mode.
void DescribeJob(TzelQuillanDriverStream& stream, const TzelPrintQty& qty) {
  const TzelLayoutProperties& layout = stream.Document->ObjectsDB().LayoutProperties();
  stream.BeforeJobFile = layout.BeforeJob();
  stream.AfterJobFile = layout.AfterJob();
  stream.Name = qty.DocumentFileName;
  stream.OutputMode = qty.OutputMode;
  stream.Quantity = qty.Quantity;
  stream.Columns = qty.Columns;
  stream.InfinitePrint = qty.InfinitePrint;
  stream.AskQuantity = qty.AskQuantity;
  stream.AbortRunningJob = qty.AbortRunningJob;
  stream.ShowProgress = qty.MultiRecord;
}

void WriteOutput(const TQuillanExport& elements, TzelQuillanDriverStream& stream,
                 TzelPrintQty& qty) {
  TProgramBytes program(elements, qty);
  if (GoesToPrinter(qty)) {
    if (elements.Count() == 0) throw Ezel(NoLabelsText());
    const auto& printer = static_cast<const TzelDirectPrinterDevice&>(*stream.Device);
    stream.Items = program.StreamItems(printer.GetCPUType() == TzelDeviceElectronic::zeleBoard3);
  } else if (qty.OutputMode == File) {
    WriteProgramFile(ProgramFileName(qty), program.ProgramFile());
  } else if (qty.OutputMode == CardFolder && elements.Count() > 0) {
    WriteProgramFile(ProgramFileName(qty), program.CardFile());
  } else if (qty.OutputMode == Database && elements.Count() > 0) {
    StoreInLabelTable(stream.Document->ObjectsDB(), qty.OutputFileName, program);
  }
  if (program.HasReplaceTemplate())
    WriteProgramFile(ReplaceTemplateFileName(qty), program.ReplaceTemplate());
  if (program.HasLostCharacters())
    qty.Messages +=
        Tr("The encoding lacks some characters of the label. They were replaced by \"?\".");
}

}  // namespace

TzelQuillanDriver::TzelQuillanDriver()
    : TzelDriverPluginBaseClass({.ID = "orv.zelwerk.QuillanDriver",
                                 .Name = "QuillanDriver",
                                 .GUID = "{F8ADC771-91AD-4777-B856-39F31DEF0B51}",
                                 .Description = N_("Quillan Driver"),
                                 .VersionText = "V 0.1 Pre-Alpha - Development"}) {}

void TzelQuillanDriver::RegisterServices() {
  Service<IZelDriverServices>()->RegisterDriver(
      *this, {QStringLiteral("TzelQuillanSpooler"), QStringLiteral("TzelSVCQuillanSpooler")},
      GetPluginName());
}

void TzelQuillanDriver::UnRegisterServices() {
  Service<IZelDriverServices>()->UnRegisterDriver(*this);
}

void TzelQuillanDriver::Init(IZelHostAppInterface& hostApp) {
  TzelDriverPluginBaseClass::Init(hostApp);
  const TzelIniFile settings(GetPluginCommonIniFileName());
  const QString section = QStringLiteral("Quillan Driver");
  FMergeGraphics = settings.ReadBool(section, QStringLiteral("MergeGraphics"), false);
  FGenerateReset = settings.ReadBool(section, QStringLiteral("GenerateReset"), false);
}

QString TzelQuillanDriver::GetDeviceClassName() const {
  return QLatin1String(TzelDirectPrinterDevice::kClass.Name);
}

int TzelQuillanDriver::TranslateDocument(TzelDocument* document, TzelCustomDevice& device,
                                         TzelPrintQty& qty,
                                         const TzelTranslateDocumentCallbackProc& callback) {
  if (!document) return kTranslationFailed;
  const TPrintingState printing(document->ObjectsDB());
  const TDocumentUndoLock undoLock(*document);
  // Painting each record on the screen would take many times as long as translating it.
  const TSurfaceUpdate unseen(document->ObjectsDB().GetSurface());
  const TCounterValues counters(document->ObjectsDB());
  const int result = Deliver(*document, device, qty, callback);
  if (result != kTranslated || qty.OutputMode != Print) counters.Restore();
  return result;
}

int TzelQuillanDriver::Deliver(TzelDocument& document, TzelCustomDevice& device, TzelPrintQty& qty,
                               const TzelTranslateDocumentCallbackProc& callback) {
  auto stream = std::make_unique<TzelQuillanDriverStream>();
  stream->Document = &document;
  stream->Device = document.ObjectsDB().Devices().GetCurrentDevice();
  stream->CommDevice = &device;
  stream->Plugin = this;
  stream->Preview = qty.Preview;
  stream->CheckForLabelSizeChange = qty.CheckForLabelSizeChange;
  stream->ProgressWindow = qty.ProgressWindow;
  stream->ShowProgress = true;
  qty.JobText = stream->JobID();

  const int result =
      Guarded(qty, kTranslationFailed, [&] { return Translate(*stream, qty, callback); });
  SendMessage(qty.ProgressWindow, {WM_QUILLANSTREAMREADY, stream.get()});
  if (HostApp()) SendMessage(HostApp()->GetMainHandle(), {WM_QUILLANSTREAMREADY, stream.get()});

  if (result == kTranslationAborted) {
    ShowAbortAlert(*this, document);
    return result;
  }
  for (const QString& message : std::as_const(qty.Messages)) ShowWarning(*this, message);
  if (result != kTranslated || !GoesToPrinter(qty)) return result;
  return Guarded(qty, kTranslationFailed, [&] { return Spool(std::move(stream)); });
}

int TzelQuillanDriver::Translate(TzelQuillanDriverStream& stream, TzelPrintQty& qty,
                                 const TzelTranslateDocumentCallbackProc& callback) {
  CheckRequest(stream, qty);
  if (qty.OutputMode == CardFolder) {
    const int prepared = Guarded(qty, kCardNotPrepared, [&] {
      PrepareCardFolders(qty);
      return kTranslated;
    });
    if (prepared != kTranslated) return prepared;
  }

  TQuillanExport elements;
  elements.MergeGraphics = FMergeGraphics;
  elements.GenerateReset = FGenerateReset;
  elements.QuillanExportCallBack = [&](bool& goOn) {
    if (callback) callback(*this, *stream.Document, *stream.Device, goOn);
  };
  elements.PrintDocument(&stream, *stream.Document, qty, stream.CommDevice);
  if (elements.CallbackAbort()) return kTranslationAborted;
  DescribeJob(stream, qty);
  WriteOutput(elements, stream, qty);
  return kTranslated;
}

int TzelQuillanDriver::Spool(std::unique_ptr<TzelQuillanDriverStream> stream) {
  if (!DocumentTranslated(std::move(stream), kExportDone))
    throw Ezel(Tr("No spooler has taken the job."));
  return kTranslated;
}

int TzelQuillanDriver::Guarded(TzelPrintQty& qty, int failure, const std::function<int()>& step) {
  try {
    return step();
  } catch (const std::exception& error) {
    qty.ErrorMessage = QString::fromUtf8(error.what());
    if (HostApp()) HostApp()->LogNumber(this, qty.ErrorMessage, 0);
    return failure;
  }
}

}  // namespace orv
