#include "plugins/tools/data_source_wizard/query/query_engine.h"

#include <QDeadlineTimer>
#include <QRegularExpression>

#include "common/text/text_utils.h"
#include "container/datasets/error.h"
#include "model/document/database/database_data_set.h"
#include "model/document/values/value_text.h"

namespace orv::dbwizard {

using namespace Qt::StringLiterals;

namespace {

// Returns the statement with a limit of records in the syntaxes of different databases. The last
// entry is the original statement, because its error message is the one that the user can
// understand.
QStringList LimitedForms(QString sql) {
  constexpr auto kAnyCase = QRegularExpression::CaseInsensitiveOption;
  static const QRegularExpression end(uR"([;\s]+\z)"_s);
  static const QRegularExpression ownLimit(uR"(\bLIMIT\s+[\d:]|\bFETCH\s+(FIRST|NEXT)\b)"_s,
                                           kAnyCase);
  static const QRegularExpression select(uR"(\A\s*SELECT(\s+DISTINCT)?\b)"_s, kAnyCase);
  const QString count = QString::number(TzelOQBEngineADO::kPreviewRecords);
  sql.remove(end);
  const QString limited = sql.contains(ownLimit) ? "SELECT * FROM (" + sql + "\n) AS preview" : sql;
  return {limited + "\nLIMIT " + count, QString(sql).replace(select, "SELECT\\1 TOP " + count),
          sql};
}

std::unique_ptr<TSqlDataSet> OpenLimited(TDatabaseConnection& database, const QString& sql,
                                         const std::vector<TSqlParameter>& parameters) {
  // A database rejects an unknown syntax immediately. If it fails later, there is another cause,
  // and trying another syntax would not help.
  constexpr qint64 kRefusalMs = 1000;
  database.Open();
  auto records = std::make_unique<TDatabaseDataSet>(database);
  for (QStringList forms = LimitedForms(sql);;) {
    records->SetSqlText(forms.takeFirst());
    for (const auto& [name, value] : parameters) records->SetParameter(name, value);
    const QDeadlineTimer refusal(kRefusalMs);
    try {
      records->Open();
      return records;
    } catch (const EDataSetError&) {
      if (forms.isEmpty() || refusal.hasExpired()) throw;
    }
  }
}

TQueryPreview PreviewOf(TDataSet& records, const TFormatSettings& format) {
  TQueryPreview preview;
  for (const TField& field : records.Fields()) preview.Fields += field.Name();
  for (; !records.Eof() && preview.Records.size() < TzelOQBEngineADO::kPreviewRecords;
       records.Next()) {
    QStringList& texts = preview.Records.emplace_back();
    for (const TField& field : records.Fields()) texts += ValueText(field.Value(), format);
  }
  return preview;
}

}  // namespace

TzelOQBEngineADO::TzelOQBEngineADO(const QString& connectionString, const TLogin& login,
                                   bool loginPrompt, std::function<QString()> labelName) {
  FConnection.SetConnectionString(TzelUtils::ExpandEnvVar(connectionString));
  FConnection.Login = login;
  FConnection.LoginPrompt = loginPrompt;
  FConnection.LabelName = std::move(labelName);
}

auto TzelOQBEngineADO::ColumnsOf(const QString& table) -> const TColumns& {
  if (const auto known = FColumns.find(table); known != FColumns.end()) return known->second;
  // This also reads some records, because the column types of files are derived from their values.
  const QString sql = "SELECT * FROM " + FQuoting.QuotedTable(table);
  return FColumns[table] = FConnection.InBackground([sql](auto& database) {
    const std::unique_ptr<TSqlDataSet> records = OpenLimited(database, sql, {});
    TColumns columns;
    for (const TField& field : records->Fields()) {
      columns.Names += field.Name();
      columns.Types.push_back(field.DataType());
    }
    return columns;
  });
}

QMetaType TzelOQBEngineADO::TypeOf(const TQueryField& field) const {
  const auto table = FColumns.find(field.Table);
  if (table == FColumns.end()) return {};
  const qsizetype index = table->second.Names.indexOf(field.Name);
  return index < 0 ? QMetaType() : table->second.Types[index];
}

TDialect TzelOQBEngineADO::Dialect() const {
  const QChar delimiter = NameDelimiters().first;
  return {.QuotedName = [this](const QString& name) { return FQuoting.Quoted(name); },
          .QuotedTable = [this](const QString& name) { return FQuoting.QuotedTable(name); },
          .TypeOf = [this](const TQueryField& field) { return TypeOf(field); },
          .BackslashEscapes = delimiter == u'`',
          // The delimiter "[" stands for SQLite, which needs TRUE and FALSE. The servers convert
          // texts to booleans.
          .HasTruthValues = delimiter == u'['};
}

TQueryPreview TzelOQBEngineADO::Preview(const QString& sql,
                                        const std::vector<TSqlParameter>& parameters) {
  return FConnection.InBackground([=, format = UserFormat()](auto& database) {
    return PreviewOf(*OpenLimited(database, sql, parameters), format);
  });
}

}  // namespace orv::dbwizard
