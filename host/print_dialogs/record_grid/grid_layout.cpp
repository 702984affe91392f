#include "host/print_dialogs/record_grid/grid_layout.h"

#include <QHeaderView>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "host/print_dialogs/record_grid/record_model.h"

namespace orv {
namespace {

constexpr char kViewName[] = "SaveViewName";
constexpr int kMaxColumnWidth = 4000;

void RestoreColumns(const QJsonArray& columns, const TRecordModel& model, QHeaderView& header) {
  int place = kFirstFieldColumn;
  for (const QJsonValue stored : columns) {
    const int column = model.ColumnOfField(stored["Field"].toString());
    if (column < 0 || header.visualIndex(column) < place) continue;
    header.moveSection(header.visualIndex(column), place++);
    if (const int width = stored["Width"].toInt(); width > 0)
      header.resizeSection(column, std::clamp(width, header.minimumSectionSize(), kMaxColumnWidth));
    header.setSectionHidden(column, stored["Hidden"].toBool());
  }
}

}  // namespace

QByteArray SaveGridLayout(const TRecordModel& model, const QHeaderView& header) {
  QJsonArray columns;
  for (int place = 0; place < header.count(); ++place) {
    const int column = header.logicalIndex(place);
    if (column < kFirstFieldColumn) continue;
    columns += QJsonObject{{"Field", model.ColumnName(column)},
                           {"Width", header.sectionSize(column)},
                           {"Hidden", header.isSectionHidden(column)}};
  }
  const TRecordOrder& order = model.Order();
  QJsonArray groups;
  for (const int column : order.Groups) groups += model.ColumnName(column);
  QJsonObject view{{"Columns", columns}, {"Groups", groups}};
  if (order.SortColumn >= kFirstFieldColumn) {
    view["SortField"] = model.ColumnName(order.SortColumn);
    view["Descending"] = order.SortOrder == Qt::DescendingOrder;
  }
  return QJsonDocument(QJsonObject{{kViewName, view}}).toJson(QJsonDocument::Compact);
}

void RestoreGridLayout(const QByteArray& layout, TRecordModel& model, QHeaderView& header) {
  const QJsonValue view = QJsonDocument::fromJson(layout)[kViewName];
  if (!view.isObject()) return;
  TRecordOrder order;
  order.SortColumn = model.ColumnOfField(view["SortField"].toString());
  order.SortOrder = view["Descending"].toBool() ? Qt::DescendingOrder : Qt::AscendingOrder;
  for (const QJsonValue name : view["Groups"].toArray()) {
    const int column = model.ColumnOfField(name.toString());
    if (column >= 0 && !order.Groups.contains(column)) order.Groups += column;
  }
  model.SetOrder(order);
  RestoreColumns(view["Columns"].toArray(), model, header);
}

}  // namespace orv
