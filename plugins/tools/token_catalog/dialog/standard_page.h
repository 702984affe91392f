// The page "Standard keywords": the catalogue's words, each with a switch.
#pragma once

#include <QWidget>

#include "plugins/tools/token_catalog/stores/standard_keywords.h"

namespace orv {

class TGridView;

namespace keywords {

class TStandardModel;

class TStandardPage : public QWidget {
 public:
  enum TColumn { kCode, kLanguage, kKeyword, kEnabled, kColumnCount };

  TStandardPage();

  // `switches` has the IDs as keys. A keyword without a switch is on.
  void Load(std::vector<TStandardKeyword> keywords, QHash<qint64, bool> switches);
  // The keywords of other languages are greyed.
  void SetLanguages(TzelKeyWordLanguages languages);
  // The IDs of the keywords that are switched off.
  std::vector<qint64> SwitchedOff() const;

 private:
  TStandardModel* FModel;
  TGridView* FView;
};

}  // namespace keywords
}  // namespace orv
