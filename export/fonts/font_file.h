// The installed TrueType file for a label's font, in a form that a printer accepts.
#pragma once

#include <QByteArray>
#include <QSet>
#include <QString>
#include <optional>

namespace orv {

class TFontFile {
 public:
  // Finds the file of the upright face, because the printer slants texts itself. Returns
  // std::nullopt if the face is not a TrueType font, or if its file cannot be read.
  static std::optional<TFontFile> Find(const QString& face, bool bold, int charset);

  // Ensures that Data() contains the characters of `text`, independent of the font's character set.
  void Keep(const QString& text);
  // Returns the font data for the printer. A file with a single font is sent completely. From a
  // collection, only this font is extracted, with the characters of its character set and those
  // that were passed to Keep(). Throws Ezel if that fails.
  QByteArray Data() const;

 private:
  bool IsTrueTypeCollection() const { return FFile.startsWith("ttcf"); }

  QByteArray FFile;
  unsigned FIndex = 0;
  int FCharset = 0;
  QSet<char32_t> FKept;
};

}  // namespace orv
