#include "model/document/database/database_data_set.h"

#include <QDataStream>
#include <QDateTime>
#include <QIODevice>

#include "container/datasets/sql_parameters.h"
#include "model/document/database/backend.h"
#include "model/document/values/value_text.h"

namespace orv {
namespace {

// The number of decimal digits that a double always keeps.
constexpr qsizetype kRealDigits = 15;

// Drivers return decimal columns as texts. Whole numbers that are too long for a double stay texts.
QVariant DecimalOf(const QString& text) {
  bool isNumber = false;
  const double number = text.toDouble(&isNumber);
  return isNumber && (text.size() <= kRealDigits || text.contains(u'.')) ? QVariant(number) : text;
}

template <typename T>
QVariant IsoValueOf(const QString& text) {
  const T value = T::fromString(text, Qt::ISODate);
  return value.isValid() ? QVariant(value) : text;
}

// MariaDB gives a bit as the character with this code.
QVariant BitOf(const QString& text) {
  const bool isBit = text.size() == 1 && text.front().unicode() <= 1;
  return isBit ? QVariant(qlonglong{text.front().unicode()}) : text;
}

// Turns dates and times into texts, because drivers would add a time zone, by which some databases
// shift the value.
QVariant WithoutTimeZone(const QVariant& value) {
  const bool isTime = value.typeId() == QMetaType::QTime || value.typeId() == QMetaType::QDateTime;
  return isTime && !value.isNull() ? SqlText(value) : value;
}

}  // namespace

TDatabaseDataSet::TDatabaseDataSet(TDatabaseConnection& connection)
    : TSqlDataSet(connection.FName), FConnection(connection) {
  SetReadOnly(connection.FMode == TDatabaseConnection::TMode::ReadOnly);
  FConnection.FDataSets.Add(*this);
}

TDatabaseDataSet::~TDatabaseDataSet() {
  FConnection.FDataSets.Remove(*this);
}

void TDatabaseDataSet::KeepResults(bool value) {
  FResults.reset();
  if (value) FResults.emplace();
}

std::shared_ptr<TRecordTable> TDatabaseDataSet::OpenTable() {
  constexpr size_t kMostRecords = 100'000;
  if (!FResults) return Ask();
  QByteArray key;
  QDataStream values(&key, QIODevice::WriteOnly);
  for (const TSqlParameter& parameter : Parameters()) values << parameter.Value;
  if (const auto known = FResults->Tables.find(key); known != FResults->Tables.end())
    return known->second;
  std::shared_ptr<TRecordTable> table = Ask();
  // An empty result is not kept, because the user may add the record that was not found.
  FResults->RecordCount += table->Count();
  if (table->Count() > 0 && FResults->RecordCount <= kMostRecords)
    FResults->Tables.emplace(std::move(key), table);
  return table;
}

std::shared_ptr<TRecordTable> TDatabaseDataSet::Ask() {
  // The query runs on a separate dataset, because this one may be deleted before a cancelled query
  // ends.
  return FConnection.InBackground(
      [table = TableName(), sql = SqlText(), parameters = Parameters()](auto& connection) {
        TDatabaseDataSet query(connection);
        table.isEmpty() ? query.SetSqlText(sql) : query.SetTableName(table);
        for (const auto& [name, value] : parameters)
          query.SetParameter(name, WithoutTimeZone(value));
        return query.Read();
      });
}

std::shared_ptr<TRecordTable> TDatabaseDataSet::Read() {
  const QString statement = TableName().isEmpty()
                                ? ParseSqlParameters(SqlText()).Text
                                : "SELECT * FROM " + FConnection.QuotedTable(TableName());
  std::shared_ptr<TRecordTable> table;
  FConnection.Run(statement, [&](QSqlDatabase&) {
    if (TableName().isEmpty()) SetSqlText(FConnection.FBackend->Translated(SqlText()));
    table = TSqlDataSet::OpenTable();
  });
  return table;
}

std::vector<TFieldDef> TDatabaseDataSet::FieldsOfResult(const QSqlQuery& query) const {
  std::vector<TFieldDef> fields = TSqlDataSet::FieldsOfResult(query);
  FConnection.FBackend->RefineFields(query, fields);
  return fields;
}

void TDatabaseDataSet::RefineValue(const TFieldDef& field, QVariant& value) const {
  if (value.isNull()) return;
  const bool isText = value.typeId() == QMetaType::QString;
  switch (field.Type.id()) {
    case QMetaType::Bool:
      value = value.toBool();
      break;
    case QMetaType::LongLong:
      if (isText) value = BitOf(value.toString());
      break;
    case QMetaType::Double:
      if (isText && FConnection.FBackend->HasDecimalTexts()) value = DecimalOf(value.toString());
      break;
    case QMetaType::QDateTime:
      if (isText) value = IsoValueOf<QDateTime>(value.toString());
      break;
    case QMetaType::QTime:
      if (isText) value = IsoValueOf<QTime>(value.toString());
      break;
  }
}

}  // namespace orv
