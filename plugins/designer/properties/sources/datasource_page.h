// The page "Datasource". For a text, barcode or picture, it shows the tree in which the user
// chooses the object's source, and the settings of that source. For a data widget, it shows only
// the widget's settings.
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
  // Returns the group with the widget's settings, or null if this page has none for the widget.
  TPropertyPage* GroupFor(const TZWDeShapeBase* widget) const;
  // The source that the user has chosen in the tree, or null.
  const TSourceNode* ChosenSource() const;
  // Returns whether OK stores the group's settings. They are stored only if the widget from which
  // they were read is the object's source.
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
