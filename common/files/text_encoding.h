// How the bytes of a text file become characters and characters bytes.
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

// Tells the encoding by the byte order mark; without one, text that is whole UTF-8 is taken as
// that.
ZELCOMMON_EXPORT TTextEncoding DetectEncoding(const QByteArray& bytes);

// A byte order mark at the start is no part of the text.
ZELCOMMON_EXPORT QString DecodeText(const QByteArray& bytes, TTextEncoding encoding);

// Text that Windows-1252 cannot hold becomes UTF-8 with a byte order mark, so that nothing is lost.
ZELCOMMON_EXPORT QByteArray EncodeText(const QString& text, TTextEncoding encoding);

}  // namespace orv
