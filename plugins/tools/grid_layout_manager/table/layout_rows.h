// Arranges the records of the layout table as the rows of a grid: sorted, below the headings of
// their groups.
#pragma once

#include <QSet>

#include "plugins/tools/grid_layout_manager/table/layout_table.h"

namespace orv::layouts {

struct TArrangement {
  int SortField = -1;
  Qt::SortOrder SortOrder = Qt::AscendingOrder;
  QList<int> GroupFields;   // the outermost first
  QSet<QString> Collapsed;  // by TLayoutRow::Group
};

// A record, or the heading of a group.
struct TLayoutRow {
  int Record = -1;
  QString Heading;
  QString Group;  // identifies the group, also after rearranging
  int Level = 0;

  bool operator==(const TLayoutRow&) const = default;
};

std::vector<TLayoutRow> ArrangeRows(const TLayoutTable& table, const TArrangement& arrangement);

// The value as the grid shows it; for binary data, their size.
QString CellText(const TFieldDef& field, const QVariant& value);

}  // namespace orv::layouts
