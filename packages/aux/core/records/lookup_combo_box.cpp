#include "packages/aux/core/records/lookup_combo_box.h"

#include <QHeaderView>
#include <QTreeView>
#include <numeric>

#include "packages/aux/core/records/record_reader.h"

namespace orv {

class TLookupComboBox::TModel : public QAbstractTableModel {
 public:
  using QAbstractTableModel::QAbstractTableModel;

  void Load(const TDataSet* dataset, const TListSource& source) {
    beginResetModel();
    FRecords.Attach(dataset);
    FKey = FRecords.FindField(source.KeyField);
    FFields.clear();
    for (const QString& name : source.ListFields.split(u';'))
      if (const int field = FRecords.FindField(name.trimmed()); field >= 0) FFields += field;
    if (FFields.isEmpty() && FKey >= 0) FFields += FKey;
    FOrder.resize(FKey >= 0 ? FRecords.RecordCount() : 0);
    std::iota(FOrder.begin(), FOrder.end(), 0);
    endResetModel();
  }

  // Returns the column that is visible while the list is closed.
  int ShownColumn() const { return std::max(static_cast<int>(FFields.indexOf(FKey)), 0); }
  QString KeyAt(int row) const { return FRecords.Text(FOrder[row], FKey); }
  // Returns the row with this key. An exact match has priority over one with another letter case.
  int RowOfKey(const QString& key) const {
    int similar = -1;
    for (int row = 0; row < std::ssize(FOrder); ++row) {
      const QString candidate = KeyAt(row);
      if (candidate == key) return row;
      if (similar < 0 && candidate.compare(key, Qt::CaseInsensitive) == 0) similar = row;
    }
    return similar;
  }

  int rowCount(const QModelIndex& parent) const override {
    return parent.isValid() ? 0 : static_cast<int>(FOrder.size());
  }
  int columnCount(const QModelIndex&) const override { return static_cast<int>(FFields.size()); }
  QVariant data(const QModelIndex& index, int role) const override {
    if (!index.isValid() || (role != Qt::DisplayRole && role != Qt::EditRole)) return {};
    return FRecords.Text(FOrder[index.row()], FFields[index.column()]);
  }
  QVariant headerData(int column, Qt::Orientation, int role) const override {
    if (role != Qt::DisplayRole || column < 0 || column >= FFields.size()) return {};
    return FRecords.FieldName(FFields[column]);
  }
  void sort(int column, Qt::SortOrder order) override {
    if (column < 0 || column >= FFields.size()) return;
    beginResetModel();
    FRecords.Sort(FOrder, FFields[column], order);
    endResetModel();
  }

 private:
  TRecordReader FRecords;
  int FKey = -1;
  QList<int> FFields;
  std::vector<int> FOrder;
};

TLookupComboBox::TLookupComboBox(QWidget* parent)
    : TAdvComboBox(parent), TDataLink(true), FModel(new TModel(this)), FList(new QTreeView) {
  constexpr int kMinColumnWidth = 50;
  FList->setRootIsDecorated(false);
  FList->setUniformRowHeights(true);
  FList->setAlternatingRowColors(true);
  FList->setAllColumnsShowFocus(true);
  FList->header()->setMinimumSectionSize(kMinColumnWidth);
  setModel(FModel);
  setView(FList);
  connect(FList->header(), &QHeaderView::sortIndicatorChanged, this, &TLookupComboBox::SortBy);
  SetDataSource(&FDatasource);
}

TLookupComboBox::~TLookupComboBox() {
  blockSignals(true);  // the window that would receive them may be half destroyed
  SetDataSource(nullptr);
}

void TLookupComboBox::SetListSource(const TListSource& value) {
  if (value == FSource && value.DataSet == FDatasource.DataSet()) return;
  FSource = value;
  if (value.DataSet == FDatasource.DataSet()) return Reload();
  FDatasource.SetDataSet(value.DataSet);
}

void TLookupComboBox::Reload() {
  const QSignalBlocker quiet(this);
  const QString value = EditValue();
  FModel->Load(FDatasource.DataSet(), FSource);
  setModelColumn(FModel->ShownColumn());

  QHeaderView& header = *FList->header();
  const QSignalBlocker quietHeader(header);
  header.setSectionsClickable(FSource.Sorted);
  header.setSortIndicatorShown(FSource.Sorted);
  header.setSortIndicator(modelColumn(), Qt::AscendingOrder);
  if (FSource.Sorted) FModel->sort(modelColumn(), Qt::AscendingOrder);
  SetEditValue(value);
}

void TLookupComboBox::SortBy(int column, Qt::SortOrder order) {
  const QSignalBlocker quiet(this);
  const QString value = EditValue();
  FModel->sort(column, order);
  SetEditValue(value);
}

QString TLookupComboBox::EditValue() const {
  const bool showsRecord = currentIndex() >= 0 && currentText() == itemText(currentIndex());
  if (showsRecord) return FModel->KeyAt(currentIndex());
  if (!isEditable()) return FUnlistedValue;
  const int row = findText(currentText());
  return row >= 0 ? FModel->KeyAt(row) : currentText();
}

void TLookupComboBox::SetEditValue(const QString& value) {
  const int row = FModel->RowOfKey(value);
  FUnlistedValue = row < 0 ? value : QString();
  // A combo box with fixed entries can only show another value as its placeholder.
  setPlaceholderText(FUnlistedValue);
  setCurrentIndex(row);
  if (isEditable()) setEditText(row < 0 ? value : itemText(row));
}

int TLookupComboBox::ItemsWidth() {
  int width = 0;
  FList->header()->setStretchLastSection(false);
  for (int column = 0; column < FList->header()->count(); ++column) {
    FList->resizeColumnToContents(column);
    width += FList->columnWidth(column);
  }
  FList->header()->setStretchLastSection(true);
  return width;
}

}  // namespace orv
