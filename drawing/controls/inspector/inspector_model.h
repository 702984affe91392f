// The Qt item model of an inspector's rows.
#pragma once

#include <QAbstractItemModel>

#include "drawing/controls/inspector/property_row.h"

namespace orv {

class TInspectorModel : public QAbstractItemModel {
 public:
  static constexpr int kNameColumn = 0;
  static constexpr int kValueColumn = 1;

  TInspectorModel(const TInspectorEvents& events, QObject* parent);

  TPublisher* Object() const { return FObject; }
  void SetObject(TPublisher* object);
  static TPropertyData& RowOf(const QModelIndex& index) {
    return *static_cast<TPropertyData*>(index.internalPointer());
  }

  QModelIndex index(int row, int column, const QModelIndex& parent) const override;
  QModelIndex parent(const QModelIndex& child) const override;
  int rowCount(const QModelIndex& parent) const override;
  int columnCount(const QModelIndex&) const override { return 2; }
  Qt::ItemFlags flags(const QModelIndex& index) const override;
  QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
  QVariant data(const QModelIndex& index, int role) const override;
  // Accepts a text, the index of one of the row's choices, or a check state.
  bool setData(const QModelIndex& index, const QVariant& value, int role) override;

  // Called after a value was written. There is no dataChanged signal: the model caches no values,
  // and the signal would refill an open editor.
  std::function<void()> OnWritten;

 private:
  const TPropertyData& RowOrRoot(const QModelIndex& index) const;

  const TInspectorEvents& FEvents;
  TPublisher* FObject = nullptr;
  std::unique_ptr<TPropertyData> FRoot;
};

}  // namespace orv
