// The libraries for old binary formats trust the file: on a damaged one they crash, loop or end the
// process. So they run in a child process.
#pragma once

#include "model/document/table_files/file_table.h"

namespace orv {

// What `read` returns or throws; EDataSetError also when it dies or takes too long.
TFileTables ReadIsolated(const QString& fileName, TFileTables (*read)(const QString& fileName));

}  // namespace orv
