// The data that a label gets from its databases when it is printed. Since the label was opened it
// may have changed, or a query may have failed: then another article or an old price would be
// printed.
#pragma once

#include <QString>
#include <vector>

namespace orv {

class TzelDatasource;
class TzelObjectsDB;

// The datasources whose files have changed since their records were read.
std::vector<TzelDatasource*> ChangedSources(TzelObjectsDB& label);

// The printed datasources that cannot be read. The label shows what was saved with it, or the
// records that were read before the files were gone. Those that the user has refused to connect to
// are left out.
std::vector<TzelDatasource*> UnreadSources(TzelObjectsDB& label);

struct TReadResult {
  // False when the record that the label showed is gone, so that it shows another one now.
  bool HasRecord = true;
  // Why a datasource could not be read; empty when all were.
  QString Error;
};
TReadResult ReadAgain(const std::vector<TzelDatasource*>& sources, TzelObjectsDB& label);

// Runs the queries again that depend on prompts and other objects. Throws EDataSetError when one
// fails, or no longer finds what a prompt has chosen.
void RenewQueries(TzelObjectsDB& label);

// Restores the record that the label shows now when it is destroyed, since printing walks through
// the records.
class TShownRecord {
 public:
  explicit TShownRecord(TzelObjectsDB& label);
  TShownRecord(const TShownRecord&) = delete;
  TShownRecord& operator=(const TShownRecord&) = delete;
  ~TShownRecord();

 private:
  TzelObjectsDB& FLabel;
  const int64_t FReading;
  const uint64_t FRecord;
};

}  // namespace orv
