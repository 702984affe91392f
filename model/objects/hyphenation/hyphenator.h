// Where words may be divided at the end of a line, by the dictionaries of libhyphen. For the user
// interface's thread only.
#pragma once

#include <QByteArrayList>
#include <QStringList>
#include <map>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

// The library needs seconds to build its automaton of the 78,000 German patterns. So it is given,
// for each word, only the few patterns that bear on it.
class ZELOBJECTSDB_EXPORT THyphenDictionary {
 public:
  // Takes the bytes of a dictionary's file.
  explicit THyphenDictionary(const QByteArray& file);

  // The lengths of the beginnings that may stay on a line, in rising order. The word is bare:
  // without markup and punctuation, in any letter case.
  std::vector<qsizetype> Hyphenate(QStringView word) const;

 private:
  // The letters and dots of each pattern with the index of its line, sorted.
  using TLevel = std::vector<std::pair<QByteArray, qsizetype>>;

  // A dictionary that divides this word as the whole one does.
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

  // For a locale such as "de-DE". English without one of its own, null without that too.
  const THyphenDictionary* FindAndLoadHyphenDictionary(const QString& locale);

 private:
  QString FileOf(const QString& locale) const;

  QStringList FFiles;
  std::map<QString, THyphenDictionary> FLoaded;  // by file name
};

// Searches the folder, which may be empty, and then the system's. It lives as long as the process.
ZELOBJECTSDB_EXPORT THyphenator& GetHunspell(const QString& folder);

}  // namespace orv
