// The bytes of pictures and fonts inside a printer-language job. The language begins its commands
// with ESC, so that each ESC among the bytes is stored twice and read back as one.
#pragma once

#include <QByteArray>
#include <QIODevice>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

// How ESC characters in written data are treated while escaping is on.
enum class TqlsCopyFromBehavior { qlsNoEffect, qlsSourceHasSingleESC, qlsSourceHasDoubleESC };

class ZELCOMMON_EXPORT TQLBinStream {
 public:
  enum class TSeekOrigin { Beginning, Current, End };

  // Whether bytes are stored and read unchanged, without doubling ESC.
  bool NoEscaping() const { return FNoEscaping; }
  void SetNoEscaping(bool value) { FNoEscaping = value; }
  TqlsCopyFromBehavior CopyFromBehavior() const { return FCopyFromBehavior; }
  void SetCopyFromBehavior(TqlsCopyFromBehavior value) { FCopyFromBehavior = value; }

  // The bytes as they are stored.
  const QByteArray& Memory() const { return FMemory; }
  qint64 Size() const { return FMemory.size(); }
  // A position beyond the new end moves to it.
  void SetSize(qint64 size);
  void Clear();

  // The position may have any value. Reading and writing at an invalid position does nothing.
  qint64 Position() const { return FPosition; }
  qint64 Seek(qint64 offset, TSeekOrigin origin);

  // Returns the number of bytes that were taken from the buffer, which may differ from the number
  // of stored bytes. While escaping is on, writing in the middle removes the following data.
  qint64 Write(const void* buffer, qint64 count);
  // Stores the bytes unchanged, independent of the settings.
  qint64 WriteRaw(const void* buffer, qint64 count);
  // Returns the number of bytes that were copied to the buffer, or 0 at the end of the data.
  qint64 Read(void* buffer, qint64 count);

  // These copy stored bytes, without escaping. File errors throw std::system_error.
  void LoadFromStream(QIODevice& stream);
  void SaveToStream(QIODevice& stream) const;
  void LoadFromFile(const QString& fileName);
  void SaveToFile(const QString& fileName) const;

 private:
  void WriteWithDoubledEscapes(QByteArrayView source);
  void WriteWithJoinedEscapes(QByteArrayView source);
  char* MakeRoom(qint64 count);

  QByteArray FMemory;
  qint64 FPosition = 0;
  bool FNoEscaping = false;
  TqlsCopyFromBehavior FCopyFromBehavior = TqlsCopyFromBehavior::qlsNoEffect;
};

}  // namespace orv
