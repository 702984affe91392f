#include "packages/aux/stream_parser/program_reader.h"

#include <QtEndian>

#include "common/files/text_encoding.h"

namespace orv {

using enum TQuillanStreamCharSet;

TProgramReader::TProgramReader(QByteArrayView bytes, TQuillanStreamCharSet charSet)
    : FBytes(bytes), FSingleByteCharSet(charSet == csAnsi ? csAnsi : csUtf8) {
  SetCharSet(charSet);
}

void TProgramReader::SetCharSet(TQuillanStreamCharSet charSet) {
  FCharSet = charSet;
  FCharSize = charSet == csUnicode || charSet == csUnicodeBigEndian ? 2 : 1;
}

// Switches between UTF-16 and single bytes, because a program can change its encoding without a
// byte order mark. "e " and "d " begin commands. In UTF-16, they would be characters that cannot
// begin one.
void TProgramReader::FollowCharSet() {
  if (FCharSet == csUnicodeBigEndian) return;
  const QByteArrayView rest = FBytes.sliced(FPosition);
  if (rest.size() < 2) return;
  if (FCharSet == csUnicode) {
    if (rest.startsWith("e ") || rest.startsWith("d ")) SetCharSet(FSingleByteCharSet);
  } else if (rest[0] != '\0' && rest[1] == '\0') {
    SetCharSet(csUnicode);
  }
}

char16_t TProgramReader::UnitAt(qsizetype position) const {
  const char* const at = FBytes.data() + position;
  if (FCharSize == 1) return static_cast<uchar>(*at);
  return FCharSet == csUnicode ? qFromLittleEndian<quint16>(at) : qFromBigEndian<quint16>(at);
}

char16_t TProgramReader::ReadUnit() {
  const char16_t unit = PeekUnit();
  Seek(FPosition + FCharSize);
  return unit;
}

char16_t TProgramReader::PeekCharacter() const {
  constexpr qsizetype kLongestSequence = 4;
  const char16_t unit = PeekUnit();
  if (unit < 0x80 || FCharSize == 2) return unit;
  const QByteArrayView rest = FBytes.sliced(FPosition);
  return Decode(rest.first(std::min(rest.size(), kLongestSequence))).front().unicode();
}

QByteArrayView TProgramReader::ReadLineBytes() {
  const qsizetype start = FPosition;
  if (FCharSize == 1)
    FPosition = std::find_if(FBytes.begin() + start, FBytes.end(), IsLineBreak) - FBytes.begin();
  else
    SkipWhile(std::not_fn(IsLineBreak));
  SkipWhile(IsLineBreak);
  return FBytes.sliced(start, FPosition - start);
}

QString TProgramReader::Decode(QByteArrayView bytes) const {
  if (FCharSet == csAnsi)
    return DecodeText(QByteArray::fromRawData(bytes.data(), bytes.size()), {});
  if (FCharSet == csUtf8) {
    // Qt's conversion would drop a byte order mark.
    constexpr QByteArrayView kMark = "\xEF\xBB\xBF";
    if (!bytes.startsWith(kMark)) return QString::fromUtf8(bytes);
    return QChar(QChar::ByteOrderMark) + QString::fromUtf8(bytes.sliced(kMark.size()));
  }
  QString text(bytes.size() / 2, Qt::Uninitialized);
  if (FCharSet == csUnicode)
    qFromLittleEndian<quint16>(bytes.data(), text.size(), text.data());
  else
    qFromBigEndian<quint16>(bytes.data(), text.size(), text.data());
  return text;
}

void TProgramReader::SkipEscapeBlock() {
  const auto readByte = [this] { return ReadUnit() & 0xFF; };
  ReadUnit();
  if (readByte() != '#') return;
  SkipWhile([](char16_t unit) { return unit != u'#'; });
  ReadUnit();
  ReadUnit();
  const int low = readByte();
  const int high = readByte();
  Seek(FPosition + high * 256 + low);
}

}  // namespace orv
