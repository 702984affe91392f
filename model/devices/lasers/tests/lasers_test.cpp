#include "model/devices/lasers/dpl_laser.h"
#include "model/devices/lasers/fl_laser.h"
#include "model/devices/options/cutters.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using Lasers = DevicesFixture;

TEST_F(Lasers, AFibreLaserTurnsByQuarters) {
  auto& laser = New<TzelFLLaserDevice>(kFibreLaserModel);
  EXPECT_EQ(laser.Generation(), TzelFLLaserGeneration::zeleFLPlus);
  laser.LoadFromXML(Parse("<Root><ImageRotation>45</ImageRotation></Root>"));
  EXPECT_EQ(laser.FieldRotation(), TzelDevicesRotations::zelPRot0degrees);
  EXPECT_EQ(laser.FieldRotationAsInteger(), 45);
  laser.SetFieldRotation(TzelDevicesRotations::zelPRot270degrees);
  EXPECT_EQ(laser.GetFieldRotation(), 270);
  laser.SetObjectTimeout(-5);
  EXPECT_EQ(laser.ObjectTimeout(), 0);
}

TEST_F(Lasers, OnlyTheLabelMarkerHasSensors) {
  using enum TzelDeviceLabelSensor;
  auto& laser = New<TzelDPLLaserDevice>(kDiodeLaserModel);
  laser.Options().Add(&TzelOptionLabelMarker::kClass, kLabelMarkerOption + 1);
  EXPECT_FALSE(laser.IsLabelSensorAvailable(zellsGap));
  laser.Options().Clear();
  laser.Options().Add(&TzelOptionLabelMarker::kClass, kLabelMarkerOption);
  EXPECT_TRUE(laser.IsLabelSensorAvailable(zellsGap));
  EXPECT_FALSE(laser.IsLabelSensorAvailable(zellsReflexBottom));
}

TEST_F(Lasers, ThePowerWindowIsPutRight) {
  TzelDPLLaserDevice laser;
  for (const auto& [min, max, newMin, newMax] : {std::array{20, 150, 20, 100}, {120, 80, 0, 80}}) {
    TzelDPLPowerWindow window;
    window.SetMin(min);
    window.SetMax(max);
    laser.SetPowerWindow(window);
    EXPECT_EQ(laser.PowerWindow().Min(), newMin);
    EXPECT_EQ(laser.PowerWindow().Max(), newMax);
  }
}

TEST_F(Lasers, JumpDelaysUseTheElementsThatAreThere) {
  TzelDPLJumpDelays delays;
  delays.Put(1, 9);
  delays.Put(3, 8);
  const pugi::xml_node node = Parse("<A><Jump>5</Jump><Jump>x</Jump><B/><Jump>7</Jump></A>");
  delays.LoadFromXML(node);
  delays.SaveToXML(node);
  EXPECT_EQ(xml::ToText(node), "<A><Jump>5</Jump><Jump>0</Jump><B/><Jump>7</Jump><Jump>8</Jump>" +
                                   QByteArray("<Jump>0</Jump>").repeated(12) + "</A>");
}

TEST_F(Lasers, ElementsOfADiodeLaserStandOnce) {
  const QByteArray text = Saved(TzelDPLLaserDevice());
  for (const char* const element :
       {"<ImageRotation>-90<", "<PowerWindowMax>100<", "<CornerDelay_BreakDelay>1000<",
        "<ThetaIncrement>1.75<", "<HPGLum>25.4<"})
    EXPECT_EQ(text.count(element), 1) << element;
}

TEST(LaserStatus, TheStatesOfADiodeLaserFollowEachOther) {
  TzelDPLLaserDeviceStatus status;
  status.SetLaserState(TDPLLaserState::dpllsReady);
  EXPECT_TRUE(status.GetOnline());
  status.SetOnline(false);
  EXPECT_EQ(status.LaserState(), TDPLLaserState::dpllsOff);
}

TEST(LaserStatus, AFibreLaserReportsInBits) {
  TzelFLLaserDeviceStatus status, copy;
  status.SetRegValue(1 << 17 | 1 << 14 | 1 << 4);
  status.SetExtendIOValue(1);
  status.ResetStartMark();
  copy.Assign(status);
  EXPECT_EQ(copy.StatusValue(), 1u << 17 | 1 << 14);
  EXPECT_TRUE(copy.Ready() && !copy.MarkInProgress() && copy.GetError() == 0);
  EXPECT_TRUE(status.UserIn5() && !copy.UserIn5());
}

}  // namespace
}  // namespace orv
