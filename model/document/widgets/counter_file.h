// The file in which a counter keeps its value from run to run, shared with other documents and
// programs. Its name comes from a document, so a file that holds anything but one value is never
// touched. Each of these throws EzelException for such a file, and when the system refuses.
#pragma once

#include <QString>

namespace orv {

// Empty when the file is missing.
QString ReadCounterFile(const QString& fileName);
// Makes the file when it is missing. Others never find it empty.
void WriteCounterFile(const QString& fileName, const QString& value);
// Writes nothing.
void CheckCounterFileWritable(const QString& fileName);

}  // namespace orv
