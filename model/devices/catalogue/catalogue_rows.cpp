#include "model/devices/catalogue/catalogue_rows.h"

#include <algorithm>

#include "container/datasets/error.h"
#include "container/datasets/sql_data_set.h"
#include "model/devices/catalogue/catalogues.h"

namespace orv {

TCatalogueRows::TCatalogueRows(const QString& connection, const char* statement, int parameter) {
  const TThreadConnection own(connection);
  TSqlDataSet query(own.Name());
  query.SetSqlText(QString::fromLatin1(statement));
  query.SetParameter(query.Parameters().at(0).Name, parameter);
  query.Open();

  for (const TField& field : query.Fields()) FColumns.push_back(field.Name().toStdString());
  FValues.reserve(FColumns.size() * query.RecordCount());
  for (query.First(); !query.Eof(); query.Next())
    for (const TField& field : query.Fields()) FValues.push_back(field.Value());
  for (size_t first = 0; first < FValues.size(); first += FColumns.size())
    FRows.push_back(TRow(*this, &FValues[first]));
}

const QVariant& TCatalogueRows::TRow::Value(std::string_view column) const {
  static const QVariant kEmpty;
  const auto found = std::ranges::find(FRows->FColumns, column);
  if (found == FRows->FColumns.end()) {
    const QLatin1StringView name(column.data(), std::ssize(column));
    throw EDataSetError(QStringLiteral("Field '%1' not found").arg(name));
  }
  return FValues ? FValues[found - FRows->FColumns.begin()] : kEmpty;
}

}  // namespace orv
