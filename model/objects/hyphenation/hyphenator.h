// Where words may be divided at the end of a line, by the dictionaries of libhyphen. For the user
// interface's thread only.
#pragma once

#include <QStringList>
#include <map>
#include <memory>
#include <vector>

#include "zelobjectsdb_export.h"

struct _HyphenDict;

namespace orv {

class ZELOBJECTSDB_EXPORT THyphenDictionary {
 public:
  // Null for a file that cannot be read.
  static std::unique_ptr<THyphenDictionary> Load(const QString& fileName);

  // The lengths of the beginnings that may stay on a line, in rising order. The word is bare:
  // without markup and punctuation, in any letter case.
  std::vector<qsizetype> Hyphenate(QStringView word) const;

 private:
  using TPatterns = std::unique_ptr<_HyphenDict, void (*)(_HyphenDict*)>;
  explicit THyphenDictionary(TPatterns patterns) : FPatterns(std::move(patterns)) {}

  TPatterns FPatterns;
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
  std::map<QString, std::unique_ptr<THyphenDictionary>> FLoaded;  // by file name
};

// Searches the folder, which may be empty, and then the system's. It lives as long as the process.
ZELOBJECTSDB_EXPORT THyphenator& GetHunspell(const QString& folder);

}  // namespace orv
