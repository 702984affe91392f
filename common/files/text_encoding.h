// Converts between the bytes of a text file and its characters.
#pragma once

#include <QByteArray>
#include <QString>

#include "zelcommon_export.h"

namespace orv {

struct TTextEncoding {
  enum class TKind { Ansi, Utf8, Utf16LittleEndian, Utf16BigEndian };

  TKind Kind = TKind::Ansi;  // Windows-1252
  bool HasByteOrderMark = false;

  bool operator==(const TTextEncoding&) const = default;
};

// Returns the encoding according to the byte order mark. Without such a mark, valid UTF-8 is
// recognised as UTF-8.
ZELCOMMON_EXPORT TTextEncoding DetectEncoding(const QByteArray& bytes);

// A byte order mark at the start is no part of the text.
ZELCOMMON_EXPORT QString DecodeText(const QByteArray& bytes, TTextEncoding encoding);

// Encodes a text. If Windows-1252 lacks one of its characters, the result is UTF-8 with a byte
// order mark.
ZELCOMMON_EXPORT QByteArray EncodeText(const QString& text, TTextEncoding encoding);

}  // namespace orv
