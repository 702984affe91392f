#include "printers/list_panel.h"

#include <QHeaderView>
#include <QLabel>
#include <QStyledItemDelegate>
#include <QToolBar>
#include <QTreeWidget>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "packages/framework/controls/labels.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/look/icons.h"

namespace orv::printers {

namespace {

// Adds space between the texts of neighbouring columns. The width of a cell is limited, so that a
// long file path leaves enough room for the last column.
class TPaddedCells : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override {
    const int line = option.fontMetrics.height();
    const QSize size = QStyledItemDelegate::sizeHint(option, index) + QSize(line, line / 2);
    return size.boundedTo({16 * line, size.height()});
  }
};

}  // namespace

TListPanel::TListPanel(std::initializer_list<const char*> headings, const char* emptyText,
                       QWidget* parent)
    : QWidget(parent),
      FCommands(new QToolBar(this)),
      FTable(new QTreeWidget(this)),
      FEmptyText(new QLabel(Tr(emptyText))) {
  FCommands->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  FCommands->setIconSize({22, 22});
  QStringList labels;
  for (const char* heading : headings) labels.append(Tr(heading));
  FTable->setHeaderLabels(labels);
  FTable->setItemDelegate(new TPaddedCells(FTable));
  FTable->setRootIsDecorated(false);
  FTable->setAllColumnsShowFocus(true);
  FTable->setTextElideMode(Qt::ElideMiddle);
  FTable->setContextMenuPolicy(Qt::ActionsContextMenu);
  FTable->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
  FTable->header()->setMinimumSectionSize(4 * fontMetrics().height());
  FEmptyText->setEnabled(false);
  (new QVBoxLayout(FTable->viewport()))->addWidget(FEmptyText, 0, Qt::AlignCenter);

  auto* const layout = new QVBoxLayout(this);
  layout->addWidget(FCommands);
  layout->addWidget(FTable);
  connect(FTable, &QTreeWidget::itemSelectionChanged, this, [this] {
    UpdateCommands();
    emit SelectionChanged();
  });
}

QString TListPanel::Selected() const {
  const QList<QTreeWidgetItem*> rows = FTable->selectedItems();
  return rows.isEmpty() ? QString() : rows.front()->text(0);
}

void TListPanel::Select(const QString& key) {
  const QList<QTreeWidgetItem*> rows = FTable->findItems(key, Qt::MatchExactly);
  if (!rows.isEmpty()) FTable->setCurrentItem(rows.front());
}

QAction* TListPanel::AddCommand(const char* name, const char* caption, const char* icon,
                                std::function<void()> run, TCondition isEnabled) {
  QAction* const command = FCommands->addAction(Icon(icon), Tr(caption));
  FCommands->widgetForAction(command)->setFocusPolicy(Qt::TabFocus);
  command->setObjectName(name);
  command->setShortcutContext(Qt::WidgetShortcut);
  connect(command, &QAction::triggered, this, std::move(run));
  FTable->addAction(command);
  if (!isEnabled) isEnabled = [this] { return !Selected().isEmpty(); };
  FConditions.emplace_back(command, std::move(isEnabled));
  return command;
}

void TListPanel::SetDefaultCommand(QAction* command) {
  // The command is triggered later, because its dialog may change the rows while the view is still
  // processing the click.
  connect(FTable, &QTreeWidget::itemActivated, command, &QAction::trigger, Qt::QueuedConnection);
}

void TListPanel::SetRows(const QList<QStringList>& rows) {
  const QString before = Selected();
  {
    const QSignalBlocker quiet(FTable);
    while (FTable->topLevelItemCount() > rows.size()) delete FTable->topLevelItem(rows.size());
    for (int row = 0; row < rows.size(); ++row) {
      if (row == FTable->topLevelItemCount()) new QTreeWidgetItem(FTable);
      QTreeWidgetItem* const item = FTable->topLevelItem(row);
      for (int column = 0; column < rows[row].size(); ++column) {
        item->setText(column, rows[row][column]);
        item->setToolTip(column, PlainToolTip(rows[row][column]));
      }
    }
    // If the selected row was removed, another one has taken its place. That must not remain
    // selected, because the user's next command would refer to it.
    if (Selected() != before) {
      FTable->clearSelection();
      Select(before);
    }
  }
  FEmptyText->setVisible(rows.isEmpty());
  UpdateCommands();
  if (Selected() != before) emit SelectionChanged();
}

bool TListPanel::ConfirmDeletion(const char* question) {
  return ShowTaskDialog(this, {.Title = window()->windowTitle(),
                               .Content = Tr(question).arg(Selected()),
                               .Icon = QMessageBox::Question,
                               .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
         TModalResult::mrYes;
}

void TListPanel::UpdateCommands() {
  for (const auto& [command, isEnabled] : FConditions) command->setEnabled(isEnabled());
}

}  // namespace orv::printers
