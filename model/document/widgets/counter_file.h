// The file in which a counter keeps its value between runs. Other documents and programs can use
// the same file. Its name comes from a document, so a file that contains anything but a single
// value is never changed. All functions throw EzelException for such a file, and when the system
// denies access.
#pragma once

#include <QString>
#include <functional>

#include "common/text/number_bases.h"

namespace orv {

// Returns 0 when the file is missing. Throws for a value that another number system has written.
qulonglong ReadCounterFile(const QString& fileName, TzelNumberBase kind);
// Creates the file when it is missing. An existing one is never empty in between.
void WriteCounterFile(const QString& fileName, const QString& value);
// Writes the value, unless another program has changed it in the meantime: `isExpected` is called
// with the value in the file, and returns whether to replace it. The file is locked against other
// callers of these functions.
void MoveCounterFile(const QString& fileName, TzelNumberBase kind, qulonglong value,
                     const std::function<bool(qulonglong)>& isExpected);
// Throws if the file could not be written, without writing to it.
void CheckCounterFileWritable(const QString& fileName);

}  // namespace orv
