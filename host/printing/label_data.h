// Checks the data that a label gets from databases before it is printed. If the data has changed
// since the label was opened, or if a query has failed, another article or an old price would be
// printed.
#pragma once

#include <QString>
#include <vector>

namespace orv {

class TzelDatasource;
class TzelObjectsDB;

// Returns the datasources whose files have changed since their records were read.
std::vector<TzelDatasource*> ChangedSources(TzelObjectsDB& label);

// The printed datasources that cannot be read. The label shows what was saved with it, or the
// records that were read before the files were gone. Those that the user has refused to connect to
// are left out.
std::vector<TzelDatasource*> UnreadSources(TzelObjectsDB& label);

struct TReadResult {
  // False if the record that the label showed no longer exists, so that the label now shows another
  // one.
  bool HasRecord = true;
  // Why a datasource could not be read; empty when all were.
  QString Error;
};
TReadResult ReadAgain(const std::vector<TzelDatasource*>& sources, TzelObjectsDB& label);

// Runs the printed queries again that depend on prompts and other objects, except for one to whose
// records a print request may refer by number. Throws EDataSetError if a query fails, or if it no
// longer finds the record that the user has selected in a prompt.
void RenewQueries(TzelObjectsDB& label);

// Restores the label's current record when it is destroyed, because printing moves to other
// records.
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
