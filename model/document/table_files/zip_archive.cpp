#include "model/document/table_files/zip_archive.h"

#include <QFile>

#include "model/document/table_files/file_table.h"
#include "model/document/table_files/zip_library.h"

namespace orv {
namespace {

constexpr qsizetype kChunkSize = 64 << 10;

template <typename TEntryPtr>
class TEntryStream : public QIODevice {
 public:
  explicit TEntryStream(TEntryPtr entry) : FEntry(std::move(entry)) { open(ReadOnly); }

  bool isSequential() const override { return true; }

 protected:
  qint64 readData(char* data, qint64 size) override {
    const qint64 got = zip_fread(FEntry.get(), data, size);
    FSize += got;
    if (got > 0 && std::memchr(data, '<', got)) FLastMarkup = FSize;
    // A long text is refused too, because an XML reader keeps a text in memory until it ends.
    return FSize > kLargestEntry || FSize - FLastMarkup > kLongestText ? -1 : got;
  }
  qint64 writeData(const char*, qint64) override { return -1; }

 private:
  static constexpr qint64 kLargestEntry = qint64{2} << 30;
  static constexpr qint64 kLongestText = 16 << 20;

  const TEntryPtr FEntry;
  qint64 FSize = 0;
  qint64 FLastMarkup = 0;
};

}  // namespace

TZipArchive::TZipArchive(const QString& fileName)
    : FFileName(fileName),
      FArchive(zip_open(QFile::encodeName(fileName).constData(), ZIP_RDONLY, nullptr),
               zip_discard) {
  if (!FArchive) ThrowUnreadable(fileName);
}

TZipArchive::TEntryPtr TZipArchive::Find(const QString& entryName) const {
  const zip_int64_t index =
      zip_name_locate(FArchive.get(), qUtf8Printable(entryName), ZIP_FL_NOCASE);
  TEntryPtr entry(index < 0 ? nullptr : zip_fopen_index(FArchive.get(), index, 0), zip_fclose);
  if (index >= 0 && !entry) ThrowUnreadable(FFileName);
  return entry;
}

std::unique_ptr<QIODevice> TZipArchive::Open(const QString& entryName) const {
  TEntryPtr entry = Find(entryName);
  return entry ? std::make_unique<TEntryStream<TEntryPtr>>(std::move(entry)) : nullptr;
}

std::optional<QByteArray> TZipArchive::Read(const QString& entryName, qsizetype largestSize) const {
  const TEntryPtr entry = Find(entryName);
  if (!entry) return std::nullopt;

  // Reads in chunks, because the size in the archive may be wrong.
  QByteArray content;
  std::array<char, kChunkSize> chunk;
  while (const zip_int64_t size = zip_fread(entry.get(), chunk.data(), chunk.size())) {
    if (size < 0 || content.size() + size > largestSize) ThrowUnreadable(FFileName);
    content.append(chunk.data(), size);
  }
  return content;
}

}  // namespace orv
