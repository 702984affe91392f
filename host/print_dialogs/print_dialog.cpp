#include "host/print_dialogs/print_dialog.h"

#include <QAction>
#include <QButtonGroup>
#include <QDialogButtonBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QRadioButton>
#include <QSpinBox>
#include <QTreeWidget>

#include "base/scope_guard.h"
#include "host/controls/kept_dialog.h"
#include "host/controls/layouts.h"
#include "host/devices/configure_device.h"
#include "host/devices/tree/installed_devices.h"
#include "host/print_dialogs/db_print_dialog.h"
#include "host/print_dialogs/parts/dialog_parts.h"
#include "host/print_dialogs/parts/records_page.h"
#include "host/settings/host_settings.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/settings/label_paper.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/documents/document.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/printing/label_checks.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

enum TMainPage { kPrintersPage, kDatabasePage };
enum TSettingsPage { kOptionsPage, kRotationPage, kAdditionalPage };
constexpr int kQuarterTurn = 90;

// Shows or hides a tab. A hidden tab must be disabled, too, because Ctrl+Tab could still reach it.
void ShowTab(QTabWidget& pages, int index, bool value) {
  // Without this check, Qt would not adapt the tabs to captions in another language.
  if (pages.isTabVisible(index) != value) pages.setTabVisible(index, value);
  pages.setTabEnabled(index, value);
}

bool CanPrintDatabase(TzelObjectsDB& label) {
  const auto* const wizards = Service<IZelDataSourceWizardServices>();
  return wizards && wizards->DataSourceWizardExists() && label.GetHasOleDBConnections() &&
         label.GetDBConnections().IsADatasourceActive();
}

class TfrmPrintDialog : public TzelOKCancelForm {
 public:
  TfrmPrintDialog(QWidget& owner, THostSettings& settings);

  std::optional<TPrintChoice> Run(TzelDocument& document, const TzelDevices& devices,
                                  bool dontShowPromptDialog);

 private:
  void BuildPages();
  QLineEdit* AddJobFile(QVBoxLayout& page, const char* caption, const char* hint);
  void BuildAmounts();
  void BuildSettings();

  void Load(const TzelDevices& devices);
  TPrintChoice Choice();
  bool HasSelection() const;
  TzelGDIPrinterDevice* DocumentsWindowsPrinter() const;
  int Rotation() const { return FRotations->checkedId() * kQuarterTurn; }

  void DeviceSelected();
  void ShowOptions();
  bool IsTicked() const;
  QString LabelCount() const;
  void CheckSize();
  void Configure();
  void ViewDatabase();
  // The buttons are part of the window only when it is shown.
  void showEvent(QShowEvent* event) override {
    FPrint->setDefault(true);
    TzelOKCancelForm::showEvent(event);
  }

  THostSettings& FSettings;
  // The document. It is null unless the dialog is open.
  TzelDocument* FDocument = nullptr;
  TzelPrintQty FQty;
  struct TWinDeviceMode {
    QByteArray DevMode;
    int Rotation = 0;
  };
  std::map<QString, TWinDeviceMode> FWinDeviceModes;
  TPrintOptions FOptions;
  TSwitch FDisplayUpdate;
  TSwitch FForceTransparent;

  QTabWidget* FPages = new QTabWidget;
  TframeInstalledDevices* FFrame;
  QAction* FConfigure = nullptr;
  TRecordsPage* FRecordsPage = new TRecordsPage(FOptions);
  QLineEdit* FBeforeJob = nullptr;
  QLineEdit* FAfterJob = nullptr;
  QWidget* FAmounts = new QWidget;
  QSpinBox* FQuantity = NewCountEdit("seQuantity", 999999);
  QSpinBox* FCopies = NewCountEdit("seCopies", 9999);
  QLabel* FTotal = NewPlainLabel();
  QLabel* FTotalRecords = NewPlainLabel();
  QLabel* FWarning = NewWarning("laSizeWarning");
  QTabWidget* FSettingsPages = new QTabWidget;
  TCheckGroup* FOptionBoxes = nullptr;
  QButtonGroup* FRotations = new QButtonGroup(this);
  TCheckGroup* FAdditionalBoxes = nullptr;
  QPushButton* FPrint = NewButton(N_("Print"), "document-print");
};

TfrmPrintDialog::TfrmPrintDialog(QWidget& owner, THostSettings& settings)
    : TzelOKCancelForm("frmPrintDialog", N_("Print Dialog"), &owner),
      FSettings(settings),
      FFrame(new TframeInstalledDevices(TframeInstalledDevices::TMode::System, "",
                                        settings.AppUserSettings)) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  BuildPages();
  BuildAmounts();
  BuildSettings();
  // "Print" is no standard button, because Qt would reset the text of its own OK button when the
  // language changes.
  Buttons().setStandardButtons(QDialogButtonBox::Cancel);
  Buttons().addButton(FPrint, QDialogButtonBox::AcceptRole);
  resize(480, 600);

  connect(FFrame, &TframeInstalledDevices::SelectionChanged, this, [this] { DeviceSelected(); });
  connect(FFrame, &TframeInstalledDevices::DeviceDoubleClicked, this, &QDialog::accept);
  connect(FRecordsPage, &TRecordsPage::ChoiceChanged, this, [this] { ShowOptions(); });
  connect(FRecordsPage, &TRecordsPage::ViewDatabaseClicked, this, [this] { ViewDatabase(); });
  connect(FOptionBoxes, &TCheckGroup::Clicked, this, [this] { ShowOptions(); });
  for (const QSpinBox* const edit : {FQuantity, FCopies})
    connect(edit, &QSpinBox::valueChanged, this, [this] { ShowOptions(); });
}

void TfrmPrintDialog::BuildPages() {
  FConfigure = MakeAction(*this, {"actConfigure", N_("Configure the device"),
                                  N_("Configure the currently selected device"), "configure", "",
                                  [this] { Configure(); }});
  FFrame->SetConfigureAction(*FConfigure, true);
  FFrame->Tree().addAction(FConfigure);
  AddPage(*FPages, N_("Printers")).addWidget(FFrame);
  AddPage(*FPages, FRecordsPage, N_("Database"));
  QVBoxLayout& job = AddPage(*FPages, N_("Job"));
  FBeforeJob =
      AddJobFile(job, N_("BeforeJob"),
                 N_("If set, the file will be sent to the device before start of the current job"));
  FAfterJob = AddJobFile(
      job, N_("AfterJob"),
      N_("If set, the file will be sent to the device after the end of the current job"));
  job.addStretch();
  Content().addWidget(FPages, 1);
}

QLineEdit* TfrmPrintDialog::AddJobFile(QVBoxLayout& page, const char* caption, const char* hint) {
  auto* const field = new TzelButtonEdit(FileChooser(
      caption, N_("Quillan files (*.lbl)|*.lbl|Text files (*.txt)|*.txt|All files (*.*)|*.*")));
  SetText(field->Edit(), N_("Select a file if needed"), "placeholderText");
  SetHint(field->Edit(), "", hint);
  page.addWidget(NewLabel(caption));
  page.addWidget(field);
  return &field->Edit();
}

void TfrmPrintDialog::BuildAmounts() {
  auto* const row = new QHBoxLayout(FAmounts);
  row->setContentsMargins({});
  for (const auto& [caption, edit] :
       {std::pair{N_("Number of labels"), FQuantity}, std::pair{N_("Copy of each"), FCopies}}) {
    QLabel* const label = NewLabel(caption);
    label->setBuddy(edit);
    row->addWidget(label);
    row->addWidget(edit, 1);
  }
  QFont italic;
  italic.setItalic(true);
  for (QLabel* const label : {FTotal, FTotalRecords}) label->setFont(italic);
  FTotal->setObjectName("laTotal");
  FTotalRecords->setObjectName("laTotalRecords");
  Content().addWidget(FAmounts);
  auto& total = AddLayout<QHBoxLayout>(Content());
  total.addWidget(FTotal);
  total.addWidget(FTotalRecords, 1);
  Content().addWidget(FWarning);
}

void TfrmPrintDialog::BuildSettings() {
  FOptionBoxes = new TCheckGroup({{N_("Infinite print"), FOptions.InfinitePrint},
                                  {N_("Ask quantity"), FOptions.AskQuantity},
                                  {N_("Repeat label"), FOptions.RepeatLabel},
                                  {N_("Prompt before start"), FOptions.PromptBeforeStart},
                                  {N_("Print database"), FOptions.PrintDatabase},
                                  {N_("Do not show prompt dialog"), FOptions.DontShowPromptDialog},
                                  {N_("Abort running job"), FOptions.AbortRunningJob}});
  AddPage(*FSettingsPages, FOptionBoxes, N_("Options"));
  QVBoxLayout& rotations = AddPage(*FSettingsPages, N_("Rotation"));
  for (int turns = 0;
       const char* caption : {N_("0 deg"), N_("90 deg"), N_("180 deg"), N_("270 deg")}) {
    auto* const button = new QRadioButton;
    SetText(*button, caption);
    button->setChecked(turns == 0);
    FRotations->addButton(button, turns++);
    rotations.addWidget(button);
  }
  FAdditionalBoxes = new TCheckGroup({{N_("Display update"), FDisplayUpdate},
                                      {N_("Force transparent printing"), FForceTransparent}});
  AddPage(*FSettingsPages, FAdditionalBoxes, N_("Additional options"));
  FSettingsPages->setObjectName("pgSettings");
  Content().addWidget(FSettingsPages);
}

std::optional<TPrintChoice> TfrmPrintDialog::Run(TzelDocument& document, const TzelDevices& devices,
                                                 bool dontShowPromptDialog) {
  if (FDocument) return std::nullopt;
  FDocument = &document;
  const base::ScopeGuard letGo([this] {
    FDocument = nullptr;
    FRecordsPage->SetConnections(nullptr);
  });
  FOptions.DontShowPromptDialog.On = dontShowPromptDialog;
  Load(devices);
  const bool isConfirmed = ShowModal() == TModalResult::mrOk && HasSelection();

  const TzelCustomDevice* const device = FFrame->SelectedDevice();
  if (device && FFrame->IsChanged(*device)) CopyConfigTo(document.ObjectsDB().Devices(), *device);
  return isConfirmed ? std::optional(Choice()) : std::nullopt;
}

void TfrmPrintDialog::Load(const TzelDevices& devices) {
  TzelObjectsDB& label = FDocument->ObjectsDB();
  // A quantity, range or filter only applies to the label for which it was entered.
  if (FQty.DocumentFileName != FDocument->GetFilename()) {
    for (QSpinBox* const edit : {FQuantity, FCopies}) edit->setValue(1);
    if (FOptions.Records != TRecordChoice::All) FOptions.Records = TRecordChoice::Current;
  }
  FQty.Clear();
  FQty.DocumentFileName = FDocument->GetFilename();
  FQty.ExpertMode = FSettings.ExpertMode;
  FWinDeviceModes.clear();
  setWindowTitle(Tr("Print Dialog") + u' ' + FDocument->GetFilename());
  FBeforeJob->setText(label.LayoutProperties().BeforeJob());
  FAfterJob->setText(label.LayoutProperties().AfterJob());

  const bool hasDatabase = CanPrintDatabase(label);
  FOptions.PrintDatabase = {hasDatabase, hasDatabase};
  FRecordsPage->SetConnections(&label.GetDBConnections());
  if (!hasDatabase) FPages->setCurrentIndex(kPrintersPage);
  ShowTab(*FPages, kDatabasePage, hasDatabase);
  FAdditionalBoxes->BoxOf(FForceTransparent).setVisible(FSettings.ExpertMode);
  if (!FSettings.ExpertMode) FForceTransparent.On = false;
  // This option only referred to the job that was running then.
  FOptions.AbortRunningJob.On = false;
  // The rotation is reset, because the last label's rotation would silently apply to this one. A
  // printer of the label has its own setting.
  FRotations->button(0)->setChecked(true);

  FFrame->SetDevices(devices, TzelDeviceAssignOp::zeldaCopy);
  MergeDocDevicesConfig(label.Devices(), FFrame->Devices());
  if (!FFrame->SetDeviceNode(label.Devices().GetCurrentDevice()) &&
      !FFrame->SetDeviceNodeIndex(0, TzelDeviceType::zeldtDirectPrinter) && !HasSelection())
    FFrame->SetDeviceNodeIndex(0, TzelDeviceType::zeldtGDIPrinter);
  DeviceSelected();
  if (FPages->currentIndex() == kPrintersPage) FFrame->setFocus();
}

bool TfrmPrintDialog::HasSelection() const {
  return FFrame->SelectedDevice() || !FFrame->SelectedWinDeviceName().isEmpty();
}

TzelGDIPrinterDevice* TfrmPrintDialog::DocumentsWindowsPrinter() const {
  const QString name = FFrame->SelectedWinDeviceName();
  if (name.isEmpty()) return nullptr;
  return dynamic_cast<TzelGDIPrinterDevice*>(
      FindLivingDevice(FDocument->ObjectsDB().Devices(), name));
}

void TfrmPrintDialog::DeviceSelected() {
  if (!FDocument) return;
  const bool isWindows = !FFrame->SelectedWinDeviceName().isEmpty();
  FOptions.IsWindowsPrinter = isWindows;
  // Drivers of Windows printers do not accept commands from files.
  for (const QLineEdit* const file : {FBeforeJob, FAfterJob})
    file->parentWidget()->setEnabled(!isWindows);
  if (!isWindows) FSettingsPages->setCurrentIndex(kOptionsPage);
  ShowTab(*FSettingsPages, kRotationPage, isWindows);
  ShowTab(*FSettingsPages, kAdditionalPage, isWindows);
  if (const TzelGDIPrinterDevice* const printer = DocumentsWindowsPrinter()) {
    FRotations->button((printer->Rotation() / kQuarterTurn) & 3)->setChecked(true);
    FDisplayUpdate.On = printer->DisplayRefresh();
    FForceTransparent.On = printer->ForceTransparentDrawing();
  }
  FAdditionalBoxes->ShowSwitches();
  FConfigure->setEnabled(HasSelection());
  FPrint->setEnabled(HasSelection());
  ShowOptions();
  CheckSize();
}

void TfrmPrintDialog::ShowOptions() {
  FOptions.Settle();
  FOptionBoxes->ShowSwitches();
  FRecordsPage->ShowOptions(FQty);
  FAmounts->setEnabled(FOptions.NeedsQuantity());
  FTotal->setText(FOptions.TotalText(LabelCount(), FOptions.PrintDatabase.Holds() && !IsTicked()));
  FTotalRecords->setText(FRecordsPage->ChosenText(FQty));
}

// Ticked records have their own quantities.
bool TfrmPrintDialog::IsTicked() const {
  return FQty.UseRecordQtyList && FOptions.PrintsManyRecords() &&
         FOptions.Records == TRecordChoice::All && !FOptions.AskQuantity.Holds();
}

// Returns the number of labels. If it is different for each record, this is the name of the column
// that contains it, such as "Quantity", or "2 × Quantity" for two copies.
QString TfrmPrintDialog::LabelCount() const {
  const int copies = FCopies->value();
  const QString column = IsTicked() ? QString() : FRecordsPage->UsedQtyField();
  if (!column.isEmpty()) {
    constexpr int kWidest = 140;
    const QString name = fontMetrics().elidedText(column.simplified(), Qt::ElideRight, kWidest);
    return copies == 1 ? name : QString::number(copies) + QStringLiteral(" × ") + name;
  }
  qint64 labels = FQuantity->value();
  if (IsTicked()) {
    labels = 0;
    for (const TzelRecordQty& record : FQty.RecordQtyList) labels += record.Quantity;
  }
  return QString::number(labels * copies);
}

// Shows a warning if the label does not fit the printer. Outside expert mode, this is checked later
// and stops the print.
void TfrmPrintDialog::CheckSize() {
  const TzelCustomDevice* const device = FSettings.ExpertMode ? FFrame->SelectedDevice() : nullptr;
  TzelObjectsDB& label = FDocument->ObjectsDB();
  QString message;
  const bool warns = device && (!CheckLabelSize(*device, label, nullptr, &message) ||
                                CheckObjectsInOffsetArea(*device, label, nullptr, message));
  FWarning->setText(message);
  FWarning->setVisible(warns);
}

void TfrmPrintDialog::Configure() {
  if (TzelCustomDevice* const device = FFrame->SelectedDevice()) {
    ConfigureDevice(this, FSettings, *device, true);
    return CheckSize();
  }
  if (TzelGDIPrinterDevice* const printer = DocumentsWindowsPrinter()) {
    const QByteArray before = printer->GetDevMode();
    printer->ShowSetupDialog(this);
    if (printer->GetDevMode() != before) ReportSettings(FDocument->ObjectsDB().Devices());
    return;
  }
  const QString name = FFrame->SelectedWinDeviceName();
  auto& [devMode, rotation] = FWinDeviceModes[name];
  if (devMode.isEmpty()) rotation = Rotation();
  const QSizeF paper = PaperOf(FDocument->ObjectsDB().LayoutProperties(), rotation);
  SetupGDIPrinter(this, name, devMode,
                  {.PaperWidth = paper.width(), .PaperHeight = paper.height()});
}

void TfrmPrintDialog::ViewDatabase() {
  const TzelDBConnections& connections = FDocument->ObjectsDB().GetDBConnections();
  const int64_t reading = connections.Reading();
  FQty.Quantity = FQuantity->value();
  if (ShowDBPrintDialog(*this, FSettings, *FDocument, FQty) == TModalResult::mrOk) {
    FOptions.Records = TRecordChoice::All;
  } else if (connections.Reading() != reading) {
    // After the data was refreshed, the earlier ticks might refer to other records.
    FQty.UseRecordQtyList = false;
    FQty.RecordQtyList.clear();
  }
  ShowOptions();
}

TPrintChoice TfrmPrintDialog::Choice() {
  const TWinDeviceMode& configured = FWinDeviceModes[FFrame->SelectedWinDeviceName()];
  TPrintChoice choice{.NativeDevice = Shared(FFrame->Devices(), FFrame->SelectedDevice()),
                      .WinDeviceName = FFrame->SelectedWinDeviceName(),
                      .DevMode = configured.DevMode,
                      .DevModeRotation = configured.Rotation,
                      .Qty = FQty,
                      .Reading = FDocument->ObjectsDB().GetDBConnections().Reading(),
                      .DontShowPromptDialog = FOptions.DontShowPromptDialog.On};
  TzelPrintQty& qty = choice.Qty;
  qty.Quantity = FOptions.NeedsQuantity() ? FQuantity->value() : 1;
  qty.Copies = FOptions.NeedsQuantity() ? FCopies->value() : 1;
  qty.InfinitePrint = FOptions.InfinitePrint.Holds();
  qty.AskQuantity = FOptions.AskQuantity.Holds();
  qty.RepeatLabel = FOptions.RepeatLabel.Holds();
  qty.PromptBeforeStart = FOptions.PromptBeforeStart.On;
  qty.AbortRunningJob = FOptions.AbortRunningJob.On;
  qty.BeforeJobFile = FBeforeJob->text();
  qty.AfterJobFile = FAfterJob->text();
  if (FOptions.IsWindowsPrinter) {
    qty.Rotation = Rotation();
    qty.DisplayUpdate = FDisplayUpdate.On;
    qty.ForceTransparentPrinting = FForceTransparent.On;
  }
  FRecordsPage->FillRequest(qty);
  return choice;
}

}  // namespace

std::optional<TPrintChoice> ShowPrintDialog(QWidget& owner, THostSettings& settings,
                                            TzelDocument& document, const TzelDevices& devices,
                                            bool dontShowPromptDialog) {
  return KeptDialog<TfrmPrintDialog>(owner, settings).Run(document, devices, dontShowPromptDialog);
}

}  // namespace orv
