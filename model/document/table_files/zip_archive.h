// Reads the entries of a ZIP file.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>
#include <optional>

#include "zelobjectsdb_export.h"

class QIODevice;
struct zip;
struct zip_file;

namespace orv {

class ZELOBJECTSDB_EXPORT TZipArchive {
 public:
  // Throws EDataSetError when the file is damaged.
  explicit TZipArchive(const QString& fileName);
  // Throws EDataSetError when the entry is damaged or unpacks to more than `largestSize` bytes.
  std::optional<QByteArray> Read(const QString& entryName, qsizetype largestSize = 512 << 20) const;

  // Opens an XML entry as a stream, or returns null without such an entry. The stream ends early
  // where the entry is damaged or too large for an XML reader's memory.
  std::unique_ptr<QIODevice> Open(const QString& entryName) const;

 private:
  using TEntryPtr = std::unique_ptr<zip_file, int (*)(zip_file*)>;
  TEntryPtr Find(const QString& entryName) const;

  QString FFileName;
  std::unique_ptr<zip, void (*)(zip*)> FArchive;
};

}  // namespace orv
