// The page on which the user adds and sorts a barcode's items and enters their values. It edits the
// items in place.
#pragma once

#include "plugins/tools/symbology_wizard/identifier_list.h"
#include "plugins/tools/symbology_wizard/sources/data_tree.h"
#include "plugins/tools/symbology_wizard/value_validator.h"

class QCheckBox;
class QLabel;
class QRadioButton;
class QSpinBox;

namespace orv::bcwizard {

class TItemPage : public QWidget {
 public:
  // `label` may be null.
  TItemPage(TzelBCConstruction& items, TIdentifiers identifiers, TzelObjectsDB* label);

  // Updates the shown items. Must be called after they have been changed elsewhere.
  void ShowItems() { ShowItems(0); }
  // The barcode's text.
  QString Result() const;

 private:
  QLayout* MakeIdentifiersSide();
  QLayout* MakeItemsList();
  QWidget* MakeValueGroup();

  TzelBCConstructionItem* Selected() const;
  // Returns the kind of check digit that the catalogue specifies for the item's identifier, or an
  // empty string.
  QString CheckDigitOf(const TzelBCConstructionItem& item) const;
  void ShowItems(int selected);
  void ShowSelected();
  void EnableControls();
  void ValueChanged();
  void ShowResult();

  void AddItem();
  void MoveItem(int distance);
  void DeleteItem();
  void TakeValue();

  TzelBCConstruction& FItems;
  const TIdentifiers FIdentifiers;
  TzelObjectsDB* const FLabel;
  TIdentifierList* FIdentifierList;
  QSpinBox* FExtension;
  QListWidget* FResultList;
  QAction* FMoveUp = nullptr;
  QAction* FMoveDown = nullptr;
  QAction* FDelete = nullptr;
  QWidget* FValueGroup = nullptr;
  QRadioButton* FFixed;
  QRadioButton* FLinked;
  QLineEdit* FValue;
  TValueValidator* FValidator;
  QCheckBox* FCheckDigit;
  TDataTree* FTree;
  QLabel* FExample;
  QLabel* FPrinted;
};

}  // namespace orv::bcwizard
