#include <QSlider>

#include "common/testing/dialog_driver.h"
#include "drawing/pictures/color_management.h"
#include "host/colors/color_management_dialog.h"
#include "host/colors/gamma_scale.h"

namespace orv {
namespace {

TEST(GammaScale, HasOneInTheMiddleAndStandsAnyStoredValue) {
  EXPECT_EQ(GammaOfPosition(0), 10);
  EXPECT_EQ(GammaOfPosition(501), 1);
  EXPECT_EQ(GammaOfPosition(1000), 0);
  EXPECT_EQ(PositionOfGamma(1), 501);
  EXPECT_EQ(PositionOfGamma(1e30f), 0);
  EXPECT_EQ(PositionOfGamma(-1e30f), 1000);
  EXPECT_EQ(PositionOfGamma(NAN), 1000);
}

TEST(ColorManagement, OnlyOKStoresAlsoTheGammaThatIsNotApplied) {
  TzelColorManagementProperties colors;
  QStringList custom;
  const auto show = [&] { ShowColorManagement(nullptr, nullptr, colors, custom); };
  const auto edit = [](QDialog& dialog) {
    Control(dialog, "Hue").findChild<QSlider*>()->setValue(30);
    QSlider& gamma = *dialog.findChildren<QSlider*>().last();
    gamma.setValue(501);
    EXPECT_EQ(gamma.parent()->findChild<QLabel*>()->text(), "Gamma value: 1.00");
    Click(dialog, "Apply correction");
    EXPECT_FALSE(gamma.isEnabled());
  };
  UseDialog(show, edit);
  EXPECT_EQ(colors.GammaCorrection(), 0.5f);

  UseDialog(show, [&](QDialog& dialog) {
    edit(dialog);
    dialog.accept();
  });
  EXPECT_EQ(colors.GammaCorrection(), 1);
  EXPECT_FALSE(colors.ApplyGammaCorrection());
  EXPECT_EQ(colors.NegativeHueTolerance(), -30);
  EXPECT_EQ(colors.PositiveHueTolerance(), 10);
}

}  // namespace
}  // namespace orv
