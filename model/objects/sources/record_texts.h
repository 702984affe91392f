// Compares what a label shows of a record before and after its datasource is read again.
#pragma once

#include <QString>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class TzelDatasource;
class TzelObjectsDB;

// What the printed objects get from a field.
struct TFieldText {
  QString Shown;  // before reading
  QString Now;
};

// Reads the datasource again and returns to its record (see TzelDatasource::ReadAgain). The record
// is only doubtful if the printed objects get other texts from it than before.
ZELOBJECTSDB_EXPORT void ReadAgain(TzelDatasource& source, TzelObjectsDB& label);
// Returns the texts of the doubtful record, also those that are the same.
ZELOBJECTSDB_EXPORT std::vector<TFieldText> DoubtfulTexts(const TzelDatasource& source,
                                                          TzelObjectsDB& label);

}  // namespace orv
