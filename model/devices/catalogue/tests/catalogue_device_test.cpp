#include <thread>

#include "container/datasets/error.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {
namespace {

using enum TzelDeviceOptionFamily;
using CatalogueDevice = DevicesFixture;

TEST_F(CatalogueDevice, MissingResolutionsAndUnknownPortsFallBack) {
  Alter("UPDATE OPTIONS_TYPE1 SET RES_X = IIF(MODEL_ID = 104, NULL, 200), RES_Y = 0");
  Alter("UPDATE PORT SET PORT_ID = 20 WHERE PORT_ID > 0");
  EXPECT_EQ(New(kPlainModel).GetResolutionY(), 300);
  EXPECT_EQ(New(kMobileModel).GetResolutionY(), 200);
  EXPECT_EQ(New().GetAllowedPorts(), TzelDevicePortTypes(TzelDevicePortType::zeldptTCP));
}

TEST_F(CatalogueDevice, TellsOptionsMemoryAndCharacteristics) {
  const TzelDirectPrinterDevice& printer = New(kTwoSidedModel);
  EXPECT_TRUE(printer.IsOptionAvailable({zeloApplicator, zeloPerforator}));
  EXPECT_FALSE(printer.IsOptionAvailable({zeloApplicator, zeloPeelOff}));
  EXPECT_EQ(printer.GetDeviceOptionFamilyID(kApplicatorOption), kNoOptionFamily);
  EXPECT_EQ(printer.GetDeviceOptionName(kCutterOption), "Cutter");
  TPicture picture;
  EXPECT_FALSE(printer.GetDeviceOptionPicture(kApplicatorOption, picture));
  EXPECT_EQ(printer.GetDeviceMemoryName(TzelDeviceMemory::zelmSD), "SD card");
  EXPECT_FALSE(printer.IsMemoryAvailable(TzelDeviceMemory::zelmCF));
  EXPECT_TRUE(printer.IsCharacteristicAvailable(TzelDeviceCharacteristic::zelcDoubleSided));
  EXPECT_FALSE(printer.IsCharacteristicAvailable(TzelDeviceCharacteristic::zelcColor));
}

TEST_F(CatalogueDevice, CutterLimitsComeFromTheFirstFamilyThatCuts) {
  Alter("UPDATE OPTION_PROPERTIES SET PROPERTY_VALUE = '1.5' WHERE OPTION_FAMILY_ID = 10");
  Alter("INSERT INTO OPTION_PROPERTIES SELECT 10, ID, '7' FROM PROPERTY");
  EXPECT_EQ(New(kTextileModel).CutterOffset1Max(), 20);
  EXPECT_EQ(New(kMobileModel).CutterOffset1Max(), 0);
  Alter("DELETE FROM MODEL_OPTIONS WHERE OPTION_ID = 103");
  EXPECT_EQ(New(kTextileModel).CutterOffset1Max(), 1.5);
  EXPECT_THROW(New(kTextileModel).PerforatorDepthMax(), EDataSetError);
  Alter("UPDATE OPTION_PROPERTIES SET PROPERTY_VALUE = '1,5'");
  EXPECT_THROW(New(kTextileModel).CutterOffset1Max(), EDataSetError);
}

TEST_F(CatalogueDevice, AnswersAreKept) {
  const TzelDirectPrinterDevice& printer = New(kPeelingModel);
  const auto answers = [&] {
    return std::tuple(printer.GetDeviceModel(), printer.CutterOffset2Max(),
                      printer.ApplicatorBlowTimeMax(), printer.PerforatorDepthMax());
  };
  const auto first = answers();
  CloseCatalogues();
  EXPECT_EQ(answers(), first);
}

TEST_F(CatalogueDevice, ThreadsAskWhileTheModelChanges) {
  const TzelDirectPrinterDevice* const originals[] = {&New(kPlainModel), &New(kMobileModel)};
  TzelDirectPrinterDevice& printer = New();
  std::atomic<int> running = 3;
  std::vector<std::jthread> askers;
  for (int i = running; i > 0; --i) {
    askers.emplace_back([&] {
      for (int round = 0; round < 30; ++round) {
        EXPECT_THAT(printer.GetPrintWidth(), ::testing::AnyOf(104, 56));
        EXPECT_THAT(printer.GetInternalFontList(), ::testing::SizeIs(5));
        EXPECT_EQ(printer.TearOffOffsetMax(), 10);
      }
      TPicture picture;
      EXPECT_TRUE(printer.GetDevicePicture(picture));
      --running;
    });
  }
  for (int round = 0; running > 0; ++round) printer.Assign(*originals[round % 2], false, false);
  askers.clear();
  EXPECT_THAT(QSqlDatabase::connectionNames(), ::testing::SizeIs(2));
}

}  // namespace
}  // namespace orv
