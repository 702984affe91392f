#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using ::testing::ElementsAre;
using DirectPrinter = DevicesFixture;

TEST_F(DirectPrinter, SettersKeepToTheModel) {
  const struct {
    int Model;
    const char *Property, *Wish, *Result;
  } kCases[] = {{kPlainModel, "Temperature", "11", "10"},
                {kMobileModel, "Temperature", "-1", "0"},
                {kPlainModel, "PrintSpeed", "110", "100"},
                {kPlainModel, "PrintSpeed", "999", "150"},
                {kPlainModel, "BackfeedSpeed", "5", "0"},
                {kPlainModel, "GraphicsBrightness", "-30", "-20"},
                {kPlainModel, "OffsetX", "12", "10"},
                {kPlainModel, "OffsetY", "-2.5", "-2.5"},
                {kPlainModel, "HeadsOffsetX", "9", "0"},
                {kPlainModel, "HeadsOffsetY", "9", "0"},
                {kTwoColourModel, "HeadsOffsetX", "9", "9"},
                {kTwoColourModel, "HeadsOffsetY", "9", "5"},
                {kPlainModel, "TopSameAsBottom", "True", "False"},
                {kTwoSidedModel, "TopSameAsBottom", "True", "True"},
                {kPlainModel, "RibbonSaver", "True", "True"},
                {kMobileModel, "RibbonSaver", "True", "False"},
                {kMobileModel, "Standalone", "True", "False"},
                {kPlainModel, "PrintMode", "zelpmDirectThermal", "zelpmDirectThermal"},
                {kMobileModel, "PrintMode", "zelpmThermalTransfer", "zelpmDirectThermal"},
                {kPlainModel, "LabelSensor", "zellsReflexTop", "zellsReflexTop"}};
  for (const auto& c : kCases) {
    SCOPED_TRACE(std::string(c.Property) + " = " + c.Wish);
    TzelDirectPrinterDevice& printer = New(c.Model);
    int changes = 0;
    printer.OnParamChanged = [&](auto&) { ++changes; };
    const TPublishedProperty* const property = printer.Published().Find(QString(c.Property));
    ASSERT_TRUE(property && property->SetText(printer, c.Wish));
    property->SetText(printer, c.Result);
    EXPECT_EQ(property->Text(printer), c.Result);
    EXPECT_EQ(changes, 1);
  }
}

TEST_F(DirectPrinter, DefaultsHoldWhereNothingCanBeSwitchedButNeverReplaceLoadedSettings) {
  Alter(
      "UPDATE OPTIONS_TYPE1 SET MIRROR_LABEL_ENABLED = 0, MIRROR_LABEL_BYDEFAULT = 1, "
      "SLASHED_ZERO_BYDEFAULT = 1, BACKFEED_ENABLED = 0");
  Alter("DELETE FROM MODEL_SENSORS WHERE SENSOR_ID <> 2");
  TzelDirectPrinterDevice& printer = New();
  EXPECT_TRUE(Saved(printer).contains("<SlashedZero>1<"));
  printer.SetMirrored(false);
  printer.SetBackfeed(TzelDeviceBackFeed::zelbfAlways);
  printer.SetLabelSensor(TzelDeviceLabelSensor::zellsReflexTop);
  EXPECT_TRUE(printer.Mirrored());
  EXPECT_EQ(printer.Backfeed(), TzelDeviceBackFeed::zelbfSmart);
  EXPECT_EQ(printer.GetLabelSensor(), TzelDeviceLabelSensor::zellsGap);

  TzelDirectPrinterDevice loaded;
  loaded.SetDevicesDBConnection(kDevicesConnection);
  loaded.LoadFromXML(Parse("<Root><Temperature>99</Temperature></Root>"));
  loaded.SetModelID(kMobileModel);
  EXPECT_FALSE(loaded.SlashedZero());
  EXPECT_EQ(loaded.Temperature(), 99);
  EXPECT_EQ(loaded.PrintMode(), TzelDevicePrintMode::zelpmThermalTransfer);
}

TEST_F(DirectPrinter, SpeedLevelsAreNotSnapped) {
  Alter("INSERT INTO MODEL_PRINTSPEEDS_LEVEL VALUES (104, 1, 9, 2, 3, NULL)");
  EXPECT_EQ(New().PrintSpeedLevelMax(), 0);
  Alter("UPDATE OPTIONS_TYPE1 SET PRINTSPEED_LEVEL = 1");
  TzelDirectPrinterDevice& printer = New();
  printer.SetPrintSpeed(5);
  EXPECT_EQ(printer.PrintSpeed(), 5);
  EXPECT_EQ(printer.PrintSpeedLevelMax(), 9);
}

TEST_F(DirectPrinter, FontsFollowTheBoard) {
  EXPECT_THAT(New().GetInternalFontList(),
              ElementsAre("AR Heiti Medium GB-Mono=1000", "Garuda=1010", "Monospace 821=596",
                          "Swiss 721 Bold=5", "Swiss 721=3"));
  Alter("UPDATE ELECTRONIC SET ELECTRONIC_ID = 7");
  Alter("UPDATE OPTIONS_TYPE1 SET THAI_FONT = 0");
  const TzelDirectPrinterDevice& older = New();
  EXPECT_EQ(older.GetInternalFontList().size(), 3);
  EXPECT_TRUE(older.IsChineseFontAvailable());
  EXPECT_FALSE(older.IsThaiFontAvailable());
}

TEST_F(DirectPrinter, ACopyOfAnotherModelHasThatModelsSpeeds) {
  TzelDirectPrinterDevice& printer = New(kPlainModel);
  printer.SetPrintSpeed(150);
  printer.SetBackfeedSpeed(150);
  printer.Assign(New(kMobileModel), false, false);
  const TNearestValueList speeds = printer.GetBackfeedSpeedList();
  EXPECT_THAT(speeds.Values(), ElementsAre(0, 50, 75, 100));
  EXPECT_EQ(printer.GetDeviceModel(), "ORV H56/203");
}

TEST_F(DirectPrinter, AModelThatTheCatalogueLacksIsEmptyAndKeepsItsSettings) {
  TzelDirectPrinterDevice loaded;
  loaded.SetDevicesDBConnection(kDevicesConnection);
  loaded.LoadFromXML(Parse("<Root><ModelID>9999</ModelID><Mirrored>1</Mirrored></Root>"));
  EXPECT_EQ(loaded.GetDeviceModel(), "");
  EXPECT_EQ(loaded.TemperatureMax(), 0);
  EXPECT_FALSE(loaded.IsKSeries() || loaded.Mirrored());

  TzelDirectPrinterDevice copy;
  copy.Assign(loaded, true, true);
  EXPECT_TRUE(Saved(copy).contains("<Mirrored>1<"));
  copy.SetPrintSpeed(100);
  EXPECT_EQ(copy.PrintSpeed(), -1);
}

}  // namespace
}  // namespace orv
