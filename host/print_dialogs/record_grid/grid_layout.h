// The order, widths and visibility of the grid's columns, with sorting and grouping. A document
// stores this layout with its datasource.
#pragma once

#include <QByteArray>

class QHeaderView;

namespace orv {

class TRecordModel;

QByteArray SaveGridLayout(const TRecordModel& model, const QHeaderView& header);

// Restores the layout. Unreadable parts and columns without a field are skipped.
void RestoreGridLayout(const QByteArray& layout, TRecordModel& model, QHeaderView& header);

}  // namespace orv
