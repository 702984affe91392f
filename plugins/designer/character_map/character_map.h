// The window in which the user browses the characters of a font and collects some, as they are or
// as escapes. There is one, which serves both modally and as a window that stays on top.
#pragma once

#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/character_map/character_filters.h"

class QCheckBox;
class QComboBox;
class QLabel;
class QLineEdit;

namespace orv {

class TCharGrid;
class TzelFontComboBox;

class TfrmCharMap : public TfrmBaseDialog {
  Q_OBJECT

 public:
  // It lives as long as the window of the owner that it was made or shown for last.
  static TfrmCharMap& CreateCharMap(QWidget* owner);
  // The filters stand in character_filters.h. Without `modal` the answer is mrOk at once.
  static TModalResult ShowCharMap(QWidget* owner, const QString& fontName, int filter, bool modal);
  // Empty while there is no window.
  static QString GetSelectedChars();
  // The window that stays on top, with the font and filter that it had.
  static bool CharMapVisible();
  static void SetCharMapVisible(QWidget* owner, bool value);

  // In any letter case. A font that the list lacks is offered too.
  void SetFontName(const QString& name);
  void SetFilter(int filter);
  TCharGrid& Grid() const { return *FGrid; }

 protected:
  void showEvent(QShowEvent* event) override;
  void hideEvent(QHideEvent* event) override;

 private:
  explicit TfrmCharMap(QWidget* parent);

  void Adopt(QWidget* owner, bool modal);
  QLayout* NewTopPanel();
  QLayout* NewBottomPanel();
  void FillFilters();
  void DisplayInfo();
  void InsertChar();

  TCharGrid* FGrid;
  TzelFontComboBox* FFontName;
  QComboBox* FFilter;
  QLineEdit* FChars;
  QLabel* FCharInfo;
  QCheckBox* FUseUnicode;
  QList<QAction*> FFilterActions;
  bool FWereCharsTaken = false;  // by the edit that the window was opened for
};

}  // namespace orv
