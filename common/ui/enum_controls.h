// Returns the direct children of a control that have a certain class or are derived from it.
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
