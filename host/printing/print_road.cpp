#include "host/printing/print_road.h"

#include <QElapsedTimer>
#include <QScopedValueRollback>
#include <QThread>

#include "base/scope_guard.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "host/devices/tree/installed_devices.h"
#include "host/print_dialogs/memory_card_dialog.h"
#include "host/print_dialogs/prompts_dialog.h"
#include "host/printing/data_questions.h"
#include "host/printing/document_device.h"
#include "host/printing/label_data.h"
#include "host/progress/input_block.h"
#include "host/progress/progress_form.h"
#include "host/services/device_services.h"
#include "host/settings/host_settings.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/documents/documents.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/label_checks.h"
#include "packages/framework/printing/print_check.h"

namespace orv {
namespace {

// Returns the message after a successful upload, or null for a mode that stores nothing.
const char* UploadMessage(TzelOutputMode mode) {
  switch (mode) {
    case TzelOutputMode::StoreInPrinter:
      return N_("Label transferred to the spooler");
    case TzelOutputMode::CardFolder:
      return N_("Label transferred to card");
    case TzelOutputMode::File:
      return N_("Label transferred to file");
    case TzelOutputMode::Database:
      return N_("Label transferred to the database");
    default:
      return nullptr;
  }
}

// Returns whether the request refers to records by number, and these numbers have changed since.
bool NumbersOtherRecords(const TPrintChoice& choice, TzelObjectsDB& label) {
  return NumbersRecords(choice.Qty) && choice.Reading != 0 &&
         choice.Reading != label.GetDBConnections().Reading();
}

void TakeJobSettings(TzelLayoutProperties& layout, const TPrintChoice& choice) {
  layout.SetDontShowPromptDialog(choice.DontShowPromptDialog);
  layout.SetBeforeJob(choice.Qty.BeforeJobFile);
  layout.SetAfterJob(choice.Qty.AfterJobFile);
}

// Setting the current device marks the label as modified, even if it was the current one before.
void MakeCurrent(TzelDevices& devices, const TzelCustomDevice& device) {
  if (devices.GetCurrentDevice() != &device) devices.SetCurrentDevice(&device);
}

}  // namespace

TPrintRoad::TPrintRoad(IZelHostAppInterface& host, TDeviceServices& services,
                       THostSettings& settings)
    : FHost(host), FServices(services), FSettings(settings) {}

bool TPrintRoad::DoPrint(const TPrintCommand& command) {
  bool repeats = FHost.TakeF4Shortcut();
  if (FIsBusy) return false;
  const QScopedValueRollback busy(FIsBusy, true);
  if (command.ShowNoPrinter && FHost.GetNativeDevicesCount() == 0) {
    bool isTired = false;
    const bool installs = WantsToInstallDevice(&isTired);
    FSettings.ShowNoPrinterWarning = !isTired;
    if (installs) {
      FHost.ShowDevices(false);
      return false;
    }
  }
  TzelDocument* const document = FHost.GetDocuments().ActiveDocument();
  if (!document || !ReadData(*document, repeats)) return false;

  std::optional<TPrintChoice> choice = Choose(*document, command, repeats);
  if (!choice) return false;
  if (!IsStillThere(*choice)) {
    ShowError(FHost.GetMainHandle(), Tr("No device selected"));
    return false;
  }
  // A plug-in that skips the prompts dialog has set the texts itself.
  if (choice->DontShowPromptDialog && command.ShowPromptDialog)
    EnterShownValues(document->ObjectsDB());
  choice->Qty.CheckForLabelSizeChange = command.CheckForLabelSizeChange;
  const TPrintCheck check(document->ObjectsDB());
  return choice->NativeDevice ? PrintOnNativeDevice(*document, *choice, check)
                              : PrintOnInstalledPrinter(*document, *choice, check);
}

bool TPrintRoad::ReadData(TzelDocument& document, bool& repeats) {
  TzelObjectsDB& label = document.ObjectsDB();
  const std::vector<TzelDatasource*> changed = ChangedSources(label);
  if (!changed.empty()) repeats = false;
  const QString error = ReadAgain(changed, label);
  if (repeats && FPrintedAsSaved == &document) return true;
  const TModalResult answer = ReadMissingData(FHost.GetMainHandle(), label, error);
  FPrintedAsSaved = answer == TModalResult::mrNo ? &document : nullptr;
  return answer != TModalResult::mrCancel;
}

bool TPrintRoad::ChooseData(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                            TPrintChoice& choice) {
  if (!choice.DontShowPromptDialog && !AskPrompts(document, prompts, &choice.Qty)) return false;
  // This must be checked before the queries are run again, which changes the record numbers.
  const bool numbersOthers = NumbersOtherRecords(choice, document.ObjectsDB());
  if (!HasChosenData(FHost.GetMainHandle(), document.ObjectsDB(), prompts, choice.Qty))
    return false;
  if (numbersOthers)
    ShowError(FHost.GetMainHandle(),
              Tr("The prompts have chosen other records. Choose again which of them to print."));
  return !numbersOthers;
}

bool TPrintRoad::WantsToInstallDevice(bool* isTired) {
  const TModalResult answer =
      ShowTaskDialog(FHost.GetMainHandle(),
                     {.Title = Tr("Warning"),
                      .Content = Tr("No native device installed, do you want to install one?"),
                      .Icon = QMessageBox::Warning,
                      .Buttons = QMessageBox::Yes | QMessageBox::No,
                      .VerificationText = Tr("Do not show this message again"),
                      .IsVerified = isTired});
  return answer == TModalResult::mrYes;
}

std::optional<TPrintChoice> TPrintRoad::Choose(TzelDocument& document, const TPrintCommand& command,
                                               bool repeats) {
  // This comes first, because refreshing replaces the list to which the caller's index refers.
  std::optional<TPrintChoice> given = command.ShowPrinterChoice ? std::nullopt : ChoiceOf(command);
  FServices.RefreshGDIDevices();
  const bool isLastLabel =
      FLastDocument == &document ||
      (FLastChoice && FLastChoice->Qty.DocumentFileName == document.GetFilename());
  repeats = repeats && FLastChoice && IsStillThere(*FLastChoice) &&
            !(isLastLabel && NumbersOtherRecords(*FLastChoice, document.ObjectsDB()));
  if (given && !repeats) return given;
  if (repeats) FollowReplacedDevice(*FLastChoice);

  TzelLayoutProperties& layout = document.ObjectsDB().LayoutProperties();
  if (!repeats) {
    const auto chosen =
        ShowPrintDialog(*FHost.GetMainHandle(), FSettings, document, FServices.GetDevicesList(),
                        !command.ShowPromptDialog || layout.DontShowPromptDialog());
    if (!chosen) return {};
    FLastChoice = chosen;
  } else if (!isLastLabel) {
    FLastChoice = LastChoiceFor(document);
  }
  FLastDocument = &document;
  TakeJobSettings(layout, *FLastChoice);
  const std::optional<TPrintChoice> choice = FLastChoice;
  // This option only referred to the job that was running then.
  FLastChoice->Qty.AbortRunningJob = false;
  return choice;
}

std::shared_ptr<TzelCustomDevice> TPrintRoad::InstalledDevice(const TzelCustomDevice& copy) const {
  const TzelDevices& devices = FServices.GetDevicesList();
  return devices.List()[devices.ExistDeviceName(copy.DeviceName())];
}

// Uses the installed device if it has another model than the copy in the dialog. Otherwise pictures
// would have the wrong size.
void TPrintRoad::FollowReplacedDevice(TPrintChoice& choice) const {
  if (!choice.NativeDevice) return;
  const auto installed = InstalledDevice(*choice.NativeDevice);
  if (installed->ModelID() != choice.NativeDevice->ModelID()) choice.NativeDevice = installed;
}

// Returns the last choice for another label. Only the device and the quantities are kept;
// everything else is taken from the label.
TPrintChoice TPrintRoad::LastChoiceFor(TzelDocument& document) const {
  TzelObjectsDB& label = document.ObjectsDB();
  const TzelLayoutProperties& layout = label.LayoutProperties();
  TPrintChoice choice{.WinDeviceName = FLastChoice->WinDeviceName,
                      .Qty = FLastChoice->Qty,
                      .DontShowPromptDialog = layout.DontShowPromptDialog()};
  if (FLastChoice->NativeDevice) choice.NativeDevice = InstalledDevice(*FLastChoice->NativeDevice);
  const auto* const printer = dynamic_cast<const TzelGDIPrinterDevice*>(
      FindLivingDevice(label.Devices(), choice.WinDeviceName));
  const TzelDBConnection* const connection = label.GetDBConnections().GetActiveConnection();

  TzelPrintQty& qty = choice.Qty;
  const bool printsAllRecords =
      qty.PrintDatabase && !qty.UseRecordQtyList && qty.RecordTo == 0 && qty.Filter.isEmpty();
  qty.PrintDatabase = printsAllRecords && connection;
  qty.UseRecordQtyList = false;
  qty.RecordQtyList.clear();
  qty.RecordFrom = qty.RecordTo = 0;
  qty.Filter.clear();
  qty.QtyFieldName = qty.PrintDatabase ? connection->QtyFieldName() : QString();
  qty.DocumentFileName = document.GetFilename();
  qty.BeforeJobFile = layout.BeforeJob();
  qty.AfterJobFile = layout.AfterJob();
  qty.Rotation = printer ? printer->Rotation() : 0;
  return choice;
}

std::optional<TPrintChoice> TPrintRoad::ChoiceOf(const TPrintCommand& command) {
  TPrintChoice choice{.Qty = command.PrtQty ? *command.PrtQty : TzelPrintQty(),
                      .DontShowPromptDialog = !command.ShowPromptDialog};
  const auto entry = [](const TzelDevices& devices, int index) {
    return index >= 0 && index < devices.Count() ? devices.List()[index] : nullptr;
  };
  if (command.NativeDeviceIdx >= 0) {
    choice.NativeDevice = entry(FServices.GetDevicesList(), command.NativeDeviceIdx);
  } else if (const auto printer = entry(FServices.GetWinDevicesList(), command.WinDeviceIdx)) {
    choice.WinDeviceName = printer->DeviceName();
  }
  return choice;
}

bool TPrintRoad::IsStillThere(const TPrintChoice& choice) {
  if (!choice.NativeDevice)
    return FServices.GetWinDevicesList().ExistDeviceName(choice.WinDeviceName) >= 0;
  const TzelCustomDevice* const device =
      FServices.GetDeviceByName(choice.NativeDevice->DeviceName());
  return device && !device->IsBeingDeleted();
}

bool TPrintRoad::PrintOnNativeDevice(TzelDocument& document, TPrintChoice& choice,
                                     const TPrintCheck& check) {
  TzelObjectsDB& label = document.ObjectsDB();
  const TzelCustomDevice& chosen = *choice.NativeDevice;
  if (!Fits(chosen, document, choice.Qty)) return false;
  if (!ChooseData(document, label.WidgetList().GetFormularPromptList(), choice)) return false;
  IZelDriverPlugin* const driver = DriverOf(chosen.GetDeviceClass().Name);
  if (!driver) return false;
  MakeCurrent(label.Devices(), AddDocumentDevice(label, chosen));
  return Print(*driver, document, *FServices.GetDeviceByName(chosen.DeviceName()), choice.Qty,
               check);
}

bool TPrintRoad::PrintOnInstalledPrinter(TzelDocument& document, TPrintChoice& choice,
                                         const TPrintCheck& check) {
  TzelObjectsDB& label = document.ObjectsDB();
  if (!ChooseData(document, label.WidgetList().GetPromptList(), choice)) return false;
  IZelDriverPlugin* const driver = DriverOf(TzelGDIPrinterDevice::kClass.Name);
  if (!driver) return false;
  auto& printer = static_cast<TzelGDIPrinterDevice&>(AddDocumentDevice(
      label, choice.WinDeviceName, choice.DevMode, choice.DevModeRotation, choice.Qty.Rotation));
  MakeCurrent(label.Devices(), printer);
  if (!Fits(printer, document, choice.Qty)) return false;
  return Print(*driver, document, printer, choice.Qty, check);
}

bool TPrintRoad::Print(IZelDriverPlugin& driver, TzelDocument& document, TzelCustomDevice& device,
                       TzelPrintQty& qty, const TPrintCheck& check) {
  // The print gets the records that the check has found.
  TzelDBConnections& connections = document.ObjectsDB().GetDBConnections();
  connections.KeepResults(true);
  const base::ScopeGuard forget([&] { connections.KeepResults(false); });
  if (!Accepts(check, document, device, qty)) return false;
  if (std::exchange(qty.AbortRunningJob, false) && !AbortRunningJob(driver, device)) return false;
  const auto askAgain = [&](QObject&, TzelDocument& printed, TzelCustomDevice&, bool& goOn) {
    TzelObjectsDB& label = printed.ObjectsDB();
    if (label.LayoutProperties().DontShowPromptDialog()) return;
    // Only checks the current record, because the print must go on from there.
    TzelPrintQty current = qty;
    current.PrintDatabase = false;
    if (!AskPrompts(printed, label.WidgetList().GetPromptList(), nullptr) ||
        !Accepts(check, printed, device, current))
      goOn = false;
  };
  const int result = Translate(driver, document, device, qty, askAgain);
  if (result != kTranslated && result != kTranslationAborted) ShowDriverError(qty);
  return result == kTranslated;
}

void TPrintRoad::DoMemoryCardUpload() {
  TzelDocument* const document = FHost.GetDocuments().ActiveDocument();
  if (FIsBusy || !document) return;
  const QScopedValueRollback busy(FIsBusy, true);
  // Without any device, the dialog would have nothing to choose from.
  if (FHost.GetNativeDevicesCount() == 0) {
    if (WantsToInstallDevice()) FHost.ShowDevices(false);
    return;
  }
  bool repeats = false;
  if (!ReadData(*document, repeats)) return;
  QWidget* const window = FHost.GetMainHandle();
  std::optional<TUploadChoice> choice =
      ShowMemoryCardDlg(*window, FSettings, *document, FServices.GetDevicesList());
  if (!choice) return;
  TzelCustomDevice* const device =
      choice->Printer ? FServices.GetDeviceByName(choice->Printer->DeviceName()) : nullptr;
  if (!device) return ShowError(window, Tr("No device selected"));

  TzelObjectsDB& label = document->ObjectsDB();
  TzelPrintQty& qty = choice->Qty;
  const TPrintCheck check(label);
  const std::vector<TzelPrompt*> prompts = label.WidgetList().GetFormularPromptList();
  if (!Fits(*choice->Printer, *document, qty) || !AskPrompts(*document, prompts, &qty) ||
      !HasChosenData(window, label, prompts, qty) ||
      !Accepts(check, *document, *choice->Printer, qty))
    return;
  IZelDriverPlugin* const driver = DriverOf(device->GetDeviceClass().Name);
  if (!driver) return;
  MakeCurrent(label.Devices(), AddDocumentDevice(label, *choice->Printer));

  const int result = Translate(*driver, *document, *device, qty);
  if (result == kTranslationFailed) return ShowDriverError(qty);
  const char* const done = result == kTranslated ? UploadMessage(qty.OutputMode) : nullptr;
  if (!done) return ShowError(window, Tr("Error writing to card"));
  ShowTaskDialog(window, {.Title = Tr("Memory card"), .Content = Tr(done)});
}

void TPrintRoad::DoLaserPreview() {
  TzelDocument* const document = FHost.GetDocuments().ActiveDocument();
  TzelCustomDevice* const laser =
      FServices.GetDevicesList().FindDeviceByClass(TzelDeviceType::zeldtFLLaser);
  if (FIsBusy || !document || !laser) return;
  const QScopedValueRollback busy(FIsBusy, true);
  TzelPrintQty qty{.Preview = true,
                   .Columns = document->ObjectsDB().LayoutProperties().LayoutGrid().Columns()};
  if (auto* const driver =
          FServices.FindDeviceDriver(QLatin1StringView(laser->GetDeviceClass().Name)))
    Translate(*driver, *document, *laser, qty);
}

bool TPrintRoad::Fits(const TzelCustomDevice& device, TzelDocument& document,
                      const TzelPrintQty& qty) const {
  return FSettings.ExpertMode || CheckLabelSize(device, document.ObjectsDB(), &qty);
}

// Checks the label before the print. This is called after the prompts, because their answers may
// select records and files.
bool TPrintRoad::Accepts(const TPrintCheck& check, TzelDocument& document,
                         const TzelCustomDevice& device, const TzelPrintQty& qty) const try {
  return FSettings.ExpertMode || AcceptsFaults(FHost.GetMainHandle(), check.FindFaults(device, qty),
                                               document.AcceptedFaults);
} catch (const ECancelled&) {
  return false;
}

bool TPrintRoad::AskPrompts(TzelDocument& document, const std::vector<TzelPrompt*>& prompts,
                            TzelPrintQty* qty) {
  if (prompts.empty()) return true;
  if (ShowPromptsDialog(*FHost.GetMainHandle(), FSettings, document, prompts, qty) !=
      TModalResult::mrOk)
    return false;
  ConfirmEntries(prompts);
  return true;
}

IZelDriverPlugin* TPrintRoad::DriverOf(const char* deviceClassName) const {
  IZelDriverPlugin* const driver = FServices.FindDeviceDriver(QLatin1StringView(deviceClassName));
  if (!driver)
    ShowError(FHost.GetMainHandle(),
              QString::asprintf(gettext("No driver for this kind of device: %s"), deviceClassName));
  return driver;
}

bool TPrintRoad::AbortRunningJob(IZelDriverPlugin& driver, const TzelCustomDevice& device) {
  IZelSpoolerPlugin* const spooler = driver.GetSpooler();
  if (!spooler) return true;
  const TInputBlock block;
  spooler->AbortJob(FHost.GetMainHandle(), device);
  if (!spooler->HasJob(device)) return true;

  const QScopedValueRollback awaiting(FAwaitedDevice, std::optional(TDeviceID{device.ID()}));
  const int timeOut = static_cast<int>(FSettings.JobAbortTimeout.count());
  TzelProgressForm progress(FHost.GetMainHandle(), {}, timeOut);
  progress.SetCaption(Tr("Abort running job"));
  progress.SetStatus(Tr("Waiting for %1 to end its job").arg(device.DeviceName()));
  progress.ShowProgress();
  QElapsedTimer time;
  for (time.start(); FAwaitedDevice && time.elapsed() < timeOut && !progress.GetCancelled();) {
    QThread::msleep(50);
    progress.SetProgress(static_cast<int>(time.elapsed()), timeOut);
  }
  return !progress.GetCancelled();
}

void TPrintRoad::JobEnded(TDeviceID device) {
  if (FAwaitedDevice == device) FAwaitedDevice.reset();
}

int TPrintRoad::Translate(IZelDriverPlugin& driver, TzelDocument& document,
                          TzelCustomDevice& device, TzelPrintQty& qty,
                          const TzelTranslateDocumentCallbackProc& callback) {
  qty.LayoutNameInPictureChecksum = FSettings.AppUserSettings.LayoutNameInPictureChecksum;
  qty.DontCheckExistingData |= FSettings.AppUserSettings.DontCheckForExistingData;
  qty.ExpertMode = FSettings.ExpertMode;
  qty.DocumentFileName = document.GetFilename();
  qty.ProgressWindow = FHost.GetMainHandle();
  if (!qty.Preview) FLatestPrtQty = qty;

  const TInputBlock block;
  TzelDocuments& documents = FHost.GetDocuments();
  documents.StartPrinting(document);
  const base::ScopeGuard done([&] { documents.EndPrinting(document); });
  const TShownRecord shown(document.ObjectsDB());
  return driver.TranslateDocument(&document, device, qty, callback);
}

void TPrintRoad::ShowDriverError(const TzelPrintQty& qty) const {
  ShowError(FHost.GetMainHandle(),
            QString::asprintf(gettext("Error in driver: %s"), qUtf8Printable(qty.ErrorMessage)));
}

}  // namespace orv
