// A range of characters in as many columns as fit.
#pragma once

#include <QTableView>

#include "plugins/designer/character_map/character_filters.h"

namespace orv {

class TCharGrid : public QTableView {
  Q_OBJECT

 public:
  TCharGrid();

  const TCharFilter& Filter() const;
  // Shows another range, with its first character selected.
  void SetFilter(const TCharFilter& filter);
  void SetCharFont(const QFont& font);
  char16_t Character() const { return FCharacter; }
  // Selects the character, unless it is outside the range.
  void SetCharacter(char16_t c);

 signals:
  void CharacterChanged();

 protected:
  void currentChanged(const QModelIndex& current, const QModelIndex& previous) override;
  void resizeEvent(QResizeEvent* event) override;

 private:
  class TModel;
  void RecalcCells();

  TModel* FModel;
  char16_t FCharacter = 0;
};

}  // namespace orv
