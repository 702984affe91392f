// Stores a label's program in the table that the document's active database connection names.
#pragma once

#include <QString>

namespace orv {

class TProgramBytes;
class TzelObjectsDB;

// Adds a record of that name, or replaces the program in an existing one. When it throws Ezel, the
// table is unchanged.
void StoreInLabelTable(TzelObjectsDB& label, const QString& name, TProgramBytes& program);

}  // namespace orv
