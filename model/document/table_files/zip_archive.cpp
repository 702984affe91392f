#include "model/document/table_files/zip_archive.h"

#include <QFile>

#include "model/document/table_files/file_table.h"
#include "model/document/table_files/zip_library.h"

namespace orv {
namespace {

constexpr qsizetype kChunkSize = 64 << 10;

}  // namespace

TZipArchive::TZipArchive(const QString& fileName)
    : FFileName(fileName),
      FArchive(zip_open(QFile::encodeName(fileName).constData(), ZIP_RDONLY, nullptr),
               zip_discard) {
  if (!FArchive) ThrowUnreadable(fileName);
}

std::optional<QByteArray> TZipArchive::Read(const QString& entryName, qsizetype largestSize) const {
  const zip_int64_t index =
      zip_name_locate(FArchive.get(), qUtf8Printable(entryName), ZIP_FL_NOCASE);
  if (index < 0) return std::nullopt;
  const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> entry(
      zip_fopen_index(FArchive.get(), index, 0), zip_fclose);
  if (!entry) ThrowUnreadable(FFileName);

  // In chunks, because the size that the archive states may be a lie.
  QByteArray content;
  std::array<char, kChunkSize> chunk;
  while (const zip_int64_t size = zip_fread(entry.get(), chunk.data(), chunk.size())) {
    if (size < 0 || content.size() + size > largestSize) ThrowUnreadable(FFileName);
    content.append(chunk.data(), size);
  }
  return content;
}

}  // namespace orv
