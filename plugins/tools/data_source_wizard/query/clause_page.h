// The joins, the conditions or the sorting of a query: a line of controls for each entry.
#pragma once

#include <QScrollArea>

#include "plugins/tools/data_source_wizard/query/query_design.h"

namespace orv::dbwizard {

// What the pages edit and offer. It must outlive them.
struct TClauseContext {
  TQueryDesign& Design;
  std::vector<TQueryField> Fields;
  QStringList Objects;
  std::function<void()> OnChange;
};

// Entry is TJoin, TCondition or TSortKey.
template <typename Entry>
class TClausePage : public QScrollArea {
 public:
  TClausePage(TClauseContext& context, std::vector<Entry>& entries, const char* addCaption);

  // Drops the entries whose fields are no longer on offer, and shows the others anew.
  void Rebuild();

 private:
  void Changed();

  TClauseContext& FContext;
  std::vector<Entry>& FEntries;
  const char* FAddCaption;
};

}  // namespace orv::dbwizard
