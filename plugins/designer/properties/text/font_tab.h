// The tab "Font" of the page "Text": the font, and how the text is set in it.
#pragma once

#include "model/objects/text/text_values.h"
#include "plugins/designer/fields/font_group.h"
#include "plugins/designer/properties/page/property_page.h"

class QPushButton;

namespace orv {

class TzelText;

class TFontTab : public TPropertyPage {
 public:
  TFontTab();

  QString FontName() const { return FFont.Shown().Name; }
  // Only single-line texts can be printed in negative.
  void EnableNegative(bool value) { FNegative->SetEnabled(value); }
  // Moves the base line by `shift` millimetres.
  void MoveBaseLine(double shift) { FBaseLine->Set(FBaseLine->Value<double>() + shift); }

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FieldsOf(FFont, FBinder); }
  bool IsTouched() const override { return TPropertyPage::IsTouched() || FTextFrame.has_value(); }
  void Store(TZWDeShapeBase& object) override;

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void AddLook(QFormLayout& form);
  void AddSpacing(QFormLayout& form);
  void AddMultiLine(QFormLayout& form);
  void EnableFrame();
  void AskForFrame();
  void StoreFont(TzelText& text) const;
  void StoreBaseLine(TzelText& text, double mm) const;

  TFontGroup FFont;
  TBinder<TzelText> FBinder;
  TFormField* FNegative = nullptr;
  TFormField* FAlignment = nullptr;
  TFormField* FBaseLine = nullptr;
  TFormField* FMaxWidth = nullptr;
  QPushButton* FFrame = nullptr;
  // The frame that the user has set, if any.
  std::optional<TzelTextFrame> FTextFrame;
};

}  // namespace orv
