// A combo box whose list is a table of the records of a dataset, and whose value is the key of the
// chosen record. It is updated when the dataset is opened again, closed or destroyed.
#pragma once

#include "container/datasets/data_source.h"
#include "packages/aux/core/records/combo_box.h"

class QTreeView;

namespace orv {

class ZELCORE09_EXPORT TLookupComboBox : public TAdvComboBox, private TDataLink {
  Q_OBJECT

 public:
  struct TListSource {
    TDataSet* DataSet = nullptr;
    QString KeyField;
    QString ListFields;  // separated by ";"; the key field is used if none of them exists
    // Initially sorted by the displayed column; the user can click another header.
    bool Sorted = false;

    bool operator==(const TListSource&) const = default;
  };

  explicit TLookupComboBox(QWidget* parent = nullptr);
  ~TLookupComboBox() override;

  // Sets the dataset and its fields. The value does not change.
  void SetListSource(const TListSource& value);

  // The key of the chosen record. A value that is no record's key is kept unchanged.
  QString EditValue() const;
  void SetEditValue(const QString& value);

 signals:
  // The records were read again.
  void ListChanged();

 protected:
  int ItemsWidth() override;

 private:
  class TModel;

  void ActiveChanged() override { DataSetChanged(); }
  void DataSetChanged() override {
    Reload();
    emit ListChanged();
  }
  void DataSetScrolled() override {}
  void Reload();
  void SortBy(int column, Qt::SortOrder order);

  TListSource FSource;
  TDataSource FDatasource;
  TModel* FModel;
  QTreeView* FList;
  QString FUnlistedValue;
};

}  // namespace orv
