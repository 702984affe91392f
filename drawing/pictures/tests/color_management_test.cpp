#include "drawing/pictures/color_management.h"

#include <gtest/gtest.h>

#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

TEST(ColorManagement, KeepsItsLimitsAndItsXml) {
  TzelColorManagementProperties colors;
  pugi::xml_document document;
  colors.SaveToXML(document);
  EXPECT_EQ(xml::ToText(document),
            "<SplitColor>255</SplitColor><SatTolPositive>10</SatTolPositive>"
            "<HueTolPositive>10</HueTolPositive><SatTolNegative>-10</SatTolNegative>"
            "<HueTolNegative>-10</HueTolNegative><AutoLevels>0</AutoLevels>"
            "<ApplyGammaCorrection>1</ApplyGammaCorrection><GammaCorrection>0.5</GammaCorrection>"
            "<FullPictureOnColorHead>0</FullPictureOnColorHead>");

  colors.SetPositiveHueTolerance(150);
  colors.SetNegativeSaturationTolerance(5);
  EXPECT_EQ(colors.PositiveHueTolerance(), 100);
  EXPECT_EQ(colors.NegativeSaturationTolerance(), 0);

  document.child("HueTolPositive").text().set(150);
  document.remove_child("SatTolNegative");
  colors.LoadFromXML(document);
  EXPECT_EQ(colors.PositiveHueTolerance(), 150);
  EXPECT_EQ(colors.NegativeSaturationTolerance(), 0);
}

}  // namespace
}  // namespace orv
