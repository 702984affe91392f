// Reads the entries of a ZIP file into memory.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>
#include <optional>

#include "zelobjectsdb_export.h"

struct zip;

namespace orv {

class ZELOBJECTSDB_EXPORT TZipArchive {
 public:
  // Both throw EDataSetError when the file is damaged, or an entry unpacks to more than
  // `largestSize` bytes.
  explicit TZipArchive(const QString& fileName);
  std::optional<QByteArray> Read(const QString& entryName, qsizetype largestSize = 512 << 20) const;

 private:
  QString FFileName;
  std::unique_ptr<zip, void (*)(zip*)> FArchive;
};

}  // namespace orv
