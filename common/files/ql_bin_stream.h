// The bytes of pictures and fonts inside a printer-language job. The language begins its commands
// with ESC, so that each ESC among the bytes is stored twice and read back as one.
#pragma once

#include <QByteArray>
#include <QIODevice>
#include <cstdint>

#include "zelcommon_export.h"

namespace orv {

// How written data is treated while escaping is on.
enum class TqlsCopyFromBehavior { qlsNoEffect, qlsSourceHasSingleESC, qlsSourceHasDoubleESC };

class ZELCOMMON_EXPORT TQLBinStream {
 public:
  enum class TSeekOrigin { Beginning, Current, End };

  // Whether bytes are stored and read as they are, without doubling ESC.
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

  // The position may lie anywhere; reading and writing at one that makes no sense does nothing.
  qint64 Position() const { return FPosition; }
  qint64 Seek(qint64 offset, TSeekOrigin origin);

  // Returns how many bytes were taken from the buffer, however many were stored. While escaping is
  // on, a write in the middle cuts off what followed.
  qint64 Write(const void* buffer, qint64 count);
  // Stores the bytes as they are, whatever the settings.
  qint64 WriteRaw(const void* buffer, qint64 count);
  // Returns how many bytes were put into the buffer; 0 at the end.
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
