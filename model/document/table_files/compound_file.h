// Reads the small file system in which an .xls file keeps its workbook.
#pragma once

#include <QByteArray>
#include <QStringView>
#include <QtEndian>

namespace orv {

// The content of a stream, empty when the file has none of that name. A damaged file gives as much
// as can be read.
QByteArray ReadCompoundStream(const QByteArray& file, QStringView name);

// The little-endian number at this offset, 0 beyond the end.
template <typename T>
T NumberAt(QByteArrayView bytes, qsizetype offset) {
  return offset >= 0 && offset + qsizetype{sizeof(T)} <= bytes.size()
             ? qFromLittleEndian<T>(bytes.data() + offset)
             : T{};
}

}  // namespace orv
