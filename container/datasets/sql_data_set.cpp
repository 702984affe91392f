#include "container/datasets/sql_data_set.h"

#include "container/datasets/error.h"
#include "container/datasets/sql_parameters.h"
#include "container/datasets/sql_table.h"

namespace orv {

void TSqlDataSet::SetConnectionName(const QString& value) {
  Close();
  FConnectionName = value;
}

void TSqlDataSet::SetSqlText(const QString& value) {
  Close();
  FSqlText = value;
  FTableName.clear();
  const std::vector<TSqlParameter> before = std::exchange(FParameters, {});
  QStringList names = ParseSqlParameters(value).Parameters;
  names.removeDuplicates();
  for (const QString& name : names) {
    const auto same = std::ranges::find(before, name, &TSqlParameter::Name);
    FParameters.push_back({name, same == before.end() ? QVariant() : same->Value});
  }
}

void TSqlDataSet::SetParameter(const QString& name, const QVariant& value) {
  const auto parameter = std::ranges::find(FParameters, name, &TSqlParameter::Name);
  if (parameter == FParameters.end())
    throw EDataSetError(QStringLiteral("%1: Parameter '%2' not found").arg(Name(), name));
  parameter->Value = value;
}

void TSqlDataSet::SetTableName(const QString& value) {
  SetSqlText(QString());
  FTableName = value;
}

std::shared_ptr<TRecordTable> TSqlDataSet::OpenTable() {
  if (!FTableName.isEmpty()) return OpenSqlTable(FConnectionName, FTableName);
  return RunSqlQuery(FConnectionName, FSqlText, FParameters);
}

}  // namespace orv
