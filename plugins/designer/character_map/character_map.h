// The window in which the user browses the characters of a font and collects some of them, as
// characters or as escapes. There is only one such window. It can be shown as a modal dialog or as
// a window that stays on top.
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
  // Returns the only character map, and makes it at the first call. It lives as long as the window
  // of the owner that it was made or shown for last.
  static TfrmCharMap& CreateCharMap(QWidget* owner);
  // `filter` is one of character_filters.h. When `modal` is false, returns mrOk at once.
  static TModalResult ShowCharMap(QWidget* owner, const QString& fontName, int filter, bool modal);
  // The characters that the user has collected; empty while there is no character map.
  static QString GetSelectedChars();
  static bool CharMapVisible();
  // Shows the map as a window that stays on top, with its previous font and filter, or hides it.
  static void SetCharMapVisible(QWidget* owner, bool value);

  // Selects the font, ignoring the letter case of its name. A font that is not in the list is used
  // too.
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
  bool FWereCharsTaken = false;  // by the edit that opened the map
};

}  // namespace orv
