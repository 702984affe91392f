// The keywords that come with the program, a list for each language. The build makes their database
// of data/catalogues/keywords, and a copy of it in `folder` is read. Failures are EDataSetError.
#pragma once

#include <QHash>
#include <QSet>
#include <QString>
#include <optional>
#include <vector>

#include "model/document/text/keyword_languages.h"

namespace orv::keywords {

struct TStandardKeyword {
  qint64 ID = 0;  // ALLERGENS_ID, by which the settings name it
  QString LanguageCode;
  QString LanguageName;  // a key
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

  // Polish, Czech and Hungarian have no list.
  bool Contains(TzelKeyWordLanguage language, const QString& word) const;

 private:
  std::array<QSet<QString>, static_cast<size_t>(TzelKeyWordLanguage::zelkwlSwedish) + 1> FLists;
};

}  // namespace orv::keywords
