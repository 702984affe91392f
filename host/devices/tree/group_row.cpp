#include "host/devices/tree/group_row.h"

#include <QTreeWidget>

namespace orv {

QTreeWidgetItem* AddGroupRow(QTreeWidget& tree, const QString& text, TColor color) {
  auto* const row = new QTreeWidgetItem(&tree, {text});
  QFont font = tree.font();
  font.setBold(true);
  row->setFont(0, font);
  row->setBackground(0, ToQColor(color));
  row->setForeground(0, Qt::black);
  return row;
}

}  // namespace orv
