// Keeps the cells of a list apart, which Qt sets as tightly as their text allows.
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
