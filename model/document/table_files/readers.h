// The readers for files that can be used as databases. All of them throw EDataSetError.
#pragma once

#include "model/document/table_files/file_table.h"

namespace orv {

// Reads a single table, which has the name of the file. The separator is a comma, a semicolon, a
// tab or "|", or the one in a first line with "sep=". A column only contains numbers if each of its
// values can be written back unchanged.
TFileTables ReadCsvFile(const QString& fileName);

// Reads a table for each worksheet. Its name is that of the worksheet, followed by "$".
TFileTables ReadXmlWorkbook(const QString& fileName);
// Reads a table for each worksheet. Its name is that of the worksheet, followed by "$".
TFileTables ReadBinaryWorkbook(const QString& fileName);

// The user's tables of an Access database.
TFileTables ReadAccessFile(const QString& fileName);

}  // namespace orv
