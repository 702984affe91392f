// Walks the bytes of a printer's program by characters and by lines, in its character set.
#pragma once

#include <QString>

namespace orv {

// The character sets of programs: Windows-1252, UTF-16 in both byte orders, and UTF-8.
enum class TQuillanStreamCharSet { csAnsi, csUnicode, csUnicodeBigEndian, csUtf8 };

inline constexpr char kEscape = '\x1B';

// Reads `bytes`, which must exist as long as the reader. Positions are counted in bytes.
class TProgramReader {
 public:
  TProgramReader(QByteArrayView bytes, TQuillanStreamCharSet charSet);

  QByteArrayView Bytes() const { return FBytes; }
  qsizetype Position() const { return FPosition; }
  void Seek(qsizetype position) { FPosition = std::min(position, FBytes.size()); }
  bool AtEnd() const { return FPosition + FCharSize > FBytes.size(); }

  // The next code unit: one byte, or two in UTF-16; 0 at the end.
  char16_t PeekUnit() const { return AtEnd() ? u'\0' : UnitAt(FPosition); }
  char16_t ReadUnit();
  // The next character, decoded. The position does not change.
  char16_t PeekCharacter() const;
  // Must be called at the beginning of a command. In a program that was saved in UTF-16, the texts
  // of the label are in that encoding, but downloads and the commands before them consist of single
  // bytes.
  void FollowCharSet();
  // Skips the code units that pass the test.
  void SkipWhile(auto test) {
    while (!AtEnd() && test(UnitAt(FPosition))) FPosition += FCharSize;
  }

  // Reads the rest of the line, including all line breaks behind it.
  QByteArrayView ReadLineBytes();
  QString ReadLine() { return Decode(ReadLineBytes()); }
  QString Decode(QByteArrayView bytes) const;

  // Must be called at an ESC. Skips the ESC and the next character, and after "ESC #" the whole
  // following block.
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
