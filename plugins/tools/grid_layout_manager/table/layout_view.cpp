#include "plugins/tools/grid_layout_manager/table/layout_view.h"

#include <QHeaderView>
#include <QLineEdit>
#include <QMouseEvent>
#include <QPainter>
#include <QPushButton>

#include "common/text/translate.h"

namespace orv::layouts {
namespace {

class TCellDelegate : public TGridDelegate {
 public:
  TCellDelegate(TLayoutView& view, const TLayoutModel& model)
      : TGridDelegate(&view), FView(view), FModel(model) {}

  QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&,
                        const QModelIndex& cell) const override {
    if (!FModel.IsProgram(cell.column())) {
      auto* const edit = new QLineEdit(parent);
      edit->setMaxLength(INT_MAX);  // the default would cut long texts
      return edit;
    }
    auto* const button = new QPushButton(Tr("Edit..."), parent);
    // The click is queued, because the table deletes the button when the dialog gets the focus.
    connect(button, &QPushButton::clicked, &FView, &TLayoutView::ProgramButtonClicked,
            Qt::QueuedConnection);
    return button;
  }

  void setEditorData(QWidget* editor, const QModelIndex& cell) const override {
    if (qobject_cast<QLineEdit*>(editor)) TGridDelegate::setEditorData(editor, cell);
  }

  void setModelData(QWidget* editor, QAbstractItemModel* model,
                    const QModelIndex& cell) const override {
    const auto* const edit = qobject_cast<QLineEdit*>(editor);
    if (edit && edit->isModified()) model->setData(cell, edit->text());
  }

  void paint(QPainter* painter, const QStyleOptionViewItem& option,
             const QModelIndex& cell) const override {
    TGridDelegate::paint(painter, option, cell);
    // Draws the vertical lines. Qt can only draw lines in both directions or none.
    if (!FView.showGrid())
      painter->fillRect(QRect(option.rect.topRight(), option.rect.bottomRight()),
                        option.palette.mid());
  }

 private:
  TLayoutView& FView;
  const TLayoutModel& FModel;
};

}  // namespace

TLayoutView::TLayoutView(TLayoutModel& model) : TGridView(model), FModel(model) {
  setItemDelegate(new TCellDelegate(*this, model));
  setSelectionMode(ExtendedSelection);
  setEditTriggers(editTriggers() | SelectedClicked);
  QHeaderView* const header = horizontalHeader();
  header->setSectionsMovable(true);
  header->setSortIndicatorShown(true);
  header->setSortIndicatorClearable(true);
  // Clicking a header sorts the records. It must not select the column.
  disconnect(header, &QHeaderView::sectionPressed, this, nullptr);
  connect(header, &QHeaderView::sortIndicatorChanged, this, [this](int field, Qt::SortOrder order) {
    Arrange([&](TArrangement& arrangement) {
      arrangement.SortField = field;
      arrangement.SortOrder = order;
    });
  });
}

std::vector<int> TLayoutView::SelectedRecords() const {
  std::vector<int> records;
  for (int row = 0; row < FModel.rowCount(); ++row)
    if (FModel.RecordAt(row) >= 0 && selectionModel()->rowIntersectsSelection(row))
      records.push_back(FModel.RecordAt(row));
  return records;
}

std::pair<int, int> TLayoutView::RecordPosition() const {
  int place = 0;
  for (int row = 0; row <= currentIndex().row(); ++row) place += FModel.RecordAt(row) >= 0;
  const int stored = static_cast<int>(FModel.Table().Records().size());
  return {CurrentRecord() < 0 ? 0 : place, std::max(stored, FModel.EditedRecord() + 1)};
}

void TLayoutView::ResetColumns() {
  const int narrowest = fontMetrics().averageCharWidth() * 16;
  QHeaderView& header = *horizontalHeader();
  header.setSortIndicator(-1, Qt::AscendingOrder);
  for (int column = 0; column < header.count(); ++column) {
    header.moveSection(header.visualIndex(column), column);
    header.showSection(column);
    const int wanted = std::max(sizeHintForColumn(column), header.sectionSizeHint(column));
    header.resizeSection(column, std::clamp(wanted, narrowest, 3 * narrowest));
  }
}

void TLayoutView::Arrange(const std::function<void(TArrangement&)>& change) {
  CommitEditor();
  const int record = CurrentRecord();
  TArrangement arrangement = FModel.Arrangement();
  change(arrangement);
  FModel.SetArrangement(std::move(arrangement));
  GoToRow(FModel.RowOf(record));
}

bool TLayoutView::ToggleGroup(int row) {
  const TLayoutRow* const heading = FModel.HeadingAt(row);
  if (!heading) return false;
  TArrangement arrangement = FModel.Arrangement();
  if (!arrangement.Collapsed.remove(heading->Group)) arrangement.Collapsed += heading->Group;
  FModel.SetArrangement(std::move(arrangement));
  GoToRow(row);
  return true;
}

void TLayoutView::mousePressEvent(QMouseEvent* event) {
  // Qt would toggle a check box without making its record the current one.
  if (const QModelIndex cell = indexAt(event->pos());
      cell.flags().testFlag(Qt::ItemIsUserCheckable) && cell.row() != currentIndex().row()) {
    setCurrentIndex(cell);
    emit pressed(cell);
  }
  TGridView::mousePressEvent(event);
  if (event->button() == Qt::LeftButton) ToggleGroup(rowAt(event->pos().y()));
}

void TLayoutView::keyPressEvent(QKeyEvent* event) {
  const int row = currentIndex().row();
  if (event->key() == Qt::Key_Space && ToggleGroup(row)) return;
  if (event->key() == Qt::Key_Down && row == FModel.rowCount() - 1) return emit MovedPastEnd();
  TGridView::keyPressEvent(event);
}

void TLayoutView::paintEvent(QPaintEvent* event) {
  TGridView::paintEvent(event);
  QPainter painter(viewport());
  for (int row = std::max(rowAt(0), 0);
       row < FModel.rowCount() && rowViewportPosition(row) < viewport()->height(); ++row)
    if (const TLayoutRow* const heading = FModel.HeadingAt(row))
      PaintHeading(painter, row, *heading);
}

void TLayoutView::PaintHeading(QPainter& painter, int row, const TLayoutRow& heading) const {
  const int height = rowHeight(row);
  const QRect band(-horizontalOffset(), rowViewportPosition(row), horizontalHeader()->length(),
                   height);
  const bool isCurrent = row == currentIndex().row();
  painter.fillRect(band, isCurrent ? palette().highlight() : palette().button());

  QStyleOption arrow;
  arrow.initFrom(this);
  arrow.rect = {band.left() + heading.Level * height, band.top(), height, height};
  const bool isCollapsed = FModel.Arrangement().Collapsed.contains(heading.Group);
  style()->drawPrimitive(
      isCollapsed ? QStyle::PE_IndicatorArrowRight : QStyle::PE_IndicatorArrowDown, &arrow,
      &painter);
  painter.setPen(palette().color(isCurrent ? QPalette::HighlightedText : QPalette::ButtonText));
  painter.drawText(QRect(arrow.rect.topRight(), band.bottomRight()),
                   Qt::AlignVCenter | Qt::TextSingleLine, heading.Heading);
}

}  // namespace orv::layouts
