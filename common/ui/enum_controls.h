// The direct children of a control, in their order, of one class and those derived from it.
//
//   for (QPushButton* button : EnumControls<QPushButton>(panel)) ...
#pragma once

#include <QWidget>

namespace orv {

template <typename T = QWidget>
QList<T*> EnumControls(const QWidget& parent) {
  return parent.findChildren<T*>(QString(), Qt::FindDirectChildrenOnly);
}

}  // namespace orv
