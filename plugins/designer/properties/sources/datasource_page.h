// The page "Datasource". For a text, barcode or picture it has the tree from which the object's
// source is chosen, and beside it the settings of that source. For a data widget it has only the
// widget's settings.
#pragma once

#include <array>

#include "plugins/designer/properties/page/property_page.h"

class QGroupBox;
class QStackedLayout;

namespace orv {

class TSourceNode;
class TSourceTree;

class TDatasourcePage : public TPropertyPage {
 public:
  TDatasourcePage();

  std::function<void()> OnDoubleClick;

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override;
  bool IsTouched() const override;
  // Throws EzelRegisterClientSelf when the chosen source is the object itself or depends on it.
  bool Check(TZWDeShapeBase& object) override;
  void Store(TZWDeShapeBase& object) override;
  void LinkRemoved() override;
  TPageHelp Help() const override;

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override;
  void showEvent(QShowEvent* event) override;

 private:
  // The group with the widget's settings; null when it has none here.
  TPropertyPage* GroupFor(const TZWDeShapeBase* widget) const;
  // The source that the user has chosen in the tree, or null.
  const TSourceNode* ChosenSource() const;
  // Whether OK writes the group: only to the widget that it was read from, if that is the source.
  bool StoresGroup() const;
  void ShowSettings(TZWDeShapeBase* widget);
  void CloseGroup();

  TSourceTree* FTree;
  QGroupBox* FSettings;
  QStackedLayout* FStack;
  std::array<TPropertyPage*, 4> FGroups;
  TPropertyPage* FGroup = nullptr;
  TZWDeShapeBase* FWidget = nullptr;  // the widget whose settings FGroup shows
  bool FTreeIsFilled = false;
  bool FTreeWasUsed = false;
};

}  // namespace orv
