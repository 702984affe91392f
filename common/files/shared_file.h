// Opens files with locks that tell other programs of the suite whether they may read or write them
// meanwhile. The locks are advisory: other software ignores them.
#pragma once

#include <QFile>
#include <memory>

#include "zelcommon_export.h"

namespace orv {

enum class TShareMode { DenyAll, DenyWrite, DenyNone };

namespace TzelUtils {

// These functions return null when the file cannot be opened or is locked by another program.
// DenyNone ignores the locks of others.

ZELCOMMON_EXPORT std::unique_ptr<QFile> OpenForReading(const QString& fileName, TShareMode share);

// Opens an existing file for reading and writing. `deleteAfterUse` deletes it when it is closed.
ZELCOMMON_EXPORT std::unique_ptr<QFile> OpenLongFilename(const QString& fileName, TShareMode share,
                                                         bool deleteAfterUse = false);

// Opens a new file for writing, or an existing one, which is emptied.
ZELCOMMON_EXPORT std::unique_ptr<QFile> CreateLongFileName(const QString& fileName,
                                                           TShareMode share);

// Copies a file that nobody writes to meanwhile. The destination is replaced only by a whole copy,
// and the source is deleted only after that. Returns false when one of the two files cannot be
// opened or is locked; throws std::system_error when the destination cannot take all the bytes.
ZELCOMMON_EXPORT bool CustomFileCopy(const QString& source, const QString& destination,
                                     TShareMode share, bool deleteSource);

}  // namespace TzelUtils
}  // namespace orv
