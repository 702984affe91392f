#include "printers/port_dialog.h"

#include <QComboBox>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QSpinBox>

#include "base/fixed_text.h"
#include "common/computer/ports.h"
#include "common/text/translate.h"
#include "platform/monitor_client.h"
#include "platform/port_queries.h"
#include "platform/usb.h"
#include "printers/background.h"
#include "printers/spooler_client.h"

namespace orv::printers {
namespace {

using namespace Qt::StringLiterals;
using platform::PortType;
using Record = platform::PortConfigRecord;

constexpr std::pair<PortType, const char*> kTypes[] = {
    {PortType::Tcp, N_("Network (TCP/IP)")},
    {PortType::TcpDelayed, N_("Network, waits before it reads")},
    {PortType::TcpTwoSockets, N_("Network, second connection for replies")},
    {PortType::Usb, N_("USB")},
    {PortType::Serial, N_("Serial port")},
    {PortType::Parallel, N_("Parallel port")}};

bool CarriesStatus(const QString& port) {
  return QStringList{u"LAN"_s, u"COM"_s, u"USB"_s, u"LPT"_s}.contains(port.left(3));
}

QStringList DevicesOf(PortType type) {
  if (type == PortType::Serial) return SerialPortNames();
  if (type == PortType::Parallel) return ParallelPortNames();
  QStringList devices;
  for (const platform::UsbPrinter& printer : platform::ListUsbPrinters())
    devices.append(QString::fromStdU16String(printer.Name));
  return devices;
}

}  // namespace

QString PortTypeName(PortType type) {
  for (const auto& [known, name] : kTypes)
    if (known == type) return Tr(name);
  return {};
}

TPortDialog::TPortDialog(const QString& port, QWidget* parent)
    : QDialog(parent),
      FStored(port.isEmpty() ? std::nullopt : platform::ReadPortSettings(port.toStdU16String())),
      FForm(new QFormLayout),
      FType(new QComboBox(this)),
      FHost(new QLineEdit(this)),
      FDevice(new QComboBox(this)),
      FName(new QLineEdit(port, this)),
      FResult(new QLabel(this)) {
  setWindowTitle(FStored ? Tr("Change port") : Tr("Add port"));
  // The result is not in the form, because QFormLayout writes outside its memory if it has hidden
  // rows and also a wrapped text.
  auto* const column = new QVBoxLayout(this);
  column->setSizeConstraint(QLayout::SetFixedSize);
  column->addLayout(FForm);
  AddFields();
  column->addWidget(FResult);
  column->addWidget(NewButtons());
  if (FStored) FType->setCurrentIndex(FType->findData(FStored->Type));
  ShowFieldsOfType();
  if (FStored) Load();
  connect(FType, &QComboBox::currentIndexChanged, this, &TPortDialog::ShowFieldsOfType);
  connect(FHost, &QLineEdit::textChanged, this, &TPortDialog::FollowAddress);
  connect(FDevice, &QComboBox::currentTextChanged, this, &TPortDialog::FollowAddress);
  connect(FName, &QLineEdit::textEdited, this, &TPortDialog::FollowAddress);
  FollowAddress();
  (FHost->isHidden() ? FDevice : static_cast<QWidget*>(FHost))->setFocus();
}

void TPortDialog::AddChoice(const char* caption, int32_t Record::*field, const QStringList& items,
                            int chosen) {
  auto* const list = new QComboBox(this);
  list->addItems(items);
  list->setCurrentIndex(chosen);
  FForm->addRow(Tr(caption), list);
  setTabOrder(FNumbers.back().Widget, list);
  FNumbers.push_back({Family::Serial, field, list, "currentIndex"});
}

void TPortDialog::AddNumber(Family family, const char* caption, int32_t Record::*field, int least,
                            int most, int value) {
  auto* const number = new QSpinBox(this);
  number->setRange(least, most);
  number->setValue(value);
  FForm->addRow(Tr(caption), number);
  setTabOrder(FNumbers.empty() ? FDevice : FNumbers.back().Widget, number);
  FNumbers.push_back({family, field, number, "value"});
  connect(number, &QSpinBox::valueChanged, this, &TPortDialog::FollowAddress);
}

void TPortDialog::AddFields() {
  constexpr int kLongestWait = 600000;
  for (const auto& [type, name] : kTypes) FType->addItem(Tr(name), static_cast<int>(type));
  FHost->setMaxLength(200);
  FName->setMaxLength(240);
  FName->setReadOnly(FStored.has_value());
  FDevice->setEditable(true);
  FResult->setTextFormat(Qt::PlainText);
  FResult->setWordWrap(true);
  FForm->addRow(Tr("&Connection:"), FType);
  FForm->addRow(Tr("&Host name or IP address:"), FHost);
  FForm->addRow(Tr("&Device:"), FDevice);
  AddNumber(Family::Network, N_("&Port number:"), &Record::PortNumber, 1, 65535, 9100);
  QStringList rates;
  for (const uint32_t rate : platform::kBaudRates) rates.append(QString::number(rate));
  AddChoice(N_("&Baud rate:"), &Record::BaudRate, rates, rates.indexOf(u"9600"));
  AddChoice(N_("D&ata bits:"), &Record::DataBits, {u"5"_s, u"6"_s, u"7"_s, u"8"_s}, 3);
  AddChoice(N_("&Parity:"), &Record::Parity,
            {Tr("No parity"), Tr("Odd parity"), Tr("Even parity"), u"Mark"_s, u"Space"_s}, 0);
  AddChoice(N_("&Stop bits:"), &Record::StopBits, {u"1"_s, QLocale().toString(1.5), u"2"_s}, 0);
  AddChoice(N_("&Flow control:"), &Record::Flow,
            {u"XON/XOFF"_s, u"RTS/CTS"_s, Tr("No flow control")}, 1);
  AddNumber(Family::Parallel, N_("Time limit for &reading (ms):"), &Record::ReceptionTimeout, 0,
            kLongestWait, 100);
  AddNumber(Family::Parallel, N_("Longest &pause in a reply (ms):"), &Record::ReceptionInterval, 0,
            kLongestWait, 0);
  AddNumber(Family::Parallel, N_("Time limit for &writing (ms):"), &Record::TransmissionTimeout, 0,
            kLongestWait, 0);
  FForm->addRow(Tr("Port &name:"), FName);
  setTabOrder(FNumbers.back().Widget, FName);
}

QWidget* TPortDialog::NewButtons() {
  auto* const buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel, this);
  FOk = buttons->button(QDialogButtonBox::Ok);
  FTest = buttons->addButton(Tr("&Test"), QDialogButtonBox::ActionRole);
  FTest->setAutoDefault(false);
  connect(FTest, &QPushButton::clicked, this, &TPortDialog::Test);
  connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
  connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
  return buttons;
}

void TPortDialog::Load() {
  const QString address = QString::fromStdU16String(platform::DeviceOfPort(*FStored));
  if (ChosenFamily() == Family::Network)
    FHost->setText(address);
  else
    FDevice->setCurrentText(address);
  for (const TNumber& number : FNumbers)
    if (number.For == ChosenFamily())
      number.Widget->setProperty(number.Property, *FStored.*number.Field);
}

PortType TPortDialog::Type() const {
  return static_cast<PortType>(FType->currentData().toInt());
}

TPortDialog::Family TPortDialog::ChosenFamily() const {
  if (platform::IsNetworkPort(Type())) return Family::Network;
  if (Type() == PortType::Usb) return Family::Usb;
  return Type() == PortType::Serial ? Family::Serial : Family::Parallel;
}

void TPortDialog::ShowFieldsOfType() {
  const bool isNetwork = ChosenFamily() == Family::Network;
  FForm->setRowVisible(FHost, isNetwork);
  FForm->setRowVisible(FDevice, !isNetwork);
  for (const TNumber& number : FNumbers)
    FForm->setRowVisible(number.Widget, number.For == ChosenFamily());
  FDevice->clear();
  if (!isNetwork) FDevice->addItems(DevicesOf(Type()));
  FDevice->lineEdit()->setPlaceholderText(FDevice->count() > 0 ? QString()
                                                               : Tr("No device was found"));
  FollowAddress();
}

// Proposes a port name, unless the user has already typed one.
void TPortDialog::FollowAddress() {
  const Record port = Settings();
  const QString address =
      ChosenFamily() == Family::Network ? FHost->text() : FDevice->currentText();
  const bool hasAddress = !address.trimmed().isEmpty();
  if (!FStored && !FName->isModified())
    FName->setText(hasAddress ? QString::fromUtf16(port.PortName) : QString());
  FOk->setEnabled(hasAddress && !PortName().isEmpty());
  ++FTestNumber;  // a test that is still running refers to the previous settings
  FTest->setEnabled(hasAddress);
  FResult->setText(
      PortName().isEmpty() || CarriesStatus(PortName())
          ? QString()
          : Tr("Printers report their status only on ports whose name begins with LAN, "
               "COM, USB or LPT."));
}

QString TPortDialog::PortName() const {
  return FName->text().trimmed();
}

// Returns the settings in the fields, with the proposed port name.
Record TPortDialog::Settings() const {
  const std::u16string device = FDevice->currentText().trimmed().toStdU16String();
  const Family family = ChosenFamily();
  const int portNumber = FNumbers.front().Widget->property("value").toInt();
  Record port = family == Family::Serial     ? platform::SerialPort(device, {})
                : family == Family::Parallel ? platform::ParallelPort(device)
                : family == Family::Usb
                    ? platform::UsbPort(device)
                    : platform::TcpPort(FHost->text().trimmed().toStdU16String(), portNumber);
  port.Type = static_cast<int32_t>(Type());
  for (const TNumber& number : FNumbers)
    if (number.For == family) port.*number.Field = number.Widget->property(number.Property).toInt();
  if (FStored)
    for (const auto kept : {&Record::Download, &Record::PrintingTimeout, &Record::DownloadTimeout})
      port.*kept = *FStored.*kept;
  return port;
}

void TPortDialog::Test() {
  FTest->setEnabled(false);
  FResult->setText(Tr("Testing..."));
  AskInBackground(
      this,
      [port = Settings()] {
        return platform::TestPort(port) ? platform::ERROR_SUCCESS : platform::GetLastError();
      },
      [this, number = FTestNumber](uint32_t result) {
        if (number != FTestNumber) return;
        FTest->setEnabled(true);
        platform::SetLastError(result);
        FResult->setText(result == platform::ERROR_SUCCESS
                             ? Tr("The printer can be reached.")
                             : Tr("The printer cannot be reached.") + u' ' + LastErrorText());
      });
}

void TPortDialog::accept() {
  Record port = Settings();
  base::SetText(port.PortName, PortName().toStdU16String());
  const auto store = [&] {
    if (FStored) return platform::SetUpPort(port);
    if (PortName().contains(u'\\')) return platform::Fail(platform::ERROR_INVALID_NAME);
    if (ListPorts().contains(PortName(), Qt::CaseInsensitive))
      return platform::Fail(platform::ERROR_ALREADY_EXISTS);
    return platform::SetUpPort(port);
  };
  if (Report(this, store(), N_("The port cannot be stored."))) QDialog::accept();
}

}  // namespace orv::printers
