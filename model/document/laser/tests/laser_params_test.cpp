#include "model/document/laser/laser_params.h"

#include <QRegularExpression>

#include "model/testing/document_fixture.h"

namespace orv::testing {
namespace {

// Returns the stored form without identifiers and classes: "Power=50 Speed=100 Wobble Width=0".
QString Keys(const TzelPersistent& part) {
  return XmlOf(part)
      .replace(QRegularExpression("<(\\w+)>([^<]*)</\\1>"), "\\1=\\2 ")
      .replace(QRegularExpression("<(\\w+) [^>]*>"), "\\1 ")
      .remove(QRegularExpression("</\\w+>"))
      .trimmed();
}

TEST(LaserParams, NewSetsStoreTheirDefaults) {
  EXPECT_EQ(
      Keys(TzelFLParams()),
      "o CurrentPass=0 Passes=1 MarkingMode=0 Profiles o Power=50 Speed=100 Frequency=22 "
      "ZeroPowerAfterMark=0 PulseWidth=22 LaserOnDelay=-100 LaserOffDelay=40 MarkDelay=230 "
      "PolygonDelay=30 ZAxis=0 JumpSpeed=5000 JumpDelay=180 VariableJumpDelay=0 "
      "VariableJumpLength=0 Wobble Frequency=0 Width=0 DisplayVectorJump=0 Fill "
      "Fillspacing=0.150000005960464 Fillstyle=0 MarkFill=0 MarkOutline=1 Slope1=0 Slope2=90");
  EXPECT_TRUE(
      Keys(TzelDPLParams())
          .startsWith(
              "o CurrentPass=0 Passes=1 MarkingMode=0 Profiles o Power=50 Speed=100 Frequency=4 "
              "ZeroPowerAfterMark=1 PulseWidth=15 LaserOnDelay=100 LaserOffDelay=100 ZAxis=0 "
              "JumpSpeed=5000 "
              "UseAutoFirstPulse=1 PowerWait=100 Wobble Enabled=0 Distance=0 PolygonPoints=8 "
              "Width=0 Fill "
              "Bidirectional=0 MarkFill=0 MarkOutline=1 FillParameters1 UseThisFill=0 "));
}

TEST(LaserParams, LoadingReplacesTheProfilesAndMendsBadValues) {
  TzelFLParams params;
  params.Fill().SetStyle(TzelFLFillStyle::zelFLfsCrossHatch);
  params.LoadFromXML(TParsed(
      "<x><Passes>0</Passes><Fill><Fillstyle>7</Fillstyle></Fill><Profiles><o><Power>1</Power></o>"
      "<o Class='Other'><Power>2</Power></o><o/></Profiles></x>"));
  EXPECT_EQ(params.Passes(), 1);
  EXPECT_EQ(params.Fill().Style(), TzelFLFillStyle::zelFLfsParallel);
  ASSERT_EQ(params.Profiles().Count(), 3);
  EXPECT_EQ(params.Profiles().GetItem(1).Power(), 2);
  EXPECT_EQ(params.Profiles().GetItem(2).Power(), 50);
}

TEST(LaserParams, DeepChangesAreReportedAndCopied) {
  TzelDPLParams params;
  int reports = 0;
  params.OnChange = [&] { ++reports; };
  params.SetPasses(0);
  params.Profiles().GetItem(0).Fill().Fill3().SetSlope(45);
  EXPECT_EQ(reports, 1);
  params.Profiles().Add().Wobble().SetEnabled(true);

  TzelDPLParams copy;
  copy.Assign(params);
  EXPECT_EQ(Keys(copy), Keys(params));
}

}  // namespace
}  // namespace orv::testing
