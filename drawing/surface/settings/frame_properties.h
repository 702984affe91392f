// The outline of a surface's page and the shadow that it casts.
#pragma once

#include "drawing/surface/settings/surface_settings.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeFrameProperties : public TSurfaceSettings {
 public:
  // The colour of the page's outline, clNone for none.
  TColor Color() const { return FColor; }
  void SetColor(TColor value) { Set(FColor, value, FVisible); }
  TColor ShadowColor() const { return FShadowColor; }
  void SetShadowColor(TColor value) { Set(FShadowColor, value, FVisible && FShadowOffset > 0); }
  // The width of the shadow in pixels, which is also its distance from the page's corner.
  int ShadowOffset() const { return FShadowOffset; }
  void SetShadowOffset(int value) {
    Set(FShadowOffset, std::max(value, 0), FVisible && FShadowColor != clNone);
  }
  bool Visible() const { return FVisible; }
  void SetVisible(bool value) { Set(FVisible, value); }

  void Assign(const TZWDeFrameProperties& source);
  const TPropertyTable& Published() const override;

 private:
  TColor FColor = clNone;
  TColor FShadowColor = clBlack;
  int FShadowOffset = 3;
  bool FVisible = true;
};

}  // namespace orv
