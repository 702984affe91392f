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
  // Both throw EDataSetError when the file is damaged, or an entry unpacks to more than
  // `largestSize` bytes.
  explicit TZipArchive(const QString& fileName);
  std::optional<QByteArray> Read(const QString& entryName, qsizetype largestSize = 512 << 20) const;

  // An entry of XML as a stream, which ends early where it is damaged, or unpacks to what no reader
  // should get. Null without such an entry.
  std::unique_ptr<QIODevice> Open(const QString& entryName) const;

 private:
  using TEntryPtr = std::unique_ptr<zip_file, int (*)(zip_file*)>;
  TEntryPtr Find(const QString& entryName) const;

  QString FFileName;
  std::unique_ptr<zip, void (*)(zip*)> FArchive;
};

}  // namespace orv
