// The file in which a counter keeps its value from run to run, shared with other documents and
// programs. Its name comes from a document, so a file that holds anything but one value is never
// touched. Each of these throws EzelException for such a file, and when the system refuses.
#pragma once

#include <QString>
#include <functional>

#include "common/text/number_bases.h"

namespace orv {

// 0 when the file is missing. Throws for a value that another number system has written.
qulonglong ReadCounterFile(const QString& fileName, TzelNumberBase kind);
// Makes the file when it is missing. Others never find it empty.
void WriteCounterFile(const QString& fileName, const QString& value);
// The same, unless others have counted on in the file: `isExpected` gets the value that it holds,
// and nobody else who calls this can write in between.
void MoveCounterFile(const QString& fileName, TzelNumberBase kind, qulonglong value,
                     const std::function<bool(qulonglong)>& isExpected);
// Writes nothing.
void CheckCounterFileWritable(const QString& fileName);

}  // namespace orv
