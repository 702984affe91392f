#include "model/document/database/file_copy.h"

#include <QSet>

#include "container/datasets/sql_access.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

QString Quoted(QString name) {
  return u'"' + name.replace(u'"', u"\"\""_s) + u'"';
}

QStringList ColumnNames(const QVariantList& header, qsizetype count) {
  QStringList names;
  QSet<QString> taken;
  for (qsizetype i = 0; i < count; ++i) {
    // No query would find a name with a quote, which Qt takes out of it, or with a CR, which the
    // query editor does.
    QString base = ValueText(header.value(i)).trimmed().remove(u'"').remove(u'\r');
    if (base.isEmpty()) base = u'F' + QString::number(i + 1);
    QString name = base;
    for (int number = 1; taken.contains(name.toLower()); ++number)
      name = base + QString::number(number);
    taken.insert(name.toLower());
    names.append(name);
  }
  return names;
}

int ColumnType(const TFileTable& table, qsizetype column) {
  QSet<int> types;
  for (const QVariantList& row : table.Rows) {
    if (column < row.size() && !row[column].isNull()) types.insert(row[column].typeId());
  }
  if (types.contains(QMetaType::Double)) types.remove(QMetaType::LongLong);
  return types.size() == 1 ? *types.begin() : QMetaType::QString;
}

QString Declaration(int type) {
  constexpr std::pair<int, const char*> kDeclarations[] = {
      {QMetaType::LongLong, "INTEGER"}, {QMetaType::Double, "REAL"},
      {QMetaType::Bool, "BOOLEAN"},     {QMetaType::QDateTime, "DATETIME"},
      {QMetaType::QTime, "TIME"},       {QMetaType::QByteArray, "BLOB"}};
  const auto found = std::ranges::find(kDeclarations, type, &std::pair<int, const char*>::first);
  // Workbooks and Access compare texts without regard to case.
  return found == std::end(kDeclarations) ? "TEXT COLLATE NOCASE" : found->second;
}

// Dates as texts, so that SQL can compare with '2031-03-04'.
QVariant Stored(const QVariant& value, int columnType) {
  if (value.isNull()) return {};
  switch (columnType) {
    case QMetaType::QString:
      return ValueText(value);
    case QMetaType::QTime:
    case QMetaType::QDateTime:
      return SqlText(value);
    default:
      return value;
  }
}

}  // namespace

void CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames) {
  qsizetype count = table.Columns.size();
  for (const QVariantList& row : std::as_const(table.Rows)) count = std::max(count, row.size());
  if (count == 0) return;
  QVariantList header(table.Columns.begin(), table.Columns.end());
  if (header.isEmpty() && firstRowHasNames) header = table.Rows.takeFirst();

  std::vector<int> types;
  QStringList columns;
  for (const QString& name : ColumnNames(header, count)) {
    types.push_back(ColumnType(table, columns.size()));
    columns.append(Quoted(name) + u' ' + Declaration(types.back()));
  }
  Execute(database, u"CREATE TABLE %1 (%2)"_s.arg(Quoted(table.Name), columns.join(u',')));

  QSqlQuery insert = PrepareStatement(
      database,
      u"INSERT INTO %1 VALUES (?%2)"_s.arg(Quoted(table.Name), u",?"_s.repeated(count - 1)));
  for (const QVariantList& row : std::as_const(table.Rows)) {
    for (int i = 0; i < count; ++i) insert.bindValue(i, Stored(row.value(i), types[i]));
    Execute(insert);
  }
}

void DropTable(const QSqlDatabase& database, const QString& name) {
  Execute(database, u"DROP TABLE IF EXISTS "_s + Quoted(name));
}

}  // namespace orv
