#include "printers/printer_list.h"

#include <QAction>

#include "common/text/translate.h"
#include "model/devices/printer/printer_status.h"
#include "platform/monitor_client.h"
#include "printers/add_printer_dialog.h"
#include "printers/background.h"

namespace orv::printers {
namespace {

constexpr std::chrono::seconds kAskAgain(5);

QString ErrorText(int32_t letter) {
  TzelDirectPrinterDeviceStatus status;
  status.SetOnline(true);
  status.SetError(letter);
  const QString text = status.StatusString();
  return text.isEmpty() ? Tr("The printer reports error %1").arg(QChar(letter)) : text;
}

QString AnswerText(int32_t answer) {
  switch (answer) {
    case platform::status::Offline:
      return Tr("Offline");
    case platform::status::NoAnswer:
      return Tr("No answer");
    case platform::status::Printing:
      return Tr("Now printing");
    case platform::status::PortNotSupported:
      return Tr("No status on this port");
    case platform::status::Ready:
      return Tr("Ready");
    default:
      return answer > ' ' && answer <= '~' ? ErrorText(answer) : Tr("Idle");
  }
}

}  // namespace

TPrinterList::TPrinterList(QWidget* parent)
    : TListPanel({N_("Printer"), N_("Model"), N_("Port name"), N_("Jobs"), N_("Status")},
                 N_("No printer is installed yet."), parent) {
  constexpr const char* kNoSettings = N_("The printer's settings cannot be changed.");
  AddCommand(
      "addPrinter", N_("Add printer..."), "list-add", [this] { Add(); }, [] { return true; });
  SetDefaultCommand(
      AddCommand("defaults", N_("Printing defaults..."), "document-properties",
                 [this] { Report(this, EditDefaults(window(), Selected()), kNoSettings); }));
  AddCommand("properties", N_("Printer properties..."), "configure",
             [this] { Report(this, EditProperties(window(), Selected()), kNoSettings); });
  AddCommand("askStatus", N_("Ask for status"), "view-refresh", [this] {
    FAnswers.remove(Selected());
    AskStatus(Selected());
    Refresh();
  })->setShortcut(QKeySequence::Refresh);
  AddCommand("deletePrinter", N_("Delete"), "edit-delete", [this] {
    Delete();
  })->setShortcut(QKeySequence::Delete);
}

void TPrinterList::Refresh() {
  QList<QStringList> rows;
  for (const TPrinterEntry& printer : ListPrinters()) {
    if (printer.JobCount > 0)
      FAnswers.remove(printer.Name);
    else if (FAnswers.value(printer.Name).Outdated.hasExpired())
      AskStatus(printer.Name);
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

void TPrinterList::AskStatus(const QString& printer) {
  if (FBeingAsked.contains(printer)) return;
  FBeingAsked.insert(printer);
  AskInBackground(
      this, [name = printer.toStdU16String()] { return platform::AskPrinterStatus(name, u"ORV"); },
      [=, this](int32_t answer) {
        FBeingAsked.remove(printer);
        const bool isReady = answer == platform::status::Ready;
        FAnswers[printer] = {answer, isReady ? QDeadlineTimer::Forever : QDeadlineTimer(kAskAgain)};
        Refresh();
      });
}

QString TPrinterList::StateOf(const TPrinterEntry& printer) const {
  if (printer.Status & platform::PRINTER_STATUS_ERROR) return Tr("A job has failed");
  if (printer.Status & platform::PRINTER_STATUS_OFFLINE) return Tr("Not reachable");
  if (printer.Status & platform::PRINTER_STATUS_PRINTING)
    return std::ranges::any_of(ListJobs(printer.Name), &TJobEntry::IsHeldUp) ? Tr("Not ready")
                                                                             : Tr("Now printing");
  if (const auto answer = FAnswers.find(printer.Name); answer != FAnswers.end())
    return AnswerText(answer->Status);
  return FBeingAsked.contains(printer.Name) ? Tr("Asking the printer...") : Tr("Idle");
}

}  // namespace orv::printers
