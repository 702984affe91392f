// Checks the data that a label gets from databases before it is printed. If the data has changed
// since the label was opened, or if a query has failed, another article or an old price would be
// printed.
#pragma once

#include <QString>
#include <optional>
#include <vector>

#include "model/objects/sources/record_texts.h"

namespace orv {

class TzelDatasource;
class TzelObjectsDB;
class TzelPrompt;
struct TzelPrintQty;

// Returns the datasources whose files have changed since their records were read.
std::vector<TzelDatasource*> ChangedSources(TzelObjectsDB& label);

// The printed datasources that cannot be read. The label shows what was saved with it, or the
// records that were read before the files were gone. Those that the user has refused to connect to
// are left out.
std::vector<TzelDatasource*> UnreadSources(TzelObjectsDB& label);

// Reads the datasources again. Returns why one could not be read; empty when all were.
QString ReadAgain(const std::vector<TzelDatasource*>& sources, TzelObjectsDB& label);

// Returns all texts that the printed objects got from records which have become others since their
// datasources were read again, and those that they get now. Long texts are shortened. Returns
// nothing if they are the same, if the user or a prompt has selected the record, or if the request
// prints all of them.
std::optional<TFieldText> UnconfirmedChange(TzelObjectsDB& label, const TzelPrintQty& qty);
void ConfirmRecords(TzelObjectsDB& label);
// Confirms the records that the user has selected in the prompts dialog.
void ConfirmEntries(const std::vector<TzelPrompt*>& prompts);

// Whether the request refers to records by number, as ranges and ticks do. The numbers may change
// when the data is read again.
bool NumbersRecords(const TzelPrintQty& qty);

// Runs the printed queries again that depend on prompts and other objects, except for one whose
// records have to keep their numbers for this request. Throws EDataSetError if a query fails, or if
// it no longer finds the record that the user has selected in one of these prompts.
void RenewQueries(TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                  const TzelPrintQty& qty);

// Gives the prompts that have a box in the designer the values that these boxes show, as OK in the
// prompts dialog would. The label may still have another one, for example after the default text
// was changed.
void EnterShownValues(TzelObjectsDB& label);
// Throws EDataSetError if one of these prompts has a value that it does not find in its list (see
// HasUnlistedEntry), or while its table could not be read. The label would show the record of
// another entry. A default text only stops the print if it has to select that record.
void RequireEntries(TzelObjectsDB& label, const std::vector<TzelPrompt*>& prompts,
                    const TzelPrintQty& qty);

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
