// Reads the entries of a ZIP file into memory.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>
#include <optional>

struct zip;

namespace orv {

class TZipArchive {
 public:
  // Both throw EDataSetError when the file is damaged, or an entry unpacks to more than makes
  // sense.
  explicit TZipArchive(const QString& fileName);
  std::optional<QByteArray> Read(const QString& entryName) const;

 private:
  QString FFileName;
  std::unique_ptr<zip, void (*)(zip*)> FArchive;
};

}  // namespace orv
