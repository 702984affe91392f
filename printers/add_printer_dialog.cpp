#include "printers/add_printer_dialog.h"

#include <QComboBox>
#include <QCompleter>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

#include "common/text/translate.h"
#include "driver/setup/install_driver.h"
#include "driver/setup/other_makes.h"
#include "platform/port_queries.h"
#include "printers/port_dialog.h"
#include "printers/spooler_client.h"

namespace orv::printers {
namespace {

QString UnusedName(const QString& model) {
  QStringList taken;
  for (const TPrinterEntry& printer : ListPrinters()) taken.append(printer.Name);
  QString name = model;
  for (int copy = 2; taken.contains(name, Qt::CaseInsensitive); ++copy)
    name = QStringLiteral("%1 (%2)").arg(model).arg(copy);
  return name;
}

}  // namespace

TAddPrinterDialog::TAddPrinterDialog(QWidget* parent)
    : QDialog(parent), FModel(new QComboBox(this)), FPort(new QComboBox(this)) {
  setWindowTitle(Tr("Add printer"));
  auto* const newPort = new QPushButton(Tr("N&ew port..."), this);
  newPort->setAutoDefault(false);
  FName = new QLineEdit(this);
  FName->setMaxLength(200);
  auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel, this);
  FOk = buttons->button(QDialogButtonBox::Ok);
  for (const std::string& model : thermdrv::ListModelNames())
    FModel->addItem(QString::fromStdString(model));
  for (const thermdrv::OtherMake& make : thermdrv::OtherMakes())
    FModel->addItem(QString::fromUtf16(make.Name));
  // There are about a hundred models, so users can type a part of the name to find one.
  FModel->setEditable(true);
  FModel->setInsertPolicy(QComboBox::NoInsert);
  FModel->completer()->setCompletionMode(QCompleter::PopupCompletion);
  FModel->completer()->setFilterMode(Qt::MatchContains);
  FModel->lineEdit()->selectAll();
  FPort->setMinimumContentsLength(24);
  FPort->setPlaceholderText(Tr("Choose or add a port"));

  auto* const portRow = new QHBoxLayout;
  portRow->addWidget(FPort, 1);
  portRow->addWidget(newPort);
  auto* const portLabel = new QLabel(Tr("&Port:"), this);
  portLabel->setBuddy(FPort);
  auto* const form = new QFormLayout(this);
  form->addRow(Tr("&Model:"), FModel);
  form->addRow(portLabel, portRow);
  form->addRow(Tr("Printer &name:"), FName);
  form->addRow(buttons);

  connect(newPort, &QPushButton::clicked, this, &TAddPrinterDialog::AddPort);
  // This connection is queued, so that the first Enter only completes the model's name without
  // closing the dialog.
  connect(FModel->lineEdit(), &QLineEdit::editingFinished, this, &TAddPrinterDialog::CompleteModel,
          Qt::QueuedConnection);
  for (QComboBox* const list : {FModel, FPort})
    connect(list, &QComboBox::currentTextChanged, this, &TAddPrinterDialog::FollowChoices);
  connect(FName, &QLineEdit::textEdited, this, &TAddPrinterDialog::FollowChoices);
  connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
  connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
  FillPorts({});
  FollowChoices();
}

QString TAddPrinterDialog::PrinterName() const {
  return FName->text().trimmed();
}

// Lists the ports. Our own ports are at the top, because only they report a printer's status.
void TAddPrinterDialog::FillPorts(const QString& chosen) {
  QStringList ports = ListPorts();
  std::stable_partition(ports.begin(), ports.end(), [](const QString& port) {
    return platform::ReadPortSettings(port.toStdU16String()).has_value();
  });
  FPort->clear();
  FPort->addItems(ports);
  FPort->setCurrentIndex(FPort->findText(chosen));
}

void TAddPrinterDialog::AddPort() {
  TPortDialog dialog({}, this);
  if (dialog.exec() == QDialog::Accepted) FillPorts(dialog.PortName());
}

// Selects the first model whose name contains the typed text, or else the previous model.
void TAddPrinterDialog::CompleteModel() {
  if (FModel->findText(FModel->currentText()) >= 0) return;
  const int match = FModel->findText(FModel->currentText(), Qt::MatchContains);
  if (match >= 0) FModel->setCurrentIndex(match);
  FModel->setEditText(FModel->itemText(FModel->currentIndex()));
}

// Proposes a printer name, unless the user has already typed one.
void TAddPrinterDialog::FollowChoices() {
  const bool hasModel = FModel->findText(FModel->currentText()) >= 0;
  if (hasModel && !FName->isModified()) FName->setText(UnusedName(FModel->currentText()));
  FOk->setEnabled(hasModel && FPort->currentIndex() >= 0 && !PrinterName().isEmpty());
}

void TAddPrinterDialog::accept() {
  if (Report(this, AddPrinter(PrinterName(), FModel->currentText(), FPort->currentText()),
             N_("The printer cannot be added.")))
    QDialog::accept();
}

}  // namespace orv::printers
