// Finds the data that the printed objects of a label get from its databases. This includes data
// that they get by way of formulas, other objects and query parameters.
#pragma once

#include <QString>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class IzelDatasource;
class TzelDatalink;
class TzelDatasource;
class TzelObjectsDB;

// The links from printed objects to fields of datasources, whether or not these are open.
ZELOBJECTSDB_EXPORT std::vector<TzelDatalink*> PrintedFields(TzelObjectsDB& label);
// Returns the datasources of these fields, each once.
ZELOBJECTSDB_EXPORT std::vector<TzelDatasource*> PrintedSources(TzelObjectsDB& label);
// Returns whether a printed object uses data of the datasource.
ZELOBJECTSDB_EXPORT bool IsPrinted(const IzelDatasource& source, TzelObjectsDB& label);

struct TMissingColumn {
  QString Column;
  QString Object;  // name of the object that needs the column

  bool operator==(const TMissingColumn&) const = default;
};

// Returns the columns that the records no longer have, because they were renamed or removed after
// the label was created. Without its column, an object prints nothing, a lookup finds no record,
// and no record has a quantity.
ZELOBJECTSDB_EXPORT std::vector<TMissingColumn> MissingColumns(TzelObjectsDB& label);

}  // namespace orv
