#include "host/print_dialogs/parts/target_panel.h"

#include <QButtonGroup>
#include <QCheckBox>
#include <QLabel>
#include <QLineEdit>
#include <QRadioButton>

#include "drawing/pictures/picture.h"
#include "host/controls/layouts.h"
#include "host/controls/picture_view.h"
#include "host/print_dialogs/parts/label_storage_page.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/controls/choice_list.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/form_storage.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using enum TUploadTarget;

// The targets in the order of TUploadTarget.
constexpr struct {
  const char* Caption;
  const char* IconName;
  TzelOutputMode Mode;
} kTargets[] = {{N_("Card reader"), "media-flash-sd-mmc", TzelOutputMode::CardFolder},
                {N_("File"), "text-plain", TzelOutputMode::File},
                {N_("Printer"), "printer", TzelOutputMode::StoreInPrinter},
                {N_("Database"), "network-server-database", TzelOutputMode::Database}};

constexpr const char* kEncodings[] = {N_("zelencdDefault"), N_("zelencdUnicode"), N_("zelencdUTF8"),
                                      N_("zelencdANSI"), N_("zelencdASCII")};
constexpr QSize kPictureSize(96, 72);

QString StorageKey(const QLineEdit& edit) {
  return edit.objectName() + QLatin1String(".Text");
}

}  // namespace

TTargetPanel::TTargetPanel(QWidget& printers)
    : FTargets(new QButtonGroup(this)),
      FSymbol(new TIconLabel(kTargets[0].IconName, 64)),
      FPrinterPicture(new TPictureView(kPictureSize)),
      FMemory(new QComboBox),
      FFolderCaption(new QLabel),
      FFormatCard(new QCheckBox),
      FEncoding(new QComboBox),
      FStoragePage(new TLabelStoragePage) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  auto& top = AddLayout<QHBoxLayout>(*column, 1);
  top.addWidget(&printers, 1);
  BuildTargets(AddGroup(top, N_("Target")));

  FMemory->setObjectName("cmbMemory");
  SetText(*FFormatCard, N_("Format card"));
  SetChoices(*FEncoding, kEncodings);
  FMemoryRow = AddRow(NewLabel(N_("Select card location")), FMemory);
  FFolder = AddFolderRow("ebFolderSelect", FFolderCaption, FFolderRow);
  column->addWidget(FFormatCard);
  FEncodingRow = AddRow(NewLabel(N_("File encoding")), FEncoding);
  column->addWidget(FStoragePage);
  FTemplateFolder = AddFolderRow(
      "edtTemplateFile", NewLabel(N_("Please select the template file location:")), FTemplateRow);

  connect(FStoragePage, &TLabelStoragePage::Edited, this, &TTargetPanel::Edited);
  connect(FTargets, &QButtonGroup::idClicked, this, [this] {
    FWanted = Target();
    ShowTarget();
    emit Edited();
  });
}

void TTargetPanel::BuildTargets(QBoxLayout& group) {
  FTargetGroup = group.parentWidget();
  // The groups are side by side. Otherwise the page for databases would be too high for a small
  // screen.
  auto& row = AddLayout<QHBoxLayout>(group);
  auto& buttons = AddLayout<QVBoxLayout>(row);
  for (int id = 0; const auto& target : kTargets) {
    auto* const button = new QRadioButton;
    SetText(*button, target.Caption);
    FTargets->addButton(button, id++);
    buttons.addWidget(button);
  }
  buttons.addStretch();
  FTargets->button(static_cast<int>(FWanted))->setChecked(true);
  FSymbol->setAlignment(Qt::AlignCenter);
  FSymbol->setMinimumSize(kPictureSize);
  row.addWidget(FSymbol, 1);
  row.addWidget(FPrinterPicture, 1);
}

QWidget* TTargetPanel::AddRow(QLabel* caption, QWidget* field) {
  auto* const row = new QWidget;
  auto* const column = new QVBoxLayout(row);
  column->setContentsMargins({});
  column->setSpacing(2);
  column->addWidget(caption);
  column->addWidget(field);
  layout()->addWidget(row);
  return row;
}

QLineEdit* TTargetPanel::AddFolderRow(const char* name, QLabel* caption, QWidget*& row) {
  auto* const field = new TzelButtonEdit(ChooseFolder);
  field->Edit().setObjectName(name);
  connect(&field->Edit(), &QLineEdit::textChanged, this, &TTargetPanel::Edited);
  row = AddRow(caption, field);
  return &field->Edit();
}

void TTargetPanel::Open(TzelObjectsDB& label, const TFormStorage& storage) {
  FHasDatabase = label.GetHasDBConnection();
  FStoragePage->SetConnection(label.GetDBConnections().GetActiveConnection());
  FEncoding->setCurrentIndex(static_cast<int>(label.LayoutProperties().FileEncoding()));
  // Formatting erases the card, so the user has to choose it each time.
  FFormatCard->setChecked(false);
  for (QLineEdit* const edit : {FFolder, FTemplateFolder})
    edit->setText(storage.ReadString(StorageKey(*edit)));
}

void TTargetPanel::Close(TFormStorage& storage) {
  FStoragePage->SetConnection(nullptr);
  for (const QLineEdit* const edit : {FFolder, FTemplateFolder})
    storage.WriteString(StorageKey(*edit), edit->text());
}

void TTargetPanel::SetPrinter(const TzelDirectPrinterDevice* printer) {
  FTargetGroup->setEnabled(printer != nullptr);
  for (const TUploadTarget target : {Printer, Database}) {
    const bool isOffered =
        printer ? OffersTarget(*printer, target, FHasDatabase) : target == Printer;
    FTargets->button(static_cast<int>(target))->setHidden(!isOffered);
  }
  QAbstractButton* const wanted = FTargets->button(static_cast<int>(FWanted));
  (wanted->isHidden() ? FTargets->button(static_cast<int>(CardReader)) : wanted)->setChecked(true);

  TPicture picture;
  FPrinterPicture->SetPicture(printer && printer->GetDevicePicture(picture) ? &picture : nullptr);
  ListMemories(printer);
  ShowTarget();
}

// Updates the list of memories after each report of the printer. The user's choice is kept as long
// as the list is the same.
void TTargetPanel::ListMemories(const TzelDirectPrinterDevice* printer) {
  const std::vector<TzelDeviceMemory> memories =
      printer ? MemoriesOf(*printer) : std::vector<TzelDeviceMemory>();
  bool isSame = std::ssize(memories) == FMemory->count();
  for (int i = 0; isSame && i < FMemory->count(); ++i)
    isSame = FMemory->itemData(i).toInt() == static_cast<int>(memories[i]);
  FMemory->setEnabled(!memories.empty());
  if (isSame) return;
  FMemory->clear();
  for (const TzelDeviceMemory memory : memories)
    FMemory->addItem(Translated(printer->GetDeviceMemoryName(memory)), static_cast<int>(memory));
}

void TTargetPanel::SetMakesTemplate(bool value) {
  if (std::exchange(FMakesTemplate, value) != value) ShowTarget();
}

void TTargetPanel::ShowTarget() {
  const TUploadTarget target = Target();
  const bool showsPrinter = target == Printer && !FPrinterPicture->IsEmpty();
  const bool goesToFolder = target == CardReader || target == File;
  FSymbol->SetIcon(kTargets[static_cast<int>(target)].IconName);
  SetText(*FFolderCaption, target == CardReader ? N_("Please select your card reader drive letter:")
                                                : N_("Please select the file location:"));
  const std::pair<QWidget*, bool> parts[] = {{FSymbol, !showsPrinter},
                                             {FPrinterPicture, showsPrinter},
                                             {FMemoryRow, target == Printer},
                                             {FFolderRow, goesToFolder},
                                             {FFormatCard, target == CardReader},
                                             {FEncodingRow, target == File},
                                             {FStoragePage, target == Database},
                                             {FTemplateRow, !goesToFolder && FMakesTemplate}};
  // Parts are hidden before others are shown. Otherwise the window would grow to make room for
  // both.
  for (const bool visible : {false, true}) {
    for (const auto& [part, isWanted] : parts)
      if (isWanted == visible) part->setVisible(visible);
  }
}

TUploadTarget TTargetPanel::Target() const {
  return static_cast<TUploadTarget>(FTargets->checkedId());
}

TzelFileEncoding TTargetPanel::Encoding() const {
  return static_cast<TzelFileEncoding>(Target() == File ? FEncoding->currentIndex() : 0);
}

bool TTargetPanel::IsComplete() const {
  if (Target() == Database) return FStoragePage->IsComplete();
  if (Target() == Printer) return !FMakesTemplate || !FTemplateFolder->text().isEmpty();
  return !FFolder->text().isEmpty();
}

void TTargetPanel::FillRequest(TzelPrintQty& qty) const {
  const TUploadTarget target = Target();
  qty.OutputMode = kTargets[static_cast<int>(target)].Mode;
  qty.OutputFolder = (target == CardReader || target == File ? FFolder : FTemplateFolder)->text();
  qty.FormatCard = target == CardReader && FFormatCard->isChecked();
  qty.MemoryDevice = static_cast<TzelDeviceMemory>(FMemory->currentData().toInt());
  qty.FileEncoding = Encoding();
}

}  // namespace orv
