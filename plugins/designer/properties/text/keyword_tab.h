// The tab of the page "Text" that sets how keywords, such as allergens, are highlighted.
#pragma once

#include "model/document/text/text_case.h"
#include "plugins/designer/properties/page/property_page.h"

namespace orv {

class TzelText;

class TKeywordTab : public TPropertyPage {
 public:
  TKeywordTab();

  // Keywords that have the colour of the text keep having it.
  void PenColorChanged(TColor before, TColor now);

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FieldsOf(FText, FFormatting); }
  void Store(TZWDeShapeBase& object) override;

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void AddOwnSettings(QFormLayout& form);
  void EnableFields();

  TBinder<TzelText> FText;
  TBinder<TzelTextFormatting> FFormatting;
  TFormField* FUseKeyWord = nullptr;
  TFormField* FUseOwnSettings = nullptr;
  TFormField* FColor = nullptr;
  TFormField* FLanguages = nullptr;
};

}  // namespace orv
