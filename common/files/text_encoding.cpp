#include "common/files/text_encoding.h"

#include <QStringConverter>

#include "base/text.h"

namespace orv {
namespace {

using enum TTextEncoding::TKind;

constexpr TTextEncoding::TKind kMarked[] = {Utf8, Utf16LittleEndian, Utf16BigEndian};

QByteArray ByteOrderMark(TTextEncoding::TKind kind) {
  switch (kind) {
    case Utf8:
      return "\xEF\xBB\xBF";
    case Utf16LittleEndian:
      return "\xFF\xFE";
    case Utf16BigEndian:
      return "\xFE\xFF";
    case Ansi:
      break;
  }
  return {};
}

QStringConverter::Encoding QtEncoding(TTextEncoding::TKind kind) {
  return kind == Utf8                ? QStringConverter::Utf8
         : kind == Utf16LittleEndian ? QStringConverter::Utf16LE
                                     : QStringConverter::Utf16BE;
}

}  // namespace

TTextEncoding DetectEncoding(const QByteArray& bytes) {
  for (const auto kind : kMarked) {
    if (bytes.startsWith(ByteOrderMark(kind))) return {kind, true};
  }
  const bool isAscii =
      std::all_of(bytes.begin(), bytes.end(), [](char byte) { return (byte & 0x80) == 0; });
  if (isAscii) return {};
  QStringDecoder decoder(QStringConverter::Utf8, QStringConverter::Flag::Stateless);
  const QString text = decoder(bytes);
  return {!text.isNull() && !decoder.hasError() ? Utf8 : Ansi, false};
}

QString DecodeText(const QByteArray& bytes, TTextEncoding encoding) {
  if (encoding.Kind == Ansi)
    return QString::fromStdU16String(base::DecodeBytes({bytes.data(), size_t(bytes.size())}));
  const QByteArray mark = ByteOrderMark(encoding.Kind);
  const bool isMarked = bytes.startsWith(mark);
  QStringDecoder decoder(QtEncoding(encoding.Kind), QStringConverter::Flag::Stateless);
  return decoder(isMarked ? bytes.mid(mark.size()) : bytes);
}

QByteArray EncodeText(const QString& text, TTextEncoding encoding) {
  if (encoding.Kind == Ansi) {
    const std::u16string_view characters(reinterpret_cast<const char16_t*>(text.utf16()),
                                         text.size());
    const std::string bytes = base::EncodeBytes(characters, base::kAnsiCodePage, '\0');
    if (bytes.size() == characters.size()) return QByteArray::fromStdString(bytes);
    encoding = {Utf8, true};
  }
  QStringEncoder encoder(QtEncoding(encoding.Kind), QStringConverter::Flag::Stateless);
  const QByteArray bytes = encoder(text);
  return encoding.HasByteOrderMark ? ByteOrderMark(encoding.Kind) + bytes : bytes;
}

}  // namespace orv
