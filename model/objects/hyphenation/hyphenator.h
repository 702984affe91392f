// Finds the places at which words can be hyphenated, using the dictionaries of libhyphen. It must
// be used in the user interface's thread.
#pragma once

#include <QByteArrayList>
#include <QStringList>
#include <map>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

// A hyphenation dictionary. libhyphen needs seconds to process all 78,000 German patterns. So for
// each word, it only gets the few patterns that are relevant for it.
class ZELOBJECTSDB_EXPORT THyphenDictionary {
 public:
  // `file` holds the bytes of a dictionary's file.
  explicit THyphenDictionary(const QByteArray& file);

  // The offsets at which the word may be divided, in rising order. The word has no markup or
  // punctuation, and its letter case does not matter.
  std::vector<qsizetype> Hyphenate(QStringView word) const;

 private:
  // The letters and dots of each pattern with the index of its line, sorted.
  using TLevel = std::vector<std::pair<QByteArray, qsizetype>>;

  // A small dictionary that divides this word as the whole one does.
  QByteArray ExtractFor(const QByteArray& word) const;

  QByteArrayList FLines;
  std::vector<qsizetype> FSettings;  // indexes of lines
  // With several levels, compounds are divided before their parts.
  std::vector<TLevel> FLevels;
  bool FIsUtf8 = false;
};

// The files "hyph_<locale>.dic" in some folders. Each of them is read on first use.
class ZELOBJECTSDB_EXPORT THyphenator {
 public:
  // If there are several dictionaries for a language, the one in the first of these folders is
  // used.
  explicit THyphenator(const QStringList& folders);

  // Returns the dictionary for a locale such as "de-DE". If it is missing, returns the English one,
  // or null if that is also missing.
  const THyphenDictionary* FindAndLoadHyphenDictionary(const QString& locale);

 private:
  QString FileOf(const QString& locale) const;

  QStringList FFiles;
  std::map<QString, THyphenDictionary> FLoaded;  // by file name
};

// The hyphenator that searches the folder, which may be empty, and then the system's. It lives as
// long as the process.
ZELOBJECTSDB_EXPORT THyphenator& GetHunspell(const QString& folder);

}  // namespace orv
