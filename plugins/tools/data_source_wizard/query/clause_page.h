// The joins, the conditions or the sorting of a query: a line of controls for each entry.
#pragma once

#include <QScrollArea>

#include "plugins/tools/data_source_wizard/query/query_design.h"

namespace orv::dbwizard {

// The data that the pages edit, and the fields that they offer. This object must outlive the pages.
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

  // Deletes the entries whose fields are no longer available, and updates the others.
  void Rebuild();

 private:
  void Changed();

  TClauseContext& FContext;
  std::vector<Entry>& FEntries;
  const char* FAddCaption;
};

}  // namespace orv::dbwizard
