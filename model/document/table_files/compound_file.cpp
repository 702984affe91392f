#include "model/document/table_files/compound_file.h"

#include <QString>

namespace orv {
namespace {

// Offsets of the values in the file's header, and its size.
constexpr qsizetype kSectorShift = 0x1E;
constexpr qsizetype kDirectoryStart = 0x30;
constexpr qsizetype kSmallStreamLimit = 0x38;
constexpr qsizetype kSmallTableStart = 0x3C;
constexpr qsizetype kMoreTableSectors = 0x44;
constexpr qsizetype kTableSectors = 0x4C;
constexpr qsizetype kHeaderSize = 0x200;

// Offsets of the values in an entry of the directory, and its size.
constexpr qsizetype kEntryStart = 0x74;
constexpr qsizetype kEntryLength = 0x78;
constexpr qsizetype kEntrySize = 0x80;

constexpr qsizetype kSmallSectorSize = 64;
constexpr qsizetype kLinkSize = sizeof(quint32);

// The sectors of one size, and the table with the next sector of each.
struct TSectors {
  QByteArray Bytes;
  qsizetype Size = 0;
  QByteArray Links;

  // Returns the sector with this number. It is empty for the marks "none" and "end", which are
  // numbers beyond the end of any file.
  QByteArray At(quint32 number) const { return Bytes.mid(number * Size, Size); }

  QByteArray Chain(quint32 number) const {
    QByteArray chain;
    // A chain that is longer than the file must be a circle.
    while (chain.size() < Bytes.size() && number * Size < Bytes.size()) {
      chain += At(number);
      number = NumberAt<quint32>(Links, number * kLinkSize);
    }
    return chain;
  }
};

TSectors SectorsOf(const QByteArray& file) {
  const qsizetype size = NumberAt<quint16>(file, kSectorShift) == 12 ? 4096 : 512;
  TSectors sectors{file.mid(size), size, {}};
  // The header lists the first sectors of the table. Each further list ends with the number of the
  // next one.
  QByteArray list = file.mid(kTableSectors, kHeaderSize - kTableSectors);
  for (QByteArray more = sectors.At(NumberAt<quint32>(file, kMoreTableSectors));
       more.size() == size && list.size() < file.size();
       more = sectors.At(NumberAt<quint32>(more, size - kLinkSize)))
    list += more.chopped(kLinkSize);
  for (qsizetype at = 0; at < list.size() && sectors.Links.size() < file.size(); at += kLinkSize)
    sectors.Links += sectors.At(NumberAt<quint32>(list, at));
  return sectors;
}

QString NameOf(QByteArrayView entry) {
  QString name;
  while (const auto unit = NumberAt<quint16>(entry, name.size() * 2)) name += QChar(unit);
  return name;
}

}  // namespace

QByteArray ReadCompoundStream(const QByteArray& file, QStringView name) {
  const TSectors sectors = SectorsOf(file);
  const QByteArray directory = sectors.Chain(NumberAt<quint32>(file, kDirectoryStart));
  for (qsizetype at = 0; at < directory.size(); at += kEntrySize) {
    const QByteArray entry = directory.mid(at, kEntrySize);
    if (name.compare(NameOf(entry), Qt::CaseInsensitive) != 0) continue;
    const auto start = NumberAt<quint32>(entry, kEntryStart);
    const auto length = NumberAt<quint32>(entry, kEntryLength);
    if (length >= NumberAt<quint32>(file, kSmallStreamLimit))
      return sectors.Chain(start).left(length);
    // Small streams are stored in the stream of the first entry.
    const TSectors small{sectors.Chain(NumberAt<quint32>(directory, kEntryStart)), kSmallSectorSize,
                         sectors.Chain(NumberAt<quint32>(file, kSmallTableStart))};
    return small.Chain(start).left(length);
  }
  return {};
}

}  // namespace orv
