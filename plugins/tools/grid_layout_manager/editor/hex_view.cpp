#include "plugins/tools/grid_layout_manager/editor/hex_view.h"

#include <QFontDatabase>
#include <QHeaderView>

namespace orv::layouts {
namespace {

constexpr qsizetype kBytesPerRow = 16;
enum TColumn { kNumbers, kCharacters, kColumnCount };

}  // namespace

// Creates the texts of rows only when they are visible, because fonts and pictures can have several
// megabytes.
class THexModel : public QAbstractTableModel {
 public:
  using QAbstractTableModel::QAbstractTableModel;

  void SetBytes(QByteArray bytes) {
    beginResetModel();
    FBytes = std::move(bytes);
    endResetModel();
  }

  int rowCount(const QModelIndex&) const override {
    return static_cast<int>((FBytes.size() + kBytesPerRow - 1) / kBytesPerRow);
  }
  int columnCount(const QModelIndex&) const override { return kColumnCount; }

  QVariant data(const QModelIndex& cell, int role) const override {
    if (!cell.isValid() || role != Qt::DisplayRole) return {};
    QByteArray row = FBytes.mid(cell.row() * kBytesPerRow, kBytesPerRow);
    if (cell.column() == kNumbers) return QString::fromLatin1(row.toHex(' ').toUpper());
    std::ranges::replace_if(
        row, [](uchar byte) { return byte < ' ' || byte > '~'; }, '.');
    return QString::fromLatin1(row);
  }

  QVariant headerData(int row, Qt::Orientation, int role) const override {
    if (role != Qt::DisplayRole) return {};
    const qsizetype digits = QString::number(FBytes.size(), 16).size();
    return "0x" + QString::number(row * kBytesPerRow, 16).toUpper().rightJustified(digits, u'0');
  }

 private:
  QByteArray FBytes;
};

THexView::THexView() : FModel(new THexModel(this)) {
  setModel(FModel);
  setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
  setShowGrid(false);
  setWordWrap(false);
  setTabKeyNavigation(false);
  setSelectionBehavior(SelectRows);
  setSelectionMode(SingleSelection);
  horizontalHeader()->hide();
  horizontalHeader()->setStretchLastSection(true);
  setColumnWidth(kNumbers, fontMetrics().horizontalAdvance(QString(3 * kBytesPerRow + 3, u'0')));
  verticalHeader()->setFont(font());
  verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
  verticalHeader()->setMinimumSectionSize(0);
  verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 2);
}

void THexView::SetBytes(QByteArray bytes) {
  FModel->SetBytes(std::move(bytes));
}

}  // namespace orv::layouts
