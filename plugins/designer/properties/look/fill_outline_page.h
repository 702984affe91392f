// The page "Fill & outline": an object's pen, brush and colour management. The groups for the kinds
// of shape are a separate page inside this one.
#pragma once

#include "plugins/designer/fields/color_settings.h"
#include "plugins/designer/fields/pen_and_fill.h"
#include "plugins/designer/properties/page/property_page.h"

namespace orv {

class TFillOutlinePage : public TPropertyPage {
 public:
  explicit TFillOutlinePage(QWidget& shapeGroups);

  // Called when the user has changed the first colour of the gradient, which is also the fill
  // colour.
  void SetFillColor(TColor color) { FGroups->SetFillColor(color); }
  std::function<void(TColor before, TColor now)> OnPenColor;
  std::function<void(TColor now)> OnFillColor;

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FieldsOf(*FGroups, FBinder); }
  bool IsTouched() const override { return TPropertyPage::IsTouched() || FColors.IsTouched(); }
  void Store(TZWDeShapeBase& object) override;
  TPageHelp Help() const override {
    return {N_("Fill && outline settings"), Tr("@Fill/outline help text")};
  }

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void EnableFields();

  TColorSettings FColors;
  TPenAndFill* FGroups;
  QPushButton* FColorManagement;
  TBinder<TZWDeShapeBase> FBinder;
  TFormField* FTransparent = nullptr;
};

}  // namespace orv
