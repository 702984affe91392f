#include "model/document/database/query_scope.h"

#include <algorithm>

#include "container/datasets/text_order.h"

namespace orv {
namespace {

const TQueryColumn* FindColumn(const std::vector<TQueryColumn>& columns, const QString& name) {
  const auto found = std::ranges::find(columns, name, &TQueryColumn::Name);
  return found == columns.end() ? nullptr : &*found;
}

}  // namespace

const TTextOrder* Either(const TTextOrder* a, const TTextOrder* b) {
  return !a || (b && b->HasDecimals) ? b : a;
}

void TQueryScope::BeginQuery() {
  FTables.clear();
  FResultCount = 0;
}

void TQueryScope::AddTables(const TQueryScope& other) {
  FTables.insert(FTables.end(), other.FTables.begin(), other.FTables.end());
}

void TQueryScope::RenameTable(const QString& name) {
  if (!FTables.empty()) FTables.back().Name = name;
}

void TQueryScope::AddResult(const TQueryColumn& column) {
  constexpr size_t kMostResults = 2000;  // SQLite refuses queries with more
  if (FResultCount == kMostResults) return;
  if (FResultCount++ == FResults.size()) return FResults.push_back(column);
  // The first query of a UNION gives the results their names.
  TQueryColumn& first = FResults[FResultCount - 1];
  first.Order = Either(first.Order, column.Order);
  first.IsColumn = first.IsColumn && column.IsColumn;
}

void TQueryScope::AddResults(const QString& table) {
  for (const auto& [name, columns] : FTables)
    if (table.isEmpty() || table == name)
      for (const TQueryColumn& column : columns) AddResult(column);
}

bool TQueryScope::HasUnknownTable(const QString& name) const {
  return std::ranges::any_of(FTables, [&](const TQueryTable& table) {
    return table.Columns.empty() && (name.isEmpty() || name == table.Name);
  });
}

const TQueryColumn* TQueryScope::Find(const QString& name, const QString& table) const {
  for (const TQueryTable& source : FTables) {
    const TQueryColumn* const column = FindColumn(source.Columns, name);
    if (column && (table.isEmpty() || table == source.Name)) return column;
  }
  return table.isEmpty() ? FindColumn(FResults, name) : nullptr;
}

const TQueryColumn* TQueryScope::FindResult(const QString& name) const {
  if (name.isEmpty()) return nullptr;
  const size_t number = name.toUInt();
  return number > 0 && number <= FResults.size() ? &FResults[number - 1]
                                                 : FindColumn(FResults, name);
}

}  // namespace orv
