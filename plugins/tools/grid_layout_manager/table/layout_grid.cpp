#include "plugins/tools/grid_layout_manager/table/layout_grid.h"

#include <QHeaderView>
#include <QLabel>
#include <QMenu>
#include <QScopedValueRollback>

#include "base/scope_guard.h"
#include "packages/framework/forms/showing_errors.h"
#include "plugins/tools/grid_parts/grid_navigator.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::layouts {

TLayoutGrid::TLayoutGrid(TLayoutTable& table, TEditProgram editProgram)
    : FEditProgram(std::move(editProgram)),
      FModel(new TLayoutModel(table, this)),
      FView(new TLayoutView(*FModel)) {
  QWidget* const groupByBox = MakeGroupByBox();
  auto* const navigator = new TGridNavigator(*FView);
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->setSpacing(2);
  column->addWidget(groupByBox);
  column->addWidget(FView);
  column->addWidget(navigator);
  setFocusProxy(FView);
  AddEditCommands(*navigator);
  AddSettings(*groupByBox, *AddColumnsButton(*navigator));

  connect(FView, &TLayoutView::ProgramButtonClicked, this, &TLayoutGrid::EditProgram);
  connect(FView, &TLayoutView::MovedPastEnd, this, &TLayoutGrid::Append);
  // The record is already stored when the mouse is pressed, because releasing it may toggle a check
  // box of the next record.
  connect(FView, &QAbstractItemView::pressed, this, &TLayoutGrid::PostWhenLeft);
  // This connection is queued, because the view is still changing the current cell or closing an
  // editor.
  connect(FView, &TGridView::StatusChanged, this, &TLayoutGrid::PostWhenLeft, Qt::QueuedConnection);
  connect(
      FModel, &TLayoutModel::Refused, this,
      [this](const QString& reason) { ShowError(this, reason); }, Qt::QueuedConnection);
}

QMenu* TLayoutGrid::MakeFieldMenu(const std::function<bool(int)>& isOn,
                                  const std::function<void(int, bool)>& set) {
  auto* const menu = new QMenu(this);
  connect(menu, &QMenu::aboutToShow, this, [=, this] {
    menu->clear();
    for (int field = 0; field < FModel->columnCount(); ++field) {
      QAction* const entry =
          menu->addAction(QString(FModel->Table().Fields()[field].Name).replace("&", "&&"));
      entry->setCheckable(true);
      entry->setChecked(isOn(field));
      connect(entry, &QAction::toggled, this, [=](bool on) { set(field, on); });
    }
  });
  return menu;
}

QWidget* TLayoutGrid::MakeGroupByBox() {
  auto* const button = wizards::Captioned<QToolButton>(N_("Group by"));
  button->setPopupMode(QToolButton::InstantPopup);
  button->setMenu(
      MakeFieldMenu([this](int field) { return FModel->Arrangement().GroupFields.contains(field); },
                    [this](int field, bool on) {
                      FView->Arrange([&](TArrangement& arrangement) {
                        arrangement.Collapsed.clear();
                        arrangement.GroupFields.removeAll(field);
                        if (on) arrangement.GroupFields += field;
                      });
                    }));
  auto* const fields = new QLabel;
  fields->setTextFormat(Qt::PlainText);
  connect(FModel, &QAbstractItemModel::modelReset, fields, [this, fields] {
    QStringList names;
    for (const int field : FModel->Arrangement().GroupFields)
      names += FModel->Table().Fields()[field].Name;
    fields->setText(names.join(", "));
  });
  auto* const box = new QWidget;
  auto* const row = new QHBoxLayout(box);
  row->setContentsMargins(2, 2, 2, 0);
  row->addWidget(button);
  row->addWidget(fields, 1);
  return box;
}

void TLayoutGrid::AddEditCommands(TGridNavigator& navigator) {
  QAction* const append = navigator.AddCommand(
      {"actAppend", N_("Append record"), "", "list-add", "Ins", [this] { Append(); }});
  QAction* const remove = navigator.AddCommand(
      {"actDelete", N_("Delete record"), "", "list-remove", "Ctrl+Del", [this] { Delete(); }});
  QAction* const edit = navigator.AddCommand(
      {"actEdit", N_("Edit record"), "", "document-edit", "", [this] { FView->EditCurrent(); }});
  QAction* const post = navigator.AddCommand(
      {"actPost", N_("Post edit"), "", "dialog-ok-apply", "", [this] { Post(); }});
  QAction* const cancel = navigator.AddCommand(
      {"actCancel", N_("Cancel edit"), "", "dialog-cancel", "Esc", [this] { Cancel(); }});
  const auto enable = [=, this] {
    const bool isEditing = FModel->EditedRecord() >= 0 || FView->IsEditing();
    append->setEnabled(FModel->columnCount() > 0);
    remove->setEnabled(FView->CurrentRecord() >= 0);
    edit->setEnabled(FView->CurrentRecord() >= 0);
    post->setEnabled(isEditing);
    cancel->setEnabled(isEditing);
  };
  enable();
  connect(FView, &TGridView::StatusChanged, this, enable);
  connect(FModel, &QAbstractItemModel::dataChanged, this, enable);
}

QAction* TLayoutGrid::AddColumnsButton(TGridNavigator& navigator) {
  QAction* const action =
      navigator.AddCommand({"actColumns", N_("Columns"), "", "view-file-columns"});
  action->setMenu(
      MakeFieldMenu([this](int field) { return !FView->isColumnHidden(field); },
                    [this](int field, bool on) { FView->setColumnHidden(field, !on); }));
  static_cast<QToolButton*>(navigator.widgetForAction(action))
      ->setPopupMode(QToolButton::InstantPopup);
  return action;
}

void TLayoutGrid::AddSettings(QWidget& groupByBox, QAction& columnsButton) {
  auto* const menu = new QMenu(this);
  const auto add = [&](const char* name, const char* caption, bool atStart, auto apply) {
    QAction* const action =
        MakeAction(*this, {.Name = name, .Caption = caption, .IsCheckable = true});
    action->setChecked(atStart);
    apply(atStart);
    connect(action, &QAction::toggled, this, apply);
    menu->addAction(action);
  };
  QHeaderView* const header = FView->horizontalHeader();
  add("actAutoWidth", N_("AutoWidth"), false, [header](bool on) {
    header->setSectionResizeMode(on ? QHeaderView::Stretch : QHeaderView::Interactive);
  });
  add("actGrouping", N_("Grouping"), false, [&groupByBox](bool on) { groupByBox.setVisible(on); });
  menu->addSeparator();
  add("actShowHeaders", N_("ShowHeaders"), true, [header](bool on) { header->setHidden(!on); });
  add("actShowIndicator", N_("ShowIndicator"), false,
      [this](bool on) { FView->verticalHeader()->setVisible(on); });
  add("actShowGrid", N_("ShowGrid"), false, [this](bool on) { FView->setShowGrid(on); });
  menu->addSeparator();
  add("actColumnCustomization", N_("ColumnCustomization"), true,
      [&columnsButton](bool on) { columnsButton.setVisible(on); });
  FView->setContextMenuPolicy(Qt::CustomContextMenu);
  connect(FView, &QWidget::customContextMenuRequested, menu,
          [this, menu](QPoint point) { menu->popup(FView->viewport()->mapToGlobal(point)); });
}

void TLayoutGrid::Rebuild(const std::function<void()>& change) {
  FModel->Rebuild(change);
  FView->ResetColumns();
  FView->GoToRow(0);
}

bool TLayoutGrid::Post() {
  FView->CommitEditor();
  if (FModel->EditedRecord() < 0) return true;
  // If the record is refused, the message runs an event loop, in which PostWhenLeft must not try to
  // store the record again.
  const QScopedValueRollback posting(FIsPosting, true);
  const int row = FView->currentIndex().row();
  bool isPosted = false;
  RunShowingErrors(this, [&] {
    base::ScopeGuard goBack([&] { FView->GoToRow(FModel->RowOf(FModel->EditedRecord())); });
    const int record = FModel->Post();
    goBack.Dismiss();
    if (!FView->currentIndex().isValid()) FView->GoToRow(record >= 0 ? FModel->RowOf(record) : row);
    isPosted = true;
  });
  return isPosted;
}

void TLayoutGrid::PostWhenLeft() {
  const int target = FView->CurrentRecord();
  if (FIsPosting || FModel->EditedRecord() < 0 || FModel->EditedRecord() == target) return;
  // The target record is remembered by its key, because storing the other record may change the
  // indexes.
  const QVariant key = target >= 0 ? FModel->Table().KeyOf(target) : QVariant();
  const int row = FView->currentIndex().row();
  if (!Post()) return;
  const int targetRow = target >= 0 ? FModel->RowOf(FModel->Table().FindKey(key)) : row;
  if (FView->currentIndex().row() != targetRow) FView->GoToRow(targetRow);
}

void TLayoutGrid::Append() {
  if (FModel->columnCount() == 0 || !Post()) return;
  FModel->Append();
  FView->GoToRow(INT_MAX);
  FView->setFocus();
}

void TLayoutGrid::Delete() {
  std::vector<int> records = FView->SelectedRecords();
  if (records.empty() ||
      !wizards::Confirm(
          this, records.size() == 1 ? N_("Delete record?") : N_("Delete all selected records?")))
    return;
  if (const int edited = FModel->EditedRecord();
      edited >= 0 && std::ranges::count(records, edited) == 0) {
    // Another record is still being edited, so it is stored first. This may change the indexes of
    // the others, so they are remembered by their keys.
    QVariantList keys;
    for (const int record : records) keys += FModel->Table().KeyOf(record);
    if (!Post()) return;
    std::ranges::transform(keys, records.begin(),
                           [this](const QVariant& key) { return FModel->Table().FindKey(key); });
    std::erase(records, -1);
  }
  const int row = FView->currentIndex().row();
  RunShowingErrors(this, [&] { FModel->Delete(records); });
  FView->GoToRow(row);
}

void TLayoutGrid::Cancel() {
  const int row = FView->currentIndex().row();
  FView->RevertEditor();
  FModel->Cancel();
  FView->GoToRow(row);
}

void TLayoutGrid::EditProgram() {
  const QPersistentModelIndex cell = FView->currentIndex();
  FView->RevertEditor();
  if (const auto program = FEditProgram(cell.data(Qt::EditRole).toByteArray()))
    FModel->setData(cell, *program, Qt::EditRole);
}

}  // namespace orv::layouts
