// Where words may be divided at the end of a line, by the dictionaries of libhyphen. For the user
// interface's thread only.
#pragma once

#include <QByteArrayList>
#include <QStringList>
#include <map>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

// A hyphenation dictionary. The library needs seconds to build its automaton of the 78,000 German
// patterns. So it is given, for each word, only the few patterns that bear on it.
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
  std::vector<TLevel> FLevels;       // compounds may be split first, and then their parts
  bool FIsUtf8 = false;
};

// The files "hyph_<locale>.dic" of some folders. Each is read when it is first asked for.
class ZELOBJECTSDB_EXPORT THyphenator {
 public:
  // Of two dictionaries for a language, that of the earlier folder is taken.
  explicit THyphenator(const QStringList& folders);

  // The dictionary for a locale such as "de-DE". English stands in for a missing one; null when
  // that is missing too.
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
