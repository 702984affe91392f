// The form in which orvreader hands over the tables of a file. Nothing in it is trusted when it is
// read, since a damaged file may have taken over orvreader. When this form changes, so must the
// names of orvreader's commands: a program that is running during an update calls the new
// orvreader.
#pragma once

#include <QDataStream>

#include "model/document/table_files/file_table.h"

namespace orv {

void WriteTables(QDataStream& out, const TFileTables& tables);

// Throws EDataSetError for tables that WriteTables has not written, or that are too large.
// `fileName` is for its message.
TFileTables ReadTables(QDataStream& in, const QString& fileName);

}  // namespace orv
