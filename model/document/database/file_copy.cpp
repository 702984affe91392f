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

struct TColumn {
  int Type = QMetaType::QString;
  // What the texts of a text column look like.
  TTextOrderFinder Texts;
  // Whether the texts are compared as numbers and dates.
  bool IsOrdered = false;
};

TColumn ColumnOf(const TFileTable& table, qsizetype index) {
  QSet<int> types;
  for (const QVariantList& row : table.Rows) {
    if (index < row.size() && !row[index].isNull()) types.insert(row[index].typeId());
  }
  if (types.contains(QMetaType::Double)) types.remove(QMetaType::LongLong);
  TColumn column;
  if (types.size() == 1) column.Type = *types.begin();
  if (column.Type != QMetaType::QString) return column;
  for (const QVariantList& row : table.Rows)
    if (index < row.size()) column.Texts.Add(ValueText(row[index]).toStdString());
  column.IsOrdered = column.Texts.HasValues() && (types.size() > 1 || !table.HasTypes);
  return column;
}

TTextNotation UsersNotation() {
  const TFormatSettings& format = UserFormat();
  return {.HasDecimalComma = format.DecimalSeparator == u","_s,
          .HasMonthFirst = format.ShortDateFormat.startsWith(u'M')};
}

QString Declaration(int type, const TTextOrder* order) {
  if (order) return CollationOf(*order) + u" COLLATE "_s + CollationOf(*order);
  constexpr std::pair<int, const char*> kDeclarations[] = {
      {QMetaType::LongLong, "INTEGER"}, {QMetaType::Double, "REAL"},
      {QMetaType::Bool, "BOOLEAN"},     {QMetaType::QDateTime, "DATETIME"},
      {QMetaType::QTime, "TIME"},       {QMetaType::QByteArray, "BLOB"}};
  const auto found = std::ranges::find(kDeclarations, type, &std::pair<int, const char*>::first);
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

QString CollationOf(const TTextOrder& order) {
  return u"ORDERED_TEXT_%1"_s.arg(&order - TextOrders().data());
}

void AddTextOrders(const QSqlDatabase& database) {
  for (const TTextOrder& order : TextOrders()) {
    sqlite3_create_collation(
        SqliteHandle(database), CollationOf(order).toUtf8(), SQLITE_UTF8,
        const_cast<TTextOrder*>(&order),
        [](void* order, int sizeOfA, const void* a, int sizeOfB, const void* b) {
          return static_cast<const TTextOrder*>(order)->Compare(
              {static_cast<const char*>(a), static_cast<size_t>(sizeOfA)},
              {static_cast<const char*>(b), static_cast<size_t>(sizeOfB)});
        });
  }
}

const TTextOrder* TextOrderOf(const QString& declaredType) {
  for (const TTextOrder& order : TextOrders())
    if (declaredType == CollationOf(order)) return &order;
  return nullptr;
}

TColumnOrders CopyTable(const QSqlDatabase& database, TFileTable table, bool firstRowHasNames) {
  qsizetype count = table.Columns.size();
  for (const QVariantList& row : std::as_const(table.Rows)) count = std::max(count, row.size());
  if (count == 0) return {};
  QVariantList header(table.Columns.begin(), table.Columns.end());
  if (header.isEmpty() && firstRowHasNames) header = table.Rows.takeFirst();

  std::vector<TColumn> columns;
  TTextOrderFinder allTexts;
  for (qsizetype i = 0; i < count; ++i) {
    columns.push_back(ColumnOf(table, i));
    allTexts.Add(columns.back().Texts);
  }
  const TTextOrder& usual = allTexts.Order(UsersNotation());
  TColumnOrders orders;
  QStringList declarations;
  for (const QString& name : ColumnNames(header, count)) {
    const TColumn& column = columns[declarations.size()];
    const TTextOrder* const order =
        column.IsOrdered ? &column.Texts.Order(usual.Notation) : nullptr;
    if (order) orders.Usual = &usual;
    orders.Columns.emplace_back(name.toLower(), order);
    declarations.append(Quoted(name) + u' ' + Declaration(column.Type, order));
  }
  Execute(database, u"CREATE TABLE %1 (%2)"_s.arg(Quoted(table.Name), declarations.join(u',')));

  QSqlQuery insert = PrepareStatement(
      database,
      u"INSERT INTO %1 VALUES (?%2)"_s.arg(Quoted(table.Name), u",?"_s.repeated(count - 1)));
  for (const QVariantList& row : std::as_const(table.Rows)) {
    for (int i = 0; i < count; ++i) insert.bindValue(i, Stored(row.value(i), columns[i].Type));
    Execute(insert);
  }
  return orders;
}

void DropTable(const QSqlDatabase& database, const QString& name) {
  Execute(database, u"DROP TABLE IF EXISTS "_s + Quoted(name));
}

}  // namespace orv
