#include "plugins/tools/grid_parts/grid_view.h"

#include <QHeaderView>
#include <QKeyEvent>

namespace orv {

void TGridDelegate::initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const {
  QStyledItemDelegate::initStyleOption(option, index);
  // In the dark style an empty check box would have the colour of the table.
  option->palette.setBrush(QPalette::Base, option->palette.light());
}

TGridView::TGridView(QAbstractItemModel& model) {
  setModel(&model);
  setItemDelegate(new TGridDelegate(this));
  setSelectionBehavior(SelectRows);
  setSelectionMode(SingleSelection);
  setEditTriggers(DoubleClicked | EditKeyPressed);
  setHorizontalScrollMode(ScrollPerPixel);
  setTabKeyNavigation(false);
  setWordWrap(false);
  horizontalHeader()->setHighlightSections(false);
  horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
  verticalHeader()->hide();
  connect(&model, &QAbstractItemModel::modelReset, this, &TGridView::StatusChanged);
  connect(&model, &QAbstractItemModel::layoutChanged, this, &TGridView::StatusChanged);
  connect(&model, &QAbstractItemModel::rowsInserted, this, &TGridView::StatusChanged);
  connect(&model, &QAbstractItemModel::rowsRemoved, this, &TGridView::StatusChanged);
}

void TGridView::GoToRow(int row) {
  const int count = model()->rowCount();
  if (count == 0) return;
  const int column = FColumn < model()->columnCount() && !isColumnHidden(FColumn)
                         ? FColumn
                         : horizontalHeader()->logicalIndexAt(0);
  // setCurrentIndex would extend the selection while Shift or Ctrl is held.
  selectionModel()->setCurrentIndex(
      model()->index(std::clamp(row, 0, count - 1), std::max(column, 0)),
      QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
}

void TGridView::EditCurrent() {
  edit(currentIndex(), AllEditTriggers, nullptr);
}

bool TGridView::edit(const QModelIndex& cell, EditTrigger trigger, QEvent* event) {
  const bool isHandled = QTableView::edit(cell, trigger, event);
  if (isHandled) emit StatusChanged();
  return isHandled;
}

void TGridView::CommitEditor() {
  QWidget* const editor = indexWidget(currentIndex());
  if (!editor) return;
  commitData(editor);
  closeEditor(editor, QAbstractItemDelegate::NoHint);
}

void TGridView::RevertEditor() {
  if (QWidget* const editor = indexWidget(currentIndex()))
    closeEditor(editor, QAbstractItemDelegate::NoHint);
}

std::pair<int, int> TGridView::RecordPosition() const {
  return {currentIndex().row() + 1, model()->rowCount()};
}

void TGridView::keyboardSearch(const QString& typed) {
  if (!typed.isEmpty() && typed.front().isPrint()) SearchFor(FSearchText + typed);
}

// A text that no cell begins with is not taken.
void TGridView::SearchFor(const QString& text) {
  if (!currentIndex().isValid()) GoToRow(0);
  if (!currentIndex().isValid()) return;
  const QModelIndexList found = model()->match(currentIndex(), Qt::DisplayRole, text);
  if (found.isEmpty()) return;
  GoToRow(found.front().row());
  FSearchText = text;
  emit StatusChanged();
}

void TGridView::keyPressEvent(QKeyEvent* event) {
  if (FSearchText.isEmpty()) return QTableView::keyPressEvent(event);
  switch (event->key()) {
    case Qt::Key_Backspace:
      return SearchFor(FSearchText.chopped(1));
    case Qt::Key_Escape:
      return SearchFor({});
    default:
      return QTableView::keyPressEvent(event);
  }
}

void TGridView::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  QTableView::currentChanged(current, previous);
  if (current.isValid()) FColumn = current.column();
  FSearchText.clear();
  emit StatusChanged();
}

void TGridView::closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) {
  QTableView::closeEditor(editor, hint);
  FSearchText.clear();
  emit StatusChanged();
}

}  // namespace orv
