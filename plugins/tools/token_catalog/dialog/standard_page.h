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

  // `switches` are by ID. A keyword without one is on.
  void Load(std::vector<TStandardKeyword> keywords, QHash<qint64, bool> switches);
  // The keywords of other languages are greyed.
  void SetLanguages(TzelKeyWordLanguages languages);
  // Their IDs.
  std::vector<qint64> SwitchedOff() const;

 private:
  TStandardModel* FModel;
  TGridView* FView;
};

}  // namespace keywords
}  // namespace orv
