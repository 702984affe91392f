// Decides whether a word is a keyword. This depends on the standard lists, the user's words and the
// settings, whose three files are in one folder. Must be used on the user interface's thread.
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

  // `word` must be in lower case. The first call loads the lists, and can throw the same exceptions
  // as loading them.
  bool IsKeyWord(const QString& word, TzelKeyWordLanguages languages);
  // Reads both databases again. If one of them cannot be read, throws EDataSetError; the words of
  // the other one are still available.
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
