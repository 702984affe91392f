#include "plugins/tools/token_catalog/stores/standard_keywords.h"

#include "base/scope_guard.h"
#include "container/datasets/sql_access.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/catalogue/installation.h"

namespace orv::keywords {
namespace {

constexpr char kConnection[] = "ACRStandardTokenCatalog";
constexpr char kLookupQuery[] =
    "SELECT ALLERGENS.ALLERGENS_ID, LANGUAGES.LNG_SHORT, ALLERGENS.KEYWORD\r\n"
    "FROM ALLERGENS INNER JOIN LANGUAGES ON ALLERGENS.LANGUAGE_ID = LANGUAGES.LNG_ID\r\n"
    "ORDER BY LANGUAGES.LNG_SHORT, ALLERGENS.KEYWORD\r\n";
constexpr char kDialogQuery[] =
    "SELECT ALLERGENS.ID,ALLERGENS.ALLERGENS_ID,ALLERGENS.LANGUAGE_ID,LANGUAGES.LNG_SHORT,"
    "LANGUAGES.LNG_LONG,ALLERGENS.KEYWORD\r\n"
    "FROM ALLERGENS INNER JOIN LANGUAGES ON ALLERGENS.LANGUAGE_ID = LANGUAGES.ID\r\n"
    "ORDER BY LANGUAGES.LNG_SHORT, ALLERGENS.KEYWORD\r\n";

std::vector<TStandardKeyword> Read(const QString& folder, const char* statement) {
  const base::ScopeGuard close([] { CloseCatalogue(kConnection); });
  OpenCatalogue(kConnection, InstallCatalogue("orv_tokencatalog.adb", folder));
  QSqlQuery query = PrepareStatement(OpenConnection(kConnection), statement);
  Execute(query);
  std::vector<TStandardKeyword> keywords;
  while (query.next()) {
    const QSqlRecord row = query.record();
    keywords.push_back({row.value("ALLERGENS_ID").toLongLong(), row.value("LNG_SHORT").toString(),
                        row.value("LNG_LONG").toString(), row.value("KEYWORD").toString()});
  }
  return keywords;
}

}  // namespace

std::vector<TStandardKeyword> ReadStandardKeywords(const QString& folder) {
  return Read(folder, kDialogQuery);
}

std::optional<TzelKeyWordLanguage> LanguageOfCode(const QString& code) {
  const auto& codes = TzelKeyWordShortLanguages;
  const auto found = std::find(codes.begin(), codes.end(), code);
  if (found == codes.end()) return std::nullopt;
  return static_cast<TzelKeyWordLanguage>(found - codes.begin());
}

void TzelTokenCatalogList::PrepareKeyLists(const QString& folder,
                                           const QHash<qint64, bool>& switches) {
  const std::vector<TStandardKeyword> keywords = Read(folder, kLookupQuery);
  FLists = {};
  for (const TStandardKeyword& keyword : keywords) {
    const auto language = LanguageOfCode(keyword.LanguageCode);
    if (!language || switches.contains(keyword.ID)) continue;
    if (const auto index = static_cast<size_t>(*language); index < FLists.size())
      FLists[index].insert(keyword.Keyword.toLower());
  }
}

bool TzelTokenCatalogList::Contains(TzelKeyWordLanguage language, const QString& word) const {
  const auto index = static_cast<size_t>(language);
  return index < FLists.size() && FLists[index].contains(word);
}

}  // namespace orv::keywords
