// The readers of the files that can stand for a database. Each throws EDataSetError.
#pragma once

#include "model/document/table_files/file_table.h"

namespace orv {

// One table, named like the file. The separator is a comma, a semicolon, a tab or "|", or what a
// first line "sep=" names. A column holds numbers only if each of its values can be written back
// exactly as it stood.
TFileTables ReadCsvFile(const QString& fileName);

// One table for each worksheet, its name followed by "$".
TFileTables ReadXmlWorkbook(const QString& fileName);
// One table for each worksheet, its name followed by "$".
TFileTables ReadBinaryWorkbook(const QString& fileName);

// The user's tables of an Access database.
TFileTables ReadAccessFile(const QString& fileName);

}  // namespace orv
