#include "plugins/tools/grid_parts/grid_view.h"

#include <QAction>
#include <QHeaderView>
#include <QKeyEvent>

namespace orv {

void TGridDelegate::initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const {
  QStyledItemDelegate::initStyleOption(option, index);
  // In the dark style, an empty check box would have the same colour as the table.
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
  updateGeometries();  // after a reset, the scroll bars still have their old ranges
  // setCurrentIndex() of the view would extend the selection while Shift or Ctrl is held.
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

// Selects the next row that begins with the text. If there is none, the search text is not
// extended.
void TGridView::SearchFor(const QString& text) {
  if (!currentIndex().isValid()) GoToRow(0);
  if (!currentIndex().isValid()) return;
  const QModelIndexList found = model()->match(currentIndex(), Qt::DisplayRole, text);
  if (found.isEmpty()) return;
  GoToRow(found.front().row());
  FSearchText = text;
  emit StatusChanged();
}

QAction* TGridView::ActionFor(const QKeyEvent& key) const {
  const QKeySequence keys(
      QKeyCombination(key.modifiers() & ~Qt::KeypadModifier, Qt::Key(key.key())));
  for (QAction* const action : actions())
    if (action->isEnabled() && action->shortcuts().contains(keys)) return action;
  return nullptr;
}

// Reserves the keys that the table uses. While it is docked in the main window, keys such as Esc
// and Del would otherwise trigger commands of the designer.
bool TGridView::event(QEvent* event) {
  if (event->type() != QEvent::ShortcutOverride) return QTableView::event(event);
  const auto& key = static_cast<const QKeyEvent&>(*event);
  const bool isFunctionKey = key.key() >= Qt::Key_F1 && key.key() <= Qt::Key_F35;
  const bool isChord = key.modifiers().testAnyFlags(Qt::ControlModifier | Qt::AltModifier);
  event->setAccepted((!isFunctionKey && !isChord) || key.key() == Qt::Key_F2 ||
                     key.matches(QKeySequence::SelectAll) || key.matches(QKeySequence::Copy) ||
                     ActionFor(key));
  return true;
}

void TGridView::keyPressEvent(QKeyEvent* event) {
  const bool isSearching = !FSearchText.isEmpty();
  if (isSearching && event->key() == Qt::Key_Backspace) return SearchFor(FSearchText.chopped(1));
  if (isSearching && event->key() == Qt::Key_Escape) return SearchFor({});
  if (QAction* const action = ActionFor(*event)) return action->trigger();
  QTableView::keyPressEvent(event);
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
