// The order, widths and visibility of the grid's field columns, with sorting and grouping, as a
// document keeps them with its datasource.
#pragma once

#include <QByteArray>

class QHeaderView;

namespace orv {

class TRecordModel;

QByteArray SaveGridLayout(const TRecordModel& model, const QHeaderView& header);

// Skips parts of the layout that cannot be read, and columns whose fields are gone.
void RestoreGridLayout(const QByteArray& layout, TRecordModel& model, QHeaderView& header);

}  // namespace orv
