// Files that tell other programs of the suite what they may do with them meanwhile. The locks are
// advisory: programs of others do not see them.
#pragma once

#include <QFile>
#include <memory>

#include "zelcommon_export.h"

namespace orv {

enum class TShareMode { DenyAll, DenyWrite, DenyNone };

namespace TzelUtils {

// Each returns nothing when the file cannot be opened or another program denies it. DenyNone asks
// nobody: it opens whatever others deny.

ZELCOMMON_EXPORT std::unique_ptr<QFile> OpenForReading(const QString& fileName, TShareMode share);

// An existing file, for reading and writing. With `deleteAfterUse` it is gone once it is closed.
ZELCOMMON_EXPORT std::unique_ptr<QFile> OpenLongFilename(const QString& fileName, TShareMode share,
                                                         bool deleteAfterUse = false);

// A new or emptied file for writing.
ZELCOMMON_EXPORT std::unique_ptr<QFile> CreateLongFileName(const QString& fileName,
                                                           TShareMode share);

// Copies a file that nobody writes to meanwhile. The destination is replaced only by a whole copy,
// and the source is deleted only after that. False when one of them cannot be had; throws
// std::system_error when the destination cannot take all the bytes.
ZELCOMMON_EXPORT bool CustomFileCopy(const QString& source, const QString& destination,
                                     TShareMode share, bool deleteSource);

}  // namespace TzelUtils
}  // namespace orv
