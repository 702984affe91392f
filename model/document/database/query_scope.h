// What the names in a query on files stand for.
#pragma once

#include <QString>
#include <vector>

namespace orv {

struct TTextOrder;

// A column of a table or of a query's result, or the value of an expression.
struct TQueryColumn {
  QString Name;  // in lower case; a constant as it is written; empty for a calculation
  // The order of a column in it that contains numbers or dates as texts, or else null.
  const TTextOrder* Order = nullptr;
  bool IsColumn = false;  // whether it is just such a column
  // The order of a text that the query makes or gets. It is used to compare it with a number, and
  // to calculate with its name, such as n in SELECT n * 2 FROM (SELECT replace(price, ' EUR', '')
  // AS n FROM [a.csv]).
  const TTextOrder* NewTextOrder = nullptr;
};

// Chooses the order for two columns. A column with decimals shows its notation best.
const TTextOrder* Either(const TTextOrder* a, const TTextOrder* b);

struct TQueryTable {
  QString Name;  // as TQueryColumn::Name
  std::vector<TQueryColumn> Columns;
};

// The tables and the results of one query, or of several that UNION joins.
class TQueryScope {
 public:
  // Begins the next query of a UNION.
  void BeginQuery();
  void AddTable(TQueryTable table) { FTables.push_back(std::move(table)); }
  void AddTables(const TQueryScope& other);
  // Gives the last table an alias.
  void RenameTable(const QString& name);

  void AddResult(const TQueryColumn& column);
  // Adds all columns of a table, or of all tables if the name is empty.
  void AddResults(const QString& table);
  const std::vector<TQueryColumn>& Results() const { return FResults; }

  // Whether it has a table with this name, or any if the name is empty, whose columns are unknown.
  // WITH RECURSIVE gives such tables: a query uses its results before its text ends.
  bool HasUnknownTable(const QString& name) const;

  // Return null if there is no such column. The name of the table can be empty.
  const TQueryColumn* Find(const QString& name, const QString& table) const;
  // The result with an alias or a number.
  const TQueryColumn* FindResult(const QString& name) const;

 private:
  std::vector<TQueryTable> FTables;
  std::vector<TQueryColumn> FResults;
  size_t FResultCount = 0;  // the number of results that the current query has so far
};

}  // namespace orv
