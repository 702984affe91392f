#include "model/document/database/file_copy.h"

#include <sqlite3.h>

#include <QSet>

#include "container/datasets/sql_access.h"
#include "model/document/database/sqlite_backend.h"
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
    // Quotes and CRs are removed from the name, because no query could find it with them: Qt drops
    // quotes from names, and the query editor drops CRs.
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

struct TColumnType {
  int Type = QMetaType::QString;
  const TTextOrder* TextOrder = nullptr;
};

const TTextOrder* FindTextOrder(const TFileTable& table, qsizetype column) {
  const TFormatSettings& format = UserFormat();
  TTextOrderFinder finder({.HasDecimalComma = format.DecimalSeparator == u","_s,
                           .HasMonthFirst = format.ShortDateFormat.startsWith(u'M')});
  for (const QVariantList& row : table.Rows)
    if (column < row.size()) finder.Add(ValueText(row[column], format).toStdString());
  return finder.Order();
}

TColumnType TypeOfColumn(const TFileTable& table, qsizetype column) {
  QSet<int> types;
  for (const QVariantList& row : table.Rows) {
    if (column < row.size() && !row[column].isNull()) types.insert(row[column].typeId());
  }
  if (types.contains(QMetaType::Double)) types.remove(QMetaType::LongLong);
  if (types.size() == 1 && !types.contains(QMetaType::QString)) return {*types.begin()};
  const bool hasOnlyTexts = table.HasTypes && types.size() <= 1;
  return {QMetaType::QString, hasOnlyTexts ? nullptr : FindTextOrder(table, column)};
}

// The name of a sort order's collation, and also the declared type of its columns, for which SQLite
// needs the word "TEXT".
QString NameOf(size_t order) {
  return u"ORDERED_TEXT_%1"_s.arg(order);
}

QString Declaration(const TColumnType& column) {
  if (column.TextOrder) {
    const QString name = NameOf(column.TextOrder - TextOrders().data());
    return name + u" COLLATE "_s + name;
  }
  constexpr std::pair<int, const char*> kDeclarations[] = {
      {QMetaType::LongLong, "INTEGER"}, {QMetaType::Double, "REAL"},
      {QMetaType::Bool, "BOOLEAN"},     {QMetaType::QDateTime, "DATETIME"},
      {QMetaType::QTime, "TIME"},       {QMetaType::QByteArray, "BLOB"}};
  const auto found =
      std::ranges::find(kDeclarations, column.Type, &std::pair<int, const char*>::first);
  // Workbooks and Access compare texts without regard to case.
  return found == std::end(kDeclarations) ? "TEXT COLLATE NOCASE" : found->second;
}

// Converts a value to the form in which SQLite stores it. Dates become texts, so that SQL can
// compare them with '2031-03-04'.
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

void AddTextOrders(const QSqlDatabase& database) {
  const std::span<const TTextOrder> orders = TextOrders();
  for (size_t i = 0; i < orders.size(); ++i) {
    sqlite3_create_collation(
        SqliteHandle(database), NameOf(i).toUtf8(), SQLITE_UTF8,
        const_cast<TTextOrder*>(&orders[i]),
        [](void* order, int sizeOfA, const void* a, int sizeOfB, const void* b) {
          return static_cast<const TTextOrder*>(order)->Compare(
              {static_cast<const char*>(a), static_cast<size_t>(sizeOfA)},
              {static_cast<const char*>(b), static_cast<size_t>(sizeOfB)});
        });
  }
}

const TTextOrder* TextOrderOf(const QString& declaredType) {
  const std::span<const TTextOrder> orders = TextOrders();
  for (size_t i = 0; i < orders.size(); ++i)
    if (declaredType == NameOf(i)) return &orders[i];
  return nullptr;
}

void CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames) {
  qsizetype count = table.Columns.size();
  for (const QVariantList& row : std::as_const(table.Rows)) count = std::max(count, row.size());
  if (count == 0) return;
  QVariantList header(table.Columns.begin(), table.Columns.end());
  if (header.isEmpty() && firstRowHasNames) header = table.Rows.takeFirst();

  std::vector<TColumnType> types;
  QStringList columns;
  for (const QString& name : ColumnNames(header, count)) {
    types.push_back(TypeOfColumn(table, columns.size()));
    columns.append(Quoted(name) + u' ' + Declaration(types.back()));
  }
  Execute(database, u"CREATE TABLE %1 (%2)"_s.arg(Quoted(table.Name), columns.join(u',')));

  QSqlQuery insert = PrepareStatement(
      database,
      u"INSERT INTO %1 VALUES (?%2)"_s.arg(Quoted(table.Name), u",?"_s.repeated(count - 1)));
  for (const QVariantList& row : std::as_const(table.Rows)) {
    for (int i = 0; i < count; ++i) insert.bindValue(i, Stored(row.value(i), types[i].Type));
    Execute(insert);
  }
}

void DropTable(const QSqlDatabase& database, const QString& name) {
  Execute(database, u"DROP TABLE IF EXISTS "_s + Quoted(name));
}

}  // namespace orv
