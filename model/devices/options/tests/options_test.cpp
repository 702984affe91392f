#include "model/base/errors.h"
#include "model/devices/device/option_registry.h"
#include "model/devices/lasers/fl_laser.h"
#include "model/devices/options/cutters.h"
#include "model/devices/options/peel_off.h"
#include "model/devices/options/plain_options.h"
#include "model/devices/options/tear_off.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

class Options : public DevicesFixture {
 protected:
  template <typename Option>
  static Option& Fit(TzelCustomDevice& device, int optionID) {
    TzelDeviceOptions& options = device.Options();
    return dynamic_cast<Option&>(*options.GetOption(options.Add(&Option::kClass, optionID)));
  }
};

TEST_F(Options, ANewDeviceHasItsBuiltInOption) {
  EXPECT_EQ(New(kPlainModel).Options().Count(), 0);
  EXPECT_TRUE(New(kMobileModel).Options().TearOffExists());
}

TEST_F(Options, AnApplicatorKeepsToTheLimitsOfItsOwnFamily) {
  TzelDirectPrinterDevice& printer = New(kPeelingModel);
  EXPECT_EQ(printer.PeelOffOffsetMax(), 10);
  auto& applicator = Fit<TzelOptionApplicator>(printer, kApplicatorOption);
  EXPECT_TRUE(printer.Options().PeelOffExists());
  EXPECT_EQ(applicator.StopDelaySupportAir(), 270);

  int changes = 0;
  printer.OnParamChanged = [&](auto&) { ++changes; };
  applicator.SetBlowTime(9999);
  applicator.SetBlowTime(2500);
  applicator.SetPeelOffOffset(-99);
  EXPECT_EQ(applicator.BlowTime(), 2500);
  EXPECT_EQ(applicator.PeelOffOffset(), -15);
  EXPECT_EQ(changes, 2);
}

TEST_F(Options, WhatTheModelLacksStaysOff) {
  Alter("DELETE FROM MODEL_OPTIONS WHERE OPTION_ID = 101");
  auto& edge = Fit<TzelOptionTearOff>(New(), kTearOffOption);
  edge.SetTearOff(true);
  edge.SetTearOffOffset(2);
  EXPECT_FALSE(edge.TearOff());
  EXPECT_EQ(edge.TearOffOffset(), 0);
  EXPECT_FALSE(edge.OptionPicture());
  EXPECT_THROW(Fit<TzelOptionTearOff>(New<TzelFLLaserDevice>(kFibreLaserModel), kTearOffOption),
               EzelException);
  EXPECT_THROW(TzelOptionCutter().SetCutterDisp1(1), EzelException);
}

TEST_F(Options, TheListHoldsOneOfAFamilyAndTellsOfChanges) {
  TzelDeviceOptions& options = New(kPeelingModel).Options();
  int changes = 0;
  options.OnOptionChange = [&](auto*) { ++changes; };
  EXPECT_EQ(options.Add(&TzelOptionApplicator::kClass, kApplicatorOption), 0);
  EXPECT_EQ(options.Add(&TzelOptionApplicator::kClass, kBlowerOption), -1);
  EXPECT_EQ(std::exchange(changes, 0), 1);
  EXPECT_EQ(options.Add("TzelOptionCutter", kCutterOption), 1);
  EXPECT_EQ(options.Add("Unknown", kCutterOption), -1);
  EXPECT_EQ(options.OptionByName("CUTTER"), options.OptionByClass(TzelOptionCutter::kClass));
  EXPECT_THROW(options.GetOption(2), EzelOutOfRange);

  changes = 0;
  options.GetOption(1)->SetEnabled(false);
  options.Delete(options.GetOption(1));
  options.Delete(0);
  options.Delete(0);
  EXPECT_EQ(changes, 1 + 2 + 1);
  EXPECT_EQ(options.Count(), 0);
}

TEST_F(Options, AWorkingCopyGetsOptionsThatTheModelLacksToo) {
  TzelDirectPrinterDevice& printer = New(kPlainModel);
  printer.Options().LoadFromXML(Parse(R"(<Device><DeviceOptions>
      <DeviceOption Class="TzelOptionApplicator"><BlowTime>7000</BlowTime></DeviceOption>
      <DeviceOption Class="TzelOptionKelm_PlusM"/><Other Class="TzelOptionCutter"/>
      <DeviceOption Class="TzelOptionVerifier"><ScanStart>1.5</ScanStart></DeviceOption>
    </DeviceOptions></Device>)"));
  TzelDeviceOptions copy(&printer);
  copy.Assign(printer.Options());
  ASSERT_EQ(copy.Count(), 2);
  EXPECT_EQ(dynamic_cast<TzelOptionApplicator&>(*copy.GetOption(0)).BlowTime(), 7000);
  EXPECT_EQ(dynamic_cast<TzelOptionVerifier&>(*copy.GetOption(1)).ScannerStart(), 1.5);
}

TEST_F(Options, ClassesAreFoundByOptionThenByFamily) {
  using namespace TzelRegisterDevicesOptions;
  EXPECT_EQ(FindOption(170), &TzelOptionKelm1::kClass);
  EXPECT_EQ(FindOption(182), &TzelOptionKelmM::kClass);
  EXPECT_EQ(FindOption(kLabelMarkerOption), &TzelOptionLabelMarker::kClass);
  EXPECT_EQ(FindOption(9999), nullptr);
}

}  // namespace
}  // namespace orv
