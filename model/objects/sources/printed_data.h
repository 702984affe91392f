// What the printed objects of a label take from its databases: directly, or through formulas, other
// objects and the parameters of queries.
#pragma once

#include <QString>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class IzelDatasource;
class TzelDatalink;
class TzelObjectsDB;

// The links from printed objects to fields of datasources, whether or not these are open.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> PrintedFields(TzelObjectsDB& label);
// Whether a printed object takes data from the datasource.
ZELOBJECTSDB_EXPORT bool IsPrinted(const IzelDatasource& source, TzelObjectsDB& label);

struct TMissingColumn {
  QString Column;
  QString Object;  // the name of the object that needs the column

  bool operator==(const TMissingColumn&) const = default;
};

// The columns that the records lack, since they were renamed or removed after the label was made.
// Without its column an object prints nothing, a lookup finds no record, and no record has a
// quantity.
ZELOBJECTSDB_EXPORT std::vector<TMissingColumn> MissingColumns(TzelObjectsDB& label);

}  // namespace orv
