#include "plugins/tools/data_source_wizard/boxes/connection_box.h"

#include <QAction>
#include <QGroupBox>
#include <QLineEdit>

#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/icons.h"
#include "plugins/tools/data_source_wizard/boxes/name_label.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;

namespace {

QToolButton* Expander(QWidget& panel) {
  auto* const button = new QToolButton;
  button->setAutoRaise(true);
  button->setIcon(Icon("arrow-up"));
  SetHint(*button, "", N_("Show or hide the settings of the connection"));
  QObject::connect(button, &QToolButton::clicked, [button, &panel] {
    panel.setVisible(panel.isHidden());
    button->setIcon(Icon(panel.isHidden() ? "arrow-down" : "arrow-up"));
  });
  return button;
}

}  // namespace

TzelCustomConnectionBox::TzelCustomConnectionBox(const TConnectionDraft& draft,
                                                 const TBoxContext& context)
    : FDraft(draft), FLabel(context.Label), FColumn(new QVBoxLayout(this)) {
  setFrameShape(StyledPanel);
  QAction* const addRow = MakeAction(*this, {.Name = "actAddDatasource",
                                             .Caption = N_("Add a datasource"),
                                             .IconName = "list-add",
                                             .Execute = [this] { AddDatasource({}); }});
  QAction* const remove = MakeAction(
      *this, {.Name = "actDeleteConnection",
              .Caption = N_("Delete connection"),
              .IconName = "edit-delete",
              .Execute = [this, request = context.DeleteConnection] { request(*this); }});
  auto* const separator = new QAction(this);
  separator->setSeparator(true);
  addActions({&context.AddConnection, addRow, separator, remove});
  setContextMenuPolicy(Qt::ActionsContextMenu);

  auto* const name = new TNameLabel(FDraft.Name, N_("Double-click on the connection to rename it"));
  QFont large = name->font();
  large.setPointSizeF(large.pointSizeF() + 2);
  name->setFont(large);
  auto* const panel = new QWidget;
  FSettings = new QFormLayout(panel);
  FSettings->setContentsMargins({});

  auto* const top = new QHBoxLayout;
  top->addWidget(name, 1);
  for (QToolButton* const button : {ButtonOf(addRow), ButtonOf(remove), Expander(*panel)})
    top->addWidget(button);
  FColumn->addLayout(top);
  FColumn->addWidget(panel);
  FDraft.Datasources.clear();
}

void TzelCustomConnectionBox::AddDatasource(const TDatasourceDraft& draft) {
  QAction* const remove = MakeAction(*this, {.Name = "actDeleteDatasource",
                                             .Caption = N_("Delete a datasource"),
                                             .IconName = "list-remove",
                                             .Execute = [] {}});
  const auto connection = [this]() -> TConnectionDraft& {
    Commit();
    return FDraft;
  };
  auto* const row = new TDatasourceRow(draft, FLabel, connection,
                                       FDraft.Kind == TConnectionKind::Connector, *remove);
  remove->setParent(row);
  connect(remove, &QAction::triggered, this, [this, row] {
    std::erase(FRows, row);
    row->hide();
    row->deleteLater();
  });
  row->addActions(actions() << remove);
  row->setContextMenuPolicy(Qt::ActionsContextMenu);
  FRows.push_back(row);
  FColumn->addWidget(row);
}

void TzelCustomConnectionBox::ReadOtherFile(const QString& table) {
  QStringList files;
  for (const TDatasourceRow* const row : FRows)
    for (const QString& file : row->TextFiles())
      if (!files.contains(file, Qt::CaseInsensitive)) files += file;
  if (files.size() == 1) {
    for (TDatasourceRow* const row : FRows) row->ReplaceTextFile(files.front(), table);
  } else if (!files.isEmpty() && !files.contains(table, Qt::CaseInsensitive)) {
    // Any of them could be meant.
    ShowTaskDialog(this, {.Title = Tr("Warning"),
                          .Content = Tr("The queries read several files: %1\n"
                                        "Replace the old file's name in the datasource's query.")
                                         .arg(files.join(u", ")),
                          .Icon = QMessageBox::Warning});
  }
}

void TzelCustomConnectionBox::AddLoginGroup() {
  auto* const group = Captioned<QGroupBox>(N_("Login prompt"), "title");
  group->setCheckable(true);
  group->setChecked(FDraft.LoginPrompt);
  connect(group, &QGroupBox::toggled, [this](bool on) { FDraft.LoginPrompt = on; });
  FUsernameEdit = new QLineEdit;
  FPasswordEdit = new QLineEdit;
  FPasswordEdit->setEchoMode(QLineEdit::Password);
  ShowLogin();
  connect(FUsernameEdit, &QLineEdit::textEdited,
          [this](const QString& text) { FDraft.Login.User = text; });
  connect(FPasswordEdit, &QLineEdit::textEdited,
          [this](const QString& text) { FDraft.Login.Password = text; });
  auto* const form = new QFormLayout(group);
  AddRow(*form, N_("Username"), FUsernameEdit);
  AddRow(*form, N_("Password"), FPasswordEdit);
  FSettings->addRow(group);
}

void TzelCustomConnectionBox::ShowLogin() {
  FUsernameEdit->setText(FDraft.Login.User);
  FPasswordEdit->setText(FDraft.Login.Password);
}

TConnectionDraft TzelCustomConnectionBox::Draft() {
  for (QLabel* const label : findChildren<QLabel*>())
    if (auto* const name = dynamic_cast<TNameLabel*>(label)) name->EndRenaming();
  Commit();
  TConnectionDraft draft = FDraft;
  for (const TDatasourceRow* const row : FRows) draft.Datasources.push_back(row->Draft());
  return draft;
}

}  // namespace orv::dbwizard
