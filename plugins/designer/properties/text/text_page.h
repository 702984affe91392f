// The page "Text": the content of a text object, above the tabs for its font, keywords and
// language. The first two tabs are separate pages.
#pragma once

#include "plugins/designer/properties/page/property_page.h"

class QTabWidget;
class QToolButton;

namespace orv {

class TFontTab;
class TMaskField;
class TTextInput;
class TzelText;

class TTextPage : public TPropertyPage {
 public:
  // Adds the field "Mask" to `generalForm`.
  TTextPage(TFontTab& fontTab, TPropertyPage& keywordTab, QFormLayout& generalForm);

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  bool IsTouched() const override;
  void Store(TZWDeShapeBase& object) override;
  void LinkRemoved() override;
  TPageHelp Help() const override;

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override;

 private:
  void AddContent(QBoxLayout& column);
  void AddLanguageTab();
  void AddMaskField();
  TTextInput& Input() const;
  void ContentChanged();
  void ShowLink();

  TFontTab& FFontTab;
  TPropertyPage& FKeywordTab;
  QFormLayout& FGeneralForm;
  TBinder<TzelText> FBinder;
  TFormField* FContent = nullptr;
  TMaskField* FMask = nullptr;
  QToolButton* FRemoveLink = nullptr;
  QTabWidget* FTabs;
};

}  // namespace orv
