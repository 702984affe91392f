// How the colours of a picture are split between a printer's standard head and its colour head.
#pragma once

#include <algorithm>
#include <pugixml.hpp>

#include "drawing/colors/color.h"
#include "drawing/properties/published_property.h"

namespace orv {

class ORVDRAWENGR_EXPORT TzelColorManagementProperties : public TPublisher {
 public:
  TColor SplitColor() const { return FSplitColor; }
  void SetSplitColor(TColor value) { FSplitColor = value; }

  // How far a colour may lie from the split colour, upwards (0 to 100) and downwards (-100 to 0).
  int PositiveHueTolerance() const { return FPositiveHue; }
  void SetPositiveHueTolerance(int value) { FPositiveHue = std::clamp(value, 0, 100); }
  int NegativeHueTolerance() const { return FNegativeHue; }
  void SetNegativeHueTolerance(int value) { FNegativeHue = std::clamp(value, -100, 0); }
  int PositiveSaturationTolerance() const { return FPositiveSaturation; }
  void SetPositiveSaturationTolerance(int value) {
    FPositiveSaturation = std::clamp(value, 0, 100);
  }
  int NegativeSaturationTolerance() const { return FNegativeSaturation; }
  void SetNegativeSaturationTolerance(int value) {
    FNegativeSaturation = std::clamp(value, -100, 0);
  }

  bool AutoLevels() const { return FAutoLevels; }
  void SetAutoLevels(bool value) { FAutoLevels = value; }
  bool ApplyGammaCorrection() const { return FApplyGammaCorrection; }
  void SetApplyGammaCorrection(bool value) { FApplyGammaCorrection = value; }
  float GammaCorrection() const { return FGammaCorrection; }
  void SetGammaCorrection(float value) { FGammaCorrection = value; }
  bool FullPictureOnColorHead() const { return FFullPictureOnColorHead; }
  void SetFullPictureOnColorHead(bool value) { FFullPictureOnColorHead = value; }

  // Stored values are taken as they are, also those beyond the limits of the setters.
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

  const TPropertyTable& Published() const override;

 private:
  TColor FSplitColor = clRed;
  int FPositiveHue = 10;
  int FNegativeHue = -10;
  int FPositiveSaturation = 10;
  int FNegativeSaturation = -10;
  float FGammaCorrection = 0.5f;
  bool FAutoLevels = false;
  bool FApplyGammaCorrection = true;
  bool FFullPictureOnColorHead = false;
};

}  // namespace orv
