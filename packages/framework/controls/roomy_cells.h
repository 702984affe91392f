// Adds some space around the cells of a list, which Qt makes only as large as their text.
#pragma once

#include <QStyledItemDelegate>

namespace orv {

class TRoomyCells : public QStyledItemDelegate {
 public:
  using QStyledItemDelegate::QStyledItemDelegate;

  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override {
    return QStyledItemDelegate::sizeHint(option, index) + QSize(10, 4);
  }
};

}  // namespace orv
