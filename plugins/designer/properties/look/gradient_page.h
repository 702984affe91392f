// The page "Gradient" of rectangles, polygons, ellipses and circles.
#pragma once

#include "plugins/designer/properties/page/property_page.h"

namespace orv {

// Returns whether the object can be filled with a gradient or a picture.
bool HasFilling(const TZWDeShapeBase& object);

class TGradientPage : public TPropertyPage {
 public:
  TGradientPage();

  // Called when the user has changed the fill colour, which is also the first colour of the
  // gradient.
  void FollowFillColor(TColor color) { FColorBegin->Follow(color); }
  std::function<void(TColor)> OnColorBegin;

  bool AppliesTo(const TZWDeShapeBase& object) const override { return HasFilling(object); }
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  void Store(TZWDeShapeBase& object) override { FBinder.Store(*object.Gradient()); }
  TPageHelp Help() const override { return {N_("Gradient settings"), Tr("@Gradient help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override { FBinder.Load(*object.Gradient()); }

 private:
  TBinder<TZWDeShapeGradient> FBinder;
  TFormField* FColorBegin = nullptr;
};

}  // namespace orv
