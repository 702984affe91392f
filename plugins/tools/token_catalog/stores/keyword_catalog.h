// All that decides whether a word is a keyword: the standard lists, the user's words and the
// settings, whose three files lie in one folder. For the user-interface thread.
#pragma once

#include "plugins/tools/token_catalog/stores/keyword_settings.h"
#include "plugins/tools/token_catalog/stores/standard_keywords.h"
#include "plugins/tools/token_catalog/stores/user_keywords.h"

namespace orv::keywords {

class TKeywordCatalog {
 public:
  // `folder` ends in "/". Only the settings are read here.
  explicit TKeywordCatalog(const QString& folder);

  const QString& Folder() const { return FFolder; }
  TzelKeyWordUtils& Settings() { return FSettings; }
  TUserKeywords& UserKeywords() { return FUserKeywords; }

  // `word` is in lower case. The first call prepares the lists, and throws what that throws.
  bool IsKeyWord(const QString& word, TzelKeyWordLanguages languages);
  // Reads both databases anew. When one cannot be read it throws EDataSetError, and the words of
  // the other are still found.
  void RefreshTokenCatalogList();
  // Reads the settings file into Global.
  void ReloadKeyWordSettings();

  TGlobalSettings Global;

 private:
  const QString FFolder;
  TzelKeyWordUtils FSettings;
  TUserKeywords FUserKeywords;
  TzelTokenCatalogList FLists;
  bool FIsPrepared = false;
};

}  // namespace orv::keywords
