// Reads the small file system in which an .xls file keeps its workbook.
#pragma once

#include <QByteArray>
#include <QStringView>
#include <QtEndian>

namespace orv {

// Returns the content of a stream, or empty data if the file has no stream with this name. From a
// damaged file, returns as much as can be read.
QByteArray ReadCompoundStream(const QByteArray& file, QStringView name);

// The little-endian number at this offset, 0 beyond the end.
template <typename T>
T NumberAt(QByteArrayView bytes, qsizetype offset) {
  return offset >= 0 && offset + qsizetype{sizeof(T)} <= bytes.size()
             ? qFromLittleEndian<T>(bytes.data() + offset)
             : T{};
}

}  // namespace orv
