// A query as the query builder shows it, the SQL that follows from it, and its stored form.
#pragma once

#include <QMetaType>
#include <QStringList>
#include <functional>
#include <vector>

namespace orv::dbwizard {

struct TQueryField {
  QString Table;
  QString Name;
  bool operator==(const TQueryField&) const = default;
};

inline constexpr const char* kJoinKinds[] = {"INNER JOIN", "LEFT JOIN", "RIGHT JOIN"};
inline constexpr const char* kOperators[] = {"=",  "<>",   "<",        "<=",      ">",
                                             ">=", "LIKE", "NOT LIKE", "IS NULL", "IS NOT NULL"};

struct TJoin {
  TQueryField Left;
  int Kind = 0;  // an index into kJoinKinds
  TQueryField Right;
};

struct TCondition {
  bool IsAlternative = false;  // joined to the previous conditions by OR
  TQueryField Field;
  int Operator = 0;  // an index into kOperators
  bool IsObject = false;
  QString Value;  // a constant, or the name of a label object

  bool NeedsValue() const { return !QLatin1String(kOperators[Operator]).endsWith(u"NULL"); }
  bool IsPattern() const { return QLatin1String(kOperators[Operator]).endsWith(u"LIKE"); }
};

struct TSortKey {
  TQueryField Field;
  bool IsDescending = false;
};

// The SQL syntax of a database.
struct TDialect {
  std::function<QString(const QString&)> QuotedName;
  std::function<QString(const QString&)> QuotedTable;
  std::function<QMetaType(const TQueryField&)> TypeOf;
  bool BackslashEscapes = false;
  // Whether Yes/No fields can be compared only with TRUE and FALSE, not with the same words as
  // text.
  bool HasTruthValues = false;
};

struct TQueryDesign {
  QStringList Tables;
  std::vector<TQueryField> Fields;  // empty for all fields
  std::vector<TJoin> Joins;
  std::vector<TCondition> Conditions;
  std::vector<TSortKey> Sorting;

  // The SQL text of the design; empty while it has no table.
  QString Sql(const TDialect& dialect) const;

  // Uses another table with the same fields instead of the only one.
  void ReplaceOnlyTable(const QString& table);

  QByteArray Save() const;
  // Reads a stored design. Returns an empty design if the bytes are invalid.
  static TQueryDesign Load(const QByteArray& layout);
};

// Removes the delimiters around names, so that they are written as in the database's lists.
QString PlainNames(QString sql);
// Returns the field with which the SQL text compares the parameter, as written there but without
// delimiters. Returns an empty string if there is none, or if the parameter is a LIKE pattern.
QString ComparedField(const QString& sql, const QString& parameter);

}  // namespace orv::dbwizard
