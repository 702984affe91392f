// The keywords that are shipped with the program, in a list for each language. The build creates
// their database from data/catalogues/keywords, and this class reads a copy of it in `folder`.
// Errors are reported as EDataSetError.
#pragma once

#include <QHash>
#include <QSet>
#include <QString>
#include <optional>
#include <vector>

#include "model/document/text/keyword_languages.h"

namespace orv::keywords {

struct TStandardKeyword {
  qint64 ID = 0;  // ALLERGENS_ID, with which the settings refer to the keyword
  QString LanguageCode;
  QString LanguageName;  // a translation key
  QString Keyword;
};

// Reads the keywords, in the order of language and keyword.
std::vector<TStandardKeyword> ReadStandardKeywords(const QString& folder);

// The language of a code such as "DE", in capitals.
std::optional<TzelKeyWordLanguage> LanguageOfCode(const QString& code);

// The standard keywords that are switched on, in lower case.
class TzelTokenCatalogList {
 public:
  // The keys of `switches` are the keywords to leave out.
  void PrepareKeyLists(const QString& folder, const QHash<qint64, bool>& switches);

  // Returns whether the language's list contains the word, which must be in lower case. Polish,
  // Czech and Hungarian have no list.
  bool Contains(TzelKeyWordLanguage language, const QString& word) const;

 private:
  std::array<QSet<QString>, static_cast<size_t>(TzelKeyWordLanguage::zelkwlSwedish) + 1> FLists;
};

}  // namespace orv::keywords
