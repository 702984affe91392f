#include "host/print_dialogs/memory_card_dialog.h"

#include <QAction>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLabel>
#include <QPushButton>
#include <QSpinBox>
#include <QTreeWidget>

#include "base/scope_guard.h"
#include "host/controls/kept_dialog.h"
#include "host/controls/layouts.h"
#include "host/devices/configure_device.h"
#include "host/devices/tree/device_state.h"
#include "host/devices/tree/installed_devices.h"
#include "host/print_dialogs/parts/dialog_parts.h"
#include "host/print_dialogs/parts/file_name_edit.h"
#include "host/print_dialogs/parts/target_panel.h"
#include "host/settings/host_settings.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/binder/align_captions.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/interfaces/plugin_interfaces.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/messages/host_message.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using enum TUploadTarget;

bool HasStandalonePlugin() {
  const auto* const services = Service<IZelStandaloneQuillanServices>();
  return services && services->StandalonePluginExists();
}

class TfrmMemoryCard : public TzelOKCancelForm {
 public:
  TfrmMemoryCard(QWidget& owner, THostSettings& settings);

  std::optional<TUploadChoice> Run(TzelDocument& document, TzelDevices& devices);

 private:
  void BuildFields();
  void Load(const TzelDevices& devices);
  void StoreInLayout();
  TUploadChoice Choice() const;
  // Returns the selected printer, or null when the row of a laser or group is selected.
  TzelDirectPrinterDevice* SelectedPrinter() const;
  bool IsComplete() const;

  void PrinterSelected();
  void ShowOptions();
  void customEvent(QEvent* event) override;

  THostSettings& FSettings;
  // The document. It is null unless the dialog is open.
  TzelDocument* FDocument = nullptr;
  const TzelDevices* FInstalledDevices = nullptr;
  QString FLastFileName;
  TUploadOptions FOptions;

  TframeInstalledDevices* FFrame;
  QAction* FConfigure;
  TTargetPanel* FTarget = nullptr;
  TFileNameEdit* FFileName = new TFileNameEdit;
  QLabel* FNameWarning = NewWarning("laNameWarning");
  QLineEdit* FDisplayName = new QLineEdit;
  QSpinBox* FQuantity = NewCountEdit("seQuantity", 9999);
  QLabel* FTotal = NewPlainLabel();
  TCheckGroup* FOptionBoxes = nullptr;
};

TfrmMemoryCard::TfrmMemoryCard(QWidget& owner, THostSettings& settings)
    : TzelOKCancelForm("frmMemoryCard", N_("Upload"), &owner),
      FSettings(settings),
      FFrame(new TframeInstalledDevices(TframeInstalledDevices::TMode::System, N_("Select printer"),
                                        settings.AppUserSettings)),
      FConfigure(MakeAction(*this, {"actConfigure", N_("Configure the device"), "", "configure"})) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  FFrame->SetHideWindowsDevices(true);
  FFrame->SetConfigureAction(*FConfigure, false);
  FFrame->Tree().addAction(FConfigure);
  FTarget = new TTargetPanel(*FFrame);
  Content().addWidget(FTarget, 1);
  BuildFields();
  AlignCaptions(*this);
  resize(640, 560);

  connect(FConfigure, &QAction::triggered, this, [this] {
    ConfigureDevice(this, FSettings, *SelectedPrinter(), true);
    PrinterSelected();
  });
  connect(FFrame, &TframeInstalledDevices::SelectionChanged, this, [this] { PrinterSelected(); });
  connect(FFrame, &TframeInstalledDevices::DeviceDoubleClicked, this, [this] {
    if (IsComplete()) accept();
  });
  const auto update = [this] { ShowOptions(); };
  connect(FTarget, &TTargetPanel::Edited, this, update);
  connect(FFileName, &QLineEdit::textChanged, this, update);
  connect(FQuantity, &QSpinBox::valueChanged, this, update);
  connect(FOptionBoxes, &TCheckGroup::Clicked, this, update);
}

void TfrmMemoryCard::BuildFields() {
  SetText(*FDisplayName, N_("Type a display name here"), "placeholderText");
  SetHint(*FDisplayName, "", N_("The display name is usually limited to 16 characters"));
  SetText(*FNameWarning, N_("The filename must not contain a folder"));
  QFont emphasis;
  emphasis.setBold(true);
  emphasis.setItalic(true);
  FTotal->setFont(emphasis);
  FTotal->setObjectName("laTotal");

  auto& rows = AddLayout<QFormLayout>(Content());
  rows.addRow(NewLabel(N_("Filename")), FFileName);
  rows.addRow(FNameWarning);
  rows.addRow(NewLabel(N_("DisplayName")), FDisplayName);
  auto* const amount = new QHBoxLayout;
  amount->addWidget(FQuantity);
  amount->addWidget(FTotal, 1, Qt::AlignRight);
  rows.addRow(NewLabel(N_("Number of labels")), amount);

  FOptionBoxes =
      new TCheckGroup({{N_("Infinite print"), FOptions.InfinitePrint},
                       {N_("Ask quantity"), FOptions.AskQuantity},
                       {N_("Repeat label"), FOptions.RepeatLabel},
                       {N_("No print"), FOptions.NoPrint},
                       {N_("Generate replace template"), FOptions.GenerateReplaceTemplate},
                       {N_("Check for existing fonts or images"), FOptions.CheckForExistingData},
                       {N_("Repeat last file content"), FOptions.RepeatLastFileContent},
                       {N_("Force font download for all texts"), FOptions.ForceFontDownload}});
  FOptionBoxes->layout()->setContentsMargins({});
  AddGroup(Content(), N_("Options")).addWidget(FOptionBoxes);
}

std::optional<TUploadChoice> TfrmMemoryCard::Run(TzelDocument& document, TzelDevices& devices) {
  if (FDocument) return std::nullopt;
  FDocument = &document;
  FInstalledDevices = &devices;
  if (IZelPlugin* const kernel = PrintersKernel()) kernel->RegisterNotifyWindow(this, *this);
  const base::ScopeGuard letGo([this] {
    if (IZelPlugin* const kernel = PrintersKernel()) kernel->UnRegisterNotifyWindow(this, *this);
    FTarget->Close(GetjvFormStorage());
    FDocument = nullptr;
  });
  Load(devices);
  const bool isConfirmed = ShowModal() == TModalResult::mrOk && IsComplete();

  const TzelCustomDevice* const device = FFrame->SelectedDevice();
  if (device && FFrame->IsChanged(*device) &&
      !CopyConfigTo(document.ObjectsDB().Devices(), *device))
    CopyConfigTo(devices, *device);
  if (!isConfirmed) return std::nullopt;
  StoreInLayout();
  return Choice();
}

void TfrmMemoryCard::Load(const TzelDevices& devices) {
  TzelObjectsDB& label = FDocument->ObjectsDB();
  const TzelLayoutProperties& layout = label.LayoutProperties();
  // A quantity only applies to the label for which it was entered.
  const QString lastFileName = std::exchange(FLastFileName, FDocument->GetFilename());
  if (lastFileName != FLastFileName) FQuantity->setValue(1);
  FDisplayName->setText(layout.DisplayName());
  FFileName->SetNames(layout.StandaloneName(), layout.DBStorageName());
  FOptions.CheckForExistingData.On = !FSettings.AppUserSettings.DontCheckForExistingData;
  FOptions.ForceFontDownload.On = layout.ForceTextAsStandalone();
  FOptionBoxes->BoxOf(FOptions.ForceFontDownload).setVisible(FSettings.ExpertMode);
  FTarget->Open(label, GetjvFormStorage());

  FFrame->SetDevices(devices, TzelDeviceAssignOp::zeldaCopy);
  MergeDocDevicesConfig(label.Devices(), FFrame->Devices());
  if (!FFrame->SetDeviceNode(label.Devices().GetCurrentDevice()) && !FFrame->SelectedDevice())
    FFrame->SetDeviceNodeIndex(0, TzelDeviceType::zeldtDirectPrinter);
  PrinterSelected();
  FFrame->setFocus();
}

TzelDirectPrinterDevice* TfrmMemoryCard::SelectedPrinter() const {
  return dynamic_cast<TzelDirectPrinterDevice*>(FFrame->SelectedDevice());
}

void TfrmMemoryCard::PrinterSelected() {
  if (!FDocument) return;
  FConfigure->setEnabled(SelectedPrinter() != nullptr);
  FTarget->SetPrinter(SelectedPrinter());
  ShowOptions();
}

void TfrmMemoryCard::ShowOptions() {
  const TUploadTarget target = FTarget->Target();
  FOptions.NoPrint.Enabled = target == Printer || target == Database;
  FOptions.CheckForExistingData.Enabled = target == Printer;
  FOptions.Settle();
  FOptionBoxes->ShowSwitches();
  FTarget->SetMakesTemplate(FOptions.GenerateReplaceTemplate.On);

  const bool takesLongNames = TakesLongNames(SelectedPrinter());
  FFileName->Choose(takesLongNames, target == Database);
  FNameWarning->setVisible(HoldsFolder(FFileName->text()));
  FDisplayName->setEnabled(!takesLongNames);
  FQuantity->setEnabled(FOptions.NeedsQuantity());
  FTotal->setText(FOptions.TotalText(QString::number(FQuantity->value())));
  Buttons().button(QDialogButtonBox::Ok)->setEnabled(IsComplete());
}

bool TfrmMemoryCard::IsComplete() const {
  const bool needsName = FTarget->Target() != Printer || FOptions.GenerateReplaceTemplate.On;
  const QString name = FFileName->text();
  return SelectedPrinter() && FTarget->IsComplete() && !HoldsFolder(name) &&
         (!needsName || !name.isEmpty());
}

// The targets change when a card is put into the selected printer or removed.
void TfrmMemoryCard::customEvent(QEvent* event) {
  const THostMessage* const message = THostMessage::From(event);
  if (!FDocument || !message || message->Number() != WM_DEVICESTATUSCHANGED) return;
  const TzelDirectPrinterDevice* const printer = SelectedPrinter();
  const auto* const id = message->Content<TDeviceID>();
  if (!printer || !id || static_cast<uint32_t>(*id) != printer->ID()) return;
  const auto* const original = dynamic_cast<const TzelDirectPrinterDevice*>(
      FInstalledDevices->FindDeviceByID(printer->ID()));
  if (!original) return;
  printer->GetDeviceStatus()->SetMemoryCardType(original->GetDeviceStatus()->MemoryCardType());
  PrinterSelected();
}

void TfrmMemoryCard::StoreInLayout() {
  TzelLayoutProperties& layout = FDocument->ObjectsDB().LayoutProperties();
  layout.SetStandaloneName(FFileName->text());
  layout.SetDBStorageName(FFileName->Name(TFileNameEdit::kDatabase));
  layout.SetDisplayName(FDisplayName->text());
  layout.SetForceTextAsStandalone(FOptions.ForceFontDownload.On);
  if (FTarget->Target() == File) layout.SetFileEncoding(FTarget->Encoding());
}

TUploadChoice TfrmMemoryCard::Choice() const {
  TUploadChoice choice{Shared(FFrame->Devices(), SelectedPrinter()), {}};
  TzelPrintQty& qty = choice.Qty;
  qty.DocumentFileName = FDocument->GetFilename();
  qty.Quantity = FQuantity->value();
  qty.InfinitePrint = FOptions.InfinitePrint.Holds();
  qty.AskQuantity = FOptions.AskQuantity.Holds();
  qty.RepeatLabel = FOptions.RepeatLabel.Holds();
  qty.NoPrint = FOptions.NoPrint.Holds();
  qty.RepeatLastFileContent = FOptions.RepeatLastFileContent.Holds();
  qty.GenerateReplaceTemplate = FOptions.GenerateReplaceTemplate.Holds();
  qty.ForceFontDownload = FOptions.ForceFontDownload.On;
  qty.DontCheckExistingData = !HasStandalonePlugin() || !FOptions.CheckForExistingData.Holds();
  qty.OutputFileName = FFileName->text();
  FTarget->FillRequest(qty);
  if (!HasStandalonePlugin()) qty.MemoryDevice = TzelDeviceMemory::zelmNoCard;
  return choice;
}

}  // namespace

std::optional<TUploadChoice> ShowMemoryCardDlg(QWidget& owner, THostSettings& settings,
                                               TzelDocument& document, TzelDevices& devices) {
  return KeptDialog<TfrmMemoryCard>(owner, settings).Run(document, devices);
}

}  // namespace orv
