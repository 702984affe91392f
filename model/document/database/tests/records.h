// Reads the records of a query as texts, as a German label would show them.
#pragma once

#include "common/testing/print_qt.h"
#include "container/datasets/error.h"
#include "model/document/database/database_data_set.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/values/value_text.h"

namespace orv::testing {

// Returns a text for each record, with "|" between the fields.
inline QStringList Records(TDatabaseConnection& connection, const QString& statement) {
  static const auto german = TFormatSettings::FromLocale(QLocale("de_DE"));
  TDatabaseDataSet dataSet(connection);
  dataSet.SetSqlText(statement);
  QStringList records;
  for (dataSet.Open(); !dataSet.Eof(); dataSet.Next()) {
    QStringList texts;
    for (const TField& field : dataSet.Fields()) texts.append(ValueText(field.Value(), german));
    records.append(texts.join(u'|'));
  }
  return records;
}

// Returns the message of the exception that `action` throws, or an empty text.
inline std::string ErrorOf(const std::function<void()>& action) {
  try {
    action();
  } catch (const Ezel& error) {
    return error.what();
  }
  return {};
}

inline std::string OpeningError(const QString& connectionString) {
  TDatabaseConnection connection;
  connection.SetConnectionString(connectionString);
  return ErrorOf([&] { connection.Open(); });
}

}  // namespace orv::testing
