#include "host/print_dialogs/record_grid/record_table_view.h"

#include <QGuiApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QScrollBar>
#include <QSpinBox>
#include <QStyledItemDelegate>

namespace orv {
namespace {

constexpr int kMinColumnWidth = 70;

// Stores a quantity immediately, and only if it has changed. Passing through a cell with the Tab
// key must not tick its record.
class TQuantityDelegate : public QStyledItemDelegate {
 public:
  TQuantityDelegate(TRecordModel& model, QObject* parent)
      : QStyledItemDelegate(parent), FModel(model) {}

  QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem& /*option*/,
                        const QModelIndex& index) const override {
    auto* const spin = new QSpinBox(parent);
    spin->setRange(1, kMaxRecordQuantity);
    spin->setAlignment(Qt::AlignRight);
    spin->setValue(index.data(Qt::EditRole).toInt());
    connect(spin, &QSpinBox::textChanged, spin, [this, spin, cell = QPersistentModelIndex(index)] {
      FModel.setData(cell, spin->value(), Qt::EditRole);
    });
    return spin;
  }
  void setEditorData(QWidget*, const QModelIndex&) const override {}
  void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override {}

 private:
  TRecordModel& FModel;
};

// Draws check boxes with a visible frame. In the dark style, an empty one would have the colour of
// the table.
class TTickDelegate : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  void initStyleOption(QStyleOptionViewItem* option, const QModelIndex& index) const override {
    QStyledItemDelegate::initStyleOption(option, index);
    option->palette.setBrush(QPalette::Base, option->palette.light());
  }
};

}  // namespace

TRecordTableView::TRecordTableView(TRecordModel& model)
    : FModel(model), FHeader(new TFilterHeader(this)) {
  setHorizontalHeader(FHeader);
  setModel(&model);
  setItemDelegateForColumn(kSelectColumn, new TTickDelegate(this));
  setItemDelegateForColumn(kQuantityColumn, new TQuantityDelegate(model, this));
  setSelectionBehavior(SelectRows);
  setSelectionMode(SingleSelection);
  setEditTriggers(CurrentChanged | SelectedClicked | EditKeyPressed | AnyKeyPressed);
  setHorizontalScrollMode(ScrollPerPixel);
  setAlternatingRowColors(true);
  setTabKeyNavigation(false);
  setShowGrid(false);
  setWordWrap(false);
  FHeader->setMinimumSectionSize(kMinColumnWidth);
  FHeader->setHighlightSections(false);
  FHeader->setResizeContentsPrecision(50);
  verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
  verticalHeader()->setResizeContentsPrecision(0);
  // An open editor must be closed before the reset. Otherwise it would report to a table that no
  // longer knows it.
  connect(&model, &QAbstractItemModel::modelAboutToBeReset, this, [this] {
    if (QWidget* const editor = indexWidget(currentIndex()))
      closeEditor(editor, QAbstractItemDelegate::NoHint);
  });
}

void TRecordTableView::SetShowGridLines(bool value) {
  FShowGridLines = value;
  viewport()->update();
}

void TRecordTableView::SetColumnAutoWidth(bool value) {
  FColumnAutoWidth = value;
  FHeader->setStretchLastSection(value);
  FitColumns();
}

// Fits the columns to the width of the view. They keep their proportions.
void TRecordTableView::FitColumns() {
  if (!FColumnAutoWidth) return;
  const int room = viewport()->width() - columnWidth(kSelectColumn) - columnWidth(kQuantityColumn);
  std::vector<int> widths;
  for (int column = kFirstFieldColumn; column < FHeader->count(); ++column)
    widths.push_back(columnWidth(column));
  const qint64 total = std::reduce(widths.begin(), widths.end(), qint64{0});
  for (int i = 0; i < std::ssize(widths); ++i) {
    if (widths[i] == 0) continue;
    setColumnWidth(kFirstFieldColumn + i,
                   std::max(static_cast<int>(qint64{widths[i]} * room / total), kMinColumnWidth));
  }
}

void TRecordTableView::resizeEvent(QResizeEvent* event) {
  FHeader->setStretchLastSection(false);
  QTableView::resizeEvent(event);
  SetColumnAutoWidth(FColumnAutoWidth);
}

void TRecordTableView::scrollContentsBy(int dx, int dy) {
  QTableView::scrollContentsBy(dx, dy);
  if (dx == 0) return;
  FHeader->PlaceFilters();
  viewport()->update();  // the group headings do not scroll sideways
}

void TRecordTableView::GoToRow(int row) {
  if (FModel.rowCount() == 0) return;
  const int column =
      currentIndex().isValid() ? currentIndex().column() : FHeader->logicalIndexAt(0);
  setCurrentIndex(FModel.index(std::clamp(row, 0, FModel.rowCount() - 1), std::max(column, 0)));
}

void TRecordTableView::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  QTableView::currentChanged(current, previous);
  if (current.row() != previous.row()) emit CurrentRowChanged();
}

bool TRecordTableView::Toggle(const QModelIndex& cell) {
  if (FModel.GroupAt(cell.row())) {
    const int scrolled = verticalScrollBar()->value();
    FModel.ToggleGroup(cell.row());
    updateGeometries();
    verticalScrollBar()->setValue(scrolled);
    setCurrentIndex(FModel.index(cell.row(), cell.column()));
    return true;
  }
  if (cell.column() != kSelectColumn) return false;
  FModel.ChangeSelection([record = FModel.RecordAt(cell.row())](TRecordSelection& selection) {
    selection.SetTicked(record, !selection.IsTicked(record));
  });
  return true;
}

void TRecordTableView::mousePressEvent(QMouseEvent* event) {
  QTableView::mousePressEvent(event);
  if (event->button() == Qt::LeftButton) Toggle(indexAt(event->pos()));
}

void TRecordTableView::keyPressEvent(QKeyEvent* event) {
  if (event->key() != Qt::Key_Space || !Toggle(currentIndex())) QTableView::keyPressEvent(event);
}

// Moves to the next record after Enter and Tab, or with Shift to the previous one.
void TRecordTableView::closeEditor(QWidget* editor, QAbstractItemDelegate::EndEditHint hint) {
  QTableView::closeEditor(editor, QAbstractItemDelegate::NoHint);
  if (hint == QAbstractItemDelegate::NoHint || hint == QAbstractItemDelegate::RevertModelCache)
    return;
  const bool goesBack = hint == QAbstractItemDelegate::EditPreviousItem ||
                        QGuiApplication::keyboardModifiers().testFlag(Qt::ShiftModifier);
  const int step = goesBack ? -1 : 1;
  int row = currentIndex().row() + step;
  while (FModel.GroupAt(row)) row += step;
  if (FModel.RecordAt(row) >= 0) GoToRow(row);
}

void TRecordTableView::paintEvent(QPaintEvent* event) {
  QTableView::paintEvent(event);
  QPainter painter(viewport());
  const int height = viewport()->height();
  painter.setPen(palette().color(QPalette::Mid));
  for (int column = 0; FShowGridLines && column < FHeader->count(); ++column) {
    const int right = columnViewportPosition(column) + columnWidth(column) - 1;
    if (!isColumnHidden(column)) painter.drawLine(right, 0, right, height);
  }
  for (int row = std::max(rowAt(0), 0); row < FModel.rowCount(); ++row) {
    if (rowViewportPosition(row) >= height) break;
    if (const TRecordModel::TGroup* const group = FModel.GroupAt(row))
      PaintGroup(painter, row, *group);
  }
}

void TRecordTableView::PaintGroup(QPainter& painter, int row,
                                  const TRecordModel::TGroup& group) const {
  const QRect line(0, rowViewportPosition(row), viewport()->width(), rowHeight(row));
  const bool isCurrent = row == currentIndex().row();
  painter.fillRect(line, isCurrent ? palette().highlight() : palette().button());

  QStyleOption arrow;
  arrow.initFrom(this);
  arrow.rect = QRect(group.Level * line.height(), line.top(), line.height(), line.height());
  style()->drawPrimitive(
      FModel.IsCollapsed(group) ? QStyle::PE_IndicatorArrowRight : QStyle::PE_IndicatorArrowDown,
      &arrow, &painter, this);
  QFont bold = font();
  bold.setBold(true);
  painter.setFont(bold);
  painter.setPen(palette().color(isCurrent ? QPalette::HighlightedText : QPalette::ButtonText));
  painter.drawText(line.adjusted(arrow.rect.right(), 0, 0, 0),
                   Qt::AlignVCenter | Qt::TextSingleLine, group.Caption);
}

}  // namespace orv
