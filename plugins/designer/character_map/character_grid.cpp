#include "plugins/designer/character_map/character_grid.h"

#include <QAbstractTableModel>
#include <QApplication>
#include <QHeaderView>

#include "plugins/designer/character_map/character_info.h"

namespace orv {

class TCharGrid::TModel : public QAbstractTableModel {
 public:
  using QAbstractTableModel::QAbstractTableModel;

  void Arrange(const TCharFilter& filter, int columns) {
    beginResetModel();
    Filter = &filter;
    Columns = columns;
    endResetModel();
  }
  int CodeAt(const QModelIndex& cell) const {
    return Filter->First + cell.row() * Columns + cell.column();
  }
  QModelIndex CellOf(char16_t c) const {
    return index((c - Filter->First) / Columns, (c - Filter->First) % Columns);
  }

  int rowCount(const QModelIndex& parent) const override {
    return parent.isValid() ? 0 : (Filter->Last - Filter->First) / Columns + 1;
  }
  int columnCount(const QModelIndex& parent) const override {
    return parent.isValid() ? 0 : Columns;
  }
  Qt::ItemFlags flags(const QModelIndex& cell) const override {
    return CodeAt(cell) <= Filter->Last ? QAbstractTableModel::flags(cell) : Qt::NoItemFlags;
  }
  QVariant data(const QModelIndex& cell, int role) const override {
    if (!cell.isValid()) return {};
    if (CodeAt(cell) > Filter->Last) return {};
    const auto c = static_cast<char16_t>(CodeAt(cell));
    const bool showsName = SymbolName(c) && (c <= u' ' || Filter->Value == kBarcodeCodesFilter);
    if (role == Qt::TextAlignmentRole) return int{Qt::AlignCenter};
    if (role == Qt::FontRole) return showsName ? QApplication::font() : CharFont;
    if (role != Qt::DisplayRole || QChar::isSurrogate(c)) return {};
    return showsName ? QString::fromLatin1(SymbolName(c)) : QString(QChar(c));
  }

  const TCharFilter* Filter = FindCharFilter(kBasicLatinFilter);
  int Columns = 1;
  QFont CharFont;
};

TCharGrid::TCharGrid() : FModel(new TModel(this)) {
  setModel(FModel);
  setSelectionMode(SingleSelection);
  setTabKeyNavigation(false);
  setTextElideMode(Qt::ElideNone);
  setWordWrap(false);
  // The scroll bar is always visible. If it appeared only when needed, it would change the number
  // of columns, which could make it unnecessary again.
  setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);
  setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
  horizontalHeader()->hide();
  horizontalHeader()->setSectionResizeMode(QHeaderView::Stretch);
  verticalHeader()->hide();
  verticalHeader()->setDefaultSectionSize(2 * fontMetrics().height() + 4);
}

const TCharFilter& TCharGrid::Filter() const {
  return *FModel->Filter;
}

void TCharGrid::SetFilter(const TCharFilter& filter) {
  FModel->Arrange(filter, FModel->Columns);
  FCharacter = filter.First;
  RecalcCells();
}

void TCharGrid::SetCharFont(const QFont& font) {
  FModel->CharFont = font;
  viewport()->update();
}

void TCharGrid::SetCharacter(char16_t c) {
  if (c >= Filter().First && c <= Filter().Last) setCurrentIndex(FModel->CellOf(c));
}

void TCharGrid::RecalcCells() {
  const QString widest = QLatin1String(Filter().Value == kBarcodeCodesFilter ? "ANSI_TM" : "NAK");
  const int cellWidth = fontMetrics().horizontalAdvance(widest) + 12;
  const int columns = std::max(viewport()->width() / cellWidth, 1);
  if (columns != FModel->Columns) FModel->Arrange(Filter(), columns);
  SetCharacter(FCharacter);
}

void TCharGrid::currentChanged(const QModelIndex& current, const QModelIndex& previous) {
  QTableView::currentChanged(current, previous);
  if (!current.isValid() || FModel->CodeAt(current) > Filter().Last) return;
  FCharacter = static_cast<char16_t>(FModel->CodeAt(current));
  emit CharacterChanged();
}

void TCharGrid::resizeEvent(QResizeEvent* event) {
  QTableView::resizeEvent(event);
  RecalcCells();
}

}  // namespace orv
