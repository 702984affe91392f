#include "host/printing/data_questions.h"

#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "host/printing/label_data.h"
#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/printing/print_qty.h"

namespace orv {

TModalResult ReadMissingData(QWidget* window, TzelObjectsDB& label, QString reason) {
  for (;;) {
    const std::vector<TzelDatasource*> unread = UnreadSources(label);
    if (unread.empty()) return TModalResult::mrYes;
    const QString question = Tr(
        "Data of this label could not be read from \"%1\". Do you want to try again? Otherwise the "
        "label prints the data that it still has.");
    const TModalResult answer = ShowTaskDialog(
        window, {.Title = Tr("Warning"),
                 .Content = question.arg(unread.front()->DBConnection().ConnectionName()) +
                            (reason.isEmpty() ? reason : "\n\n" + reason),
                 .Icon = QMessageBox::Warning,
                 .Buttons = QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel,
                 .DefaultButton = QMessageBox::Yes});
    if (answer != TModalResult::mrYes) return answer;
    reason = ReadAgain(unread, label);
  }
}

namespace {

// Asks whether to print a record that has become another one since the label has shown it.
bool AcceptsRecord(QWidget* window, TzelObjectsDB& label, const TzelPrintQty& qty) {
  const std::optional<TFieldText> change = UnconfirmedChange(label, qty);
  if (!change) return true;
  const QString question = Tr("The label has shown \"%1\", and would print \"%2\" now.");
  const TModalResult answer =
      ShowTaskDialog(window, {.Title = Tr("Warning"),
                              .Content = question.arg(change->Shown, change->Now),
                              .Icon = QMessageBox::Warning,
                              .Buttons = QMessageBox::Ok | QMessageBox::Cancel,
                              .DefaultButton = QMessageBox::Cancel});
  if (answer != TModalResult::mrOk) return false;
  ConfirmRecords(label);
  return true;
}

}  // namespace

bool HasChosenData(QWidget* window, TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                   const TzelPrintQty& qty) try {
  RenewQueries(label, prompts, qty);
  RequireEntries(label, prompts, qty);
  return AcceptsRecord(window, label, qty);
} catch (const EDataSetError& error) {
  ShowError(window, error.Message());
  return false;
}

bool BringUpToDate(QWidget* window, TzelObjectsDB& label) {
  const QString error = ReadAgain(ChangedSources(label), label);
  if (ReadMissingData(window, label, error) == TModalResult::mrCancel) return false;
  EnterShownValues(label);
  return HasChosenData(window, label, label.WidgetList().GetFormularPromptList(), {});
}

}  // namespace orv
