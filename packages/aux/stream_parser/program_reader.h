// Walks the bytes of a printer's program by characters and by lines, in its character set.
#pragma once

#include <QString>

namespace orv {

// Windows-1252, UTF-16 in both byte orders, and UTF-8.
enum class TQuillanStreamCharSet { csAnsi, csUnicode, csUnicodeBigEndian, csUtf8 };

inline constexpr char kEscape = '\x1B';

// The bytes must outlive it. Positions count bytes.
class TProgramReader {
 public:
  TProgramReader(QByteArrayView bytes, TQuillanStreamCharSet charSet);

  QByteArrayView Bytes() const { return FBytes; }
  qsizetype Position() const { return FPosition; }
  void Seek(qsizetype position) { FPosition = std::min(position, FBytes.size()); }
  bool AtEnd() const { return FPosition + FCharSize > FBytes.size(); }

  // One byte, or two of UTF-16; 0 at the end.
  char16_t PeekUnit() const { return AtEnd() ? u'\0' : UnitAt(FPosition); }
  char16_t ReadUnit();
  // Decoded, and left where it is.
  char16_t PeekCharacter() const;
  // To be called at the start of a command. A program that was saved in UTF-16 has the text of its
  // labels in that, but its downloads and what stands before them in single bytes.
  void FollowCharSet();
  // Stops in front of the first unit that fails the test.
  void SkipWhile(auto test) {
    while (!AtEnd() && test(UnitAt(FPosition))) FPosition += FCharSize;
  }

  // The rest of the line, with all the line breaks behind it.
  QByteArrayView ReadLineBytes();
  QString ReadLine() { return Decode(ReadLineBytes()); }
  QString Decode(QByteArrayView bytes) const;

  // At an ESC: skips it with the next character, and after "ESC #" the whole block that follows.
  void SkipEscapeBlock();

 private:
  char16_t UnitAt(qsizetype position) const;
  void SetCharSet(TQuillanStreamCharSet charSet);

  QByteArrayView FBytes;
  TQuillanStreamCharSet FCharSet;
  TQuillanStreamCharSet FSingleByteCharSet;
  int FCharSize;
  qsizetype FPosition = 0;
};

inline bool IsLineBreak(char16_t unit) {
  return unit == u'\r' || unit == u'\n';
}

}  // namespace orv
