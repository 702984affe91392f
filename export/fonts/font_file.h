// The installed TrueType file behind a label's font, as a printer can take it.
#pragma once

#include <QByteArray>
#include <QSet>
#include <QString>
#include <optional>

namespace orv {

class TFontFile {
 public:
  // The file of the upright face, since the printer slants by itself. Nothing when the face is no
  // TrueType font or its file cannot be read.
  static std::optional<TFontFile> Find(const QString& face, bool bold, int charset);

  // Makes sure that Data() contains the characters of `text`, whatever the font's character set is.
  void Keep(const QString& text);
  // The bytes to send. A file with a single font goes whole. From a collection only this font is
  // taken, with the characters of its character set and those of Keep(). Throws Ezel when it cannot
  // be cut out.
  QByteArray Data() const;

 private:
  bool IsTrueTypeCollection() const { return FFile.startsWith("ttcf"); }

  QByteArray FFile;
  unsigned FIndex = 0;
  int FCharset = 0;
  QSet<char32_t> FKept;
};

}  // namespace orv
