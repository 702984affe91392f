// Opens files with locks, which tell other programs of the suite whether they may read or write the
// files. The locks are advisory, so other software ignores them.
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

// Copies a file that is not being written to. The destination is only replaced by a complete copy,
// and the source is only deleted afterwards. Returns false if one of the files cannot be opened or
// is locked. Throws std::system_error if the destination cannot be written completely.
ZELCOMMON_EXPORT bool CustomFileCopy(const QString& source, const QString& destination,
                                     TShareMode share, bool deleteSource);

}  // namespace TzelUtils
}  // namespace orv
