#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

#include "container/datasets/error.h"

namespace orv::keywords {

TKeywordCatalog::TKeywordCatalog(const QString& folder)
    : FFolder(folder),
      FSettings(folder + "TokenCatalog.xml"),
      FUserKeywords(folder + "orv_Usertokencatalog.adb") {
  ReloadKeyWordSettings();
}

bool TKeywordCatalog::IsKeyWord(const QString& word, TzelKeyWordLanguages languages) {
  if (word.isEmpty()) return false;
  if (!FIsPrepared) RefreshTokenCatalogList();
  for (const TzelKeyWordLanguage language : languages) {
    const bool isUser = language == TzelKeyWordLanguage::zelkwlUser;
    if (isUser ? FUserKeywords.IsEnabled(word) : FLists.Contains(language, word)) return true;
  }
  return false;
}

void TKeywordCatalog::RefreshTokenCatalogList() {
  // The flag is set even if loading fails. Otherwise, each word of a text would wait for a locked
  // database again.
  FIsPrepared = true;
  try {
    FLists.PrepareKeyLists(FFolder, FSettings.LoadStandardKeyWord());
  } catch (const EDataSetError&) {
    FUserKeywords.Load();
    throw;
  }
  FUserKeywords.Load();
}

void TKeywordCatalog::ReloadKeyWordSettings() {
  FSettings.ClearCache();
  FSettings.LoadKeyWordSettings(Global);
}

}  // namespace orv::keywords
