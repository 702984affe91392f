// The installed TrueType file behind a label's font, as a printer can take it.
#pragma once

#include <QByteArray>
#include <QSet>
#include <QString>
#include <optional>

namespace orv {

class TFontFile {
 public:
  // That of the upright face, since the printer slants by itself. Nothing when the face is no
  // TrueType font or its file cannot be read.
  static std::optional<TFontFile> Find(const QString& face, bool bold, int charset);

  // These characters have to be in the font, whatever its character set is.
  void Keep(const QString& text);
  // A font of its own whole. Of a collection, the one member with the characters of its set and
  // those to keep. Throws Ezel when that cannot be cut out.
  QByteArray Data() const;

 private:
  bool IsTrueTypeCollection() const { return FFile.startsWith("ttcf"); }

  QByteArray FFile;
  unsigned FIndex = 0;
  int FCharset = 0;
  QSet<char32_t> FKept;
};

}  // namespace orv
