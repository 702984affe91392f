#include "plugins/tools/wizard_parts/controls.h"

#include <QTextBrowser>

#include "packages/framework/forms/task_dialog.h"

namespace orv::wizards {

QLabel* AddRow(QFormLayout& form, const char* caption, QWidget* control) {
  QLabel* const label = NewLabel(caption, control);
  form.addRow(label, control);
  return label;
}

QToolButton* ButtonOf(QAction* action) {
  auto* const button = new QToolButton;
  button->setDefaultAction(action);
  button->setAutoRaise(true);
  return button;
}

QWidget* HelpPane(const char* key) {
  constexpr int kWidth = 250;
  auto* const pane = new QWidget;
  pane->setFixedWidth(kWidth);
  auto* const column = new QVBoxLayout(pane);
  column->setContentsMargins({});
  column->addWidget(NewHeading(N_("Help")));
  column->addWidget(Captioned<QTextBrowser>(key, "html"));
  return pane;
}

bool Confirm(QWidget* parent, const char* question) {
  return ShowTaskDialog(parent, {.Title = Tr("Warning"),
                                 .Content = Tr(question),
                                 .Icon = QMessageBox::Warning,
                                 .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
         TModalResult::mrYes;
}

}  // namespace orv::wizards
