#include "printers/printer_list.h"

#include <QAction>

#include "common/text/translate.h"
#include "common/ui/file_dialog.h"
#include "driver/setup/other_makes.h"
#include "model/devices/printer/printer_status.h"
#include "packages/framework/forms/task_dialog.h"
#include "platform/monitor_client.h"
#include "printers/add_printer_dialog.h"
#include "printers/background.h"
#include "printers/raw_file.h"

namespace orv::printers {
namespace {

using thermdrv::OtherMake;

constexpr std::chrono::seconds kAskAgain(5);

const OtherMake* MakeOf(const TPrinterEntry& printer) {
  return thermdrv::FindOtherMake(printer.Model.toStdU16String());
}

// Returns the protocol for status requests, or null if the printer does not support them.
const char16_t* ProtocolOf(const TPrinterEntry& printer) {
  const OtherMake* const make = MakeOf(printer);
  return make ? make->StatusProtocol : u"ORV";
}

bool IsReady(const TPrinterEntry& printer, int32_t answer) {
  const OtherMake* const make = MakeOf(printer);
  return answer == (make ? make->ReadyStatus : platform::status::Ready);
}

QString ErrorText(int32_t letter) {
  TzelDirectPrinterDeviceStatus status;
  status.SetOnline(true);
  status.SetError(letter);
  const QString text = status.StatusString();
  return text.isEmpty() ? Tr("The printer reports error %1").arg(QChar(letter)) : text;
}

QString AnswerText(const TPrinterEntry& printer, int32_t answer) {
  if (IsReady(printer, answer)) return Tr("Ready");
  switch (answer) {
    case platform::status::NoAnswer:
      return Tr("No answer");
    case platform::status::Printing:
      return Tr("Now printing");
    case platform::status::PortNotSupported:
      return Tr("No status on this port");
    case platform::status::NothingKnown:
      return Tr("Idle");
  }
  // Each of the other makes has its own status codes.
  if (MakeOf(printer)) return Tr("The printer reports code %1").arg(answer);
  if (answer == platform::status::Offline) return Tr("Offline");
  return answer > ' ' && answer <= '~' ? ErrorText(answer) : Tr("Idle");
}

}  // namespace

TPrinterList::TPrinterList(QWidget* parent)
    : TListPanel({N_("Printer"), N_("Model"), N_("Port name"), N_("Jobs"), N_("Status")},
                 N_("No printer is installed yet."), parent) {
  constexpr const char* kNoSettings = N_("The printer's settings cannot be changed.");
  const auto hasSettings = [this] { return SelectedPrinter() && !MakeOf(*SelectedPrinter()); };
  AddCommand(
      "addPrinter", N_("Add printer..."), "list-add", [this] { Add(); }, [] { return true; });
  SetDefaultCommand(AddCommand(
      "defaults", N_("Printing defaults..."), "document-properties",
      [this] { Report(this, EditDefaults(window(), Selected()), kNoSettings); }, hasSettings));
  AddCommand(
      "properties", N_("Printer properties..."), "configure",
      [this] { Report(this, EditProperties(window(), Selected()), kNoSettings); }, hasSettings);
  AddCommand("sendFile", N_("Send file..."), "document-send", [this] { SendFile(); });
  AddCommand(
      "askStatus", N_("Ask for status"), "view-refresh",
      [this] {
        FAnswers.remove(Selected());
        AskStatus(*SelectedPrinter());
        Refresh();
      },
      [this] { return SelectedPrinter() && ProtocolOf(*SelectedPrinter()); })
      ->setShortcut(QKeySequence::Refresh);
  AddCommand("deletePrinter", N_("Delete"), "edit-delete", [this] {
    Delete();
  })->setShortcut(QKeySequence::Delete);
}

void TPrinterList::Refresh() {
  QList<QStringList> rows;
  FPrinters = ListPrinters();
  for (const TPrinterEntry& printer : FPrinters) {
    const QDeadlineTimer outdated = FAnswers.value(printer.Name).Outdated;
    if (printer.JobCount == 0 && outdated.hasExpired())
      AskStatus(printer);
    else if (printer.JobCount > 0 && (outdated.isForever() || outdated.hasExpired()))
      FAnswers.remove(printer.Name);
    rows.append({printer.Name, printer.Model, printer.Port, QString::number(printer.JobCount),
                 StateOf(printer)});
  }
  SetRows(rows);
  if (Selected().isEmpty() && !rows.isEmpty()) Select(rows.front().front());
}

void TPrinterList::Add() {
  TAddPrinterDialog dialog(this);
  if (dialog.exec() != QDialog::Accepted) return;
  Refresh();
  Select(dialog.PrinterName());
}

void TPrinterList::Delete() {
  const QString printer = Selected();
  if (!ConfirmDeletion(N_("Delete the printer \"%1\" with its settings and its waiting jobs?")))
    return;
  Report(this, RemovePrinter(printer), N_("The printer cannot be deleted."));
  FAnswers.remove(printer);
  Refresh();
}

void TPrinterList::AskStatus(const TPrinterEntry& printer) {
  const char16_t* const protocol = ProtocolOf(printer);
  if (!protocol || FBeingAsked.contains(printer.Name)) return;
  FBeingAsked.insert(printer.Name);
  AskInBackground(
      this,
      [name = printer.Name.toStdU16String(), protocol] {
        return platform::AskPrinterStatus(name, protocol);
      },
      [=, this](int32_t answer) {
        FBeingAsked.remove(printer.Name);
        const bool staysReady = printer.JobCount == 0 && IsReady(printer, answer);
        FAnswers[printer.Name] = {answer,
                                  staysReady ? QDeadlineTimer::Forever : QDeadlineTimer(kAskAgain)};
        Refresh();
      });
}

void TPrinterList::SendFile() {
  const QString printer = Selected();
  const QString file = AskForFile(window(), Tr("Send file"), {});
  if (file.isEmpty()) return;
  AskInBackground(
      this, [=] { return QueueFile(printer, file); },
      [this](const QString& fault) {
        if (!fault.isEmpty()) ShowError(window(), Tr("The file cannot be sent.") + u'\n' + fault);
      });
}

const TPrinterEntry* TPrinterList::SelectedPrinter() const {
  const auto printer = std::ranges::find(FPrinters, Selected(), &TPrinterEntry::Name);
  return printer == FPrinters.end() ? nullptr : &*printer;
}

QString TPrinterList::StateOf(const TPrinterEntry& printer) const {
  if (printer.Status & platform::PRINTER_STATUS_ERROR) return Tr("A job has failed");
  if (printer.Status & platform::PRINTER_STATUS_OFFLINE) return Tr("Not reachable");
  const auto answer = FAnswers.find(printer.Name);
  if (printer.Status & platform::PRINTER_STATUS_PRINTING) {
    // A status that the user has just requested is shown, if it contains more information than
    // "Printing".
    if (answer != FAnswers.end() && answer->Status > 0 && !IsReady(printer, answer->Status))
      return AnswerText(printer, answer->Status);
    return std::ranges::any_of(ListJobs(printer.Name), &TJobEntry::IsHeldUp) ? Tr("Not ready")
                                                                             : Tr("Now printing");
  }
  if (answer != FAnswers.end()) return AnswerText(printer, answer->Status);
  return FBeingAsked.contains(printer.Name) ? Tr("Asking the printer...") : Tr("Idle");
}

}  // namespace orv::printers
