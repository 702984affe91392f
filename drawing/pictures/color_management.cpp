#include "drawing/pictures/color_management.h"

#include "drawing/xml/xml_values.h"

namespace orv {

void TzelColorManagementProperties::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "SplitColor", FSplitColor);
  xml::Write(node, "SatTolPositive", FPositiveSaturation);
  xml::Write(node, "HueTolPositive", FPositiveHue);
  xml::Write(node, "SatTolNegative", FNegativeSaturation);
  xml::Write(node, "HueTolNegative", FNegativeHue);
  xml::Write(node, "AutoLevels", FAutoLevels);
  xml::Write(node, "ApplyGammaCorrection", FApplyGammaCorrection);
  xml::Write(node, "GammaCorrection", FGammaCorrection);
  xml::Write(node, "FullPictureOnColorHead", FFullPictureOnColorHead);
}

void TzelColorManagementProperties::LoadFromXML(pugi::xml_node node) {
  FSplitColor = xml::ReadColor(node, "SplitColor", FSplitColor);
  FPositiveSaturation = xml::ReadInteger(node, "SatTolPositive", FPositiveSaturation);
  FPositiveHue = xml::ReadInteger(node, "HueTolPositive", FPositiveHue);
  FNegativeSaturation = xml::ReadInteger(node, "SatTolNegative", FNegativeSaturation);
  FNegativeHue = xml::ReadInteger(node, "HueTolNegative", FNegativeHue);
  FAutoLevels = xml::ReadBool(node, "AutoLevels", FAutoLevels);
  FApplyGammaCorrection = xml::ReadBool(node, "ApplyGammaCorrection", FApplyGammaCorrection);
  FGammaCorrection = xml::ReadReal(node, "GammaCorrection", FGammaCorrection);
  FFullPictureOnColorHead = xml::ReadBool(node, "FullPictureOnColorHead", FFullPictureOnColorHead);
}

const TPropertyTable& TzelColorManagementProperties::Published() const {
  using T = TzelColorManagementProperties;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::SplitColor, &T::SetSplitColor>("SplitColor", "TColor"),
      Publish<&T::PositiveHueTolerance, &T::SetPositiveHueTolerance>("PositiveHueTolerance",
                                                                     "Integer"),
      Publish<&T::NegativeHueTolerance, &T::SetNegativeHueTolerance>("NegativeHueTolerance",
                                                                     "Integer"),
      Publish<&T::PositiveSaturationTolerance, &T::SetPositiveSaturationTolerance>(
          "PositiveSaturationTolerance", "Integer"),
      Publish<&T::NegativeSaturationTolerance, &T::SetNegativeSaturationTolerance>(
          "NegativeSaturationTolerance", "Integer"),
      Publish<&T::AutoLevels, &T::SetAutoLevels>("AutoLevels", "Boolean", "", kBooleanNames),
      Publish<&T::ApplyGammaCorrection, &T::SetApplyGammaCorrection>("ApplyGammaCorrection",
                                                                     "Boolean", "", kBooleanNames),
      Publish<&T::GammaCorrection, &T::SetGammaCorrection>("GammaCorrection", "Single"),
      Publish<&T::FullPictureOnColorHead, &T::SetFullPictureOnColorHead>(
          "FullPictureOnColorHead", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TzelColorManagementProperties", kProperties};
  return kTable;
}

}  // namespace orv
