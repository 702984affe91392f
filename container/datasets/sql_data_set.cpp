#include "container/datasets/sql_data_set.h"

#include "container/datasets/error.h"
#include "container/datasets/sql_parameters.h"
#include "container/datasets/sql_table.h"

namespace orv {
namespace {

class TQueryResult : public TRecordTable {
 public:
  using TRecordTable::TRecordTable;
  bool ReadOnly() const override { return true; }
};

}  // namespace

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
    throw EDataSetError(QStringLiteral("Parameter '%1' not found").arg(name));
  parameter->Value = value;
}

void TSqlDataSet::SetTableName(const QString& value) {
  SetSqlText(QString());
  FTableName = value;
}

std::shared_ptr<TRecordTable> TSqlDataSet::OpenTable() {
  const QSqlDatabase database = OpenConnection(FConnectionName);
  if (!FTableName.isEmpty()) return std::make_shared<TSqlTable>(database, FTableName);
  const TSqlStatement statement = ParseSqlParameters(FSqlText);
  QSqlQuery query = PrepareStatement(database, statement.Text);
  for (const QString& name : statement.Parameters)
    query.addBindValue(std::ranges::find(FParameters, name, &TSqlParameter::Name)->Value);
  Execute(query);
  auto result = std::make_shared<TQueryResult>(FieldsOfResult(query));
  LoadRecords(query, *result, [&](TRecordValues& values) {
    for (size_t i = 0; i < values.size(); ++i) RefineValue(result->Fields()[i], values[i]);
  });
  return result;
}

std::vector<TFieldDef> TSqlDataSet::FieldsOfResult(const QSqlQuery& query) const {
  return FieldsOf(query.record());
}

}  // namespace orv
