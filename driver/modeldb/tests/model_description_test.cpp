// Models that differ from all built-in ones, and drivers with other build settings.
#include <gtest/gtest.h>

#include "base/fixed_text.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/modeldb/tests/model_library_fixture.h"

namespace thermdrv {
namespace {

class Description : public testing::Test {
 protected:
  Description() {
    FModel.Name = "TEST";
    auto& sections = FModel.Sections;
    sections["Version"] = {{"Version", "8"}};
    sections["ConstParams"] = {{"NumFonts", "1"}, {"BiDir", "10"}, {"Version", "99"}};
    sections["Resolution0"] = {{"Font0", "Plain,12"}, {"Barcodes", "Barcodes"}};
    sections["Plain"] = {{"Family", "Plain"}, {"Width", "12"},        {"Height", "24"},
                         {"Descent", "4"},    {"XExpansions", "1,2"}, {"YExpansions", "1..3"}};
  }

  std::unique_ptr<PrinterModel> Load(const DriverDevMode* devMode = nullptr) {
    FLibrary.UseModels({FModel});
    return LoadPrinterModel(nullptr, u"TEST.DAT", devMode ? &devMode->Public : nullptr);
  }

  TestModelLibrary FLibrary;
  compiler::ModelDescription FModel;
};

TEST_F(Description, OldBlocksAndFontsWithoutSizeDoNotLoad) {
  EXPECT_EQ(Load()->Capabilities["Version"_param], 0);
  FModel.Sections["Version"]["Version"] = "7";
  EXPECT_FALSE(Load());
  FModel.Sections["Version"]["Version"] = "8";
  FModel.Sections["Plain"]["Height"] = "0";
  EXPECT_FALSE(Load());
}

TEST_F(Description, BarcodesSlotsAndExports) {
  FModel.Sections["Barcodes"] = {{"BarcodeNum", "3"},
                                 {"Barcode0", R"(41,0,"A,B",2,16,600,0,14,1,9, 1000011110100)"},
                                 {"Barcode1", R"(22,0,"PDF417",3,9,4,24,1,2700,0011110000)"}};
  FModel.Sections["MemoryCards"] = {{"MCSlot1", R"("Internal Memory",8192,8)"},
                                    {"MCSlot2", R"("Card",99999999,2,-1,EPLBF,SATOENH2)"}};
  FModel.Sections["Export"] = {
      {"Capabilities", "101"}, {"Name1", "One"}, {"Flags1", "-1"}, {"Name3", "x"}};
  const auto model = Load();
  const ModelBarcode* const linear = FindModelBarcode(model.get(), 41);
  ASSERT_TRUE(linear);
  EXPECT_EQ(base::TextOf(linear->Name), "A,B");
  EXPECT_EQ(linear->Bound3, 16);
  EXPECT_EQ(linear->Bound2, 600);
  EXPECT_EQ(linear->Bound6, 9 << 16 | 1);
  EXPECT_EQ(linear->Flags, 0x10F4u);
  EXPECT_EQ(FindModelBarcode(model.get(), 22)->Bound6, 2700);
  EXPECT_EQ(model->Barcodes[2].Type, 0);

  EXPECT_EQ(model->MemoryCards[0].Size, 8192 * 1024);
  EXPECT_GT(model->MemoryCards[1].Size, 0);
  EXPECT_EQ(model->MemoryCards[1].SecondNumber, -1);
  EXPECT_EQ(model->Exports.Count, 1);
  EXPECT_EQ(model->Exports.Flags[0], 255);
  EXPECT_EQ(model->Exports.Capabilities[0] + model->Exports.Capabilities[2], 2);
  EXPECT_EQ(model->Exports.Capabilities[1], 0);
}

TEST_F(Description, RfidTagsArePacked) {
  FModel.Sections["RFID1"] = {{"ID", "0"}, {"Name", "none"}};
  FModel.Sections["RFID3"] = {{"ID", "5"}, {"Name", "Tag"}};
  FModel.Sections["RFIDFIELDTYPE1"] = {
      {"FieldTypeID", "1"}, {"BlocksCount", "4"}, {"BlockSize", "16"}};
  FModel.Sections["RFIDFIELDTYPE3"] = {{"FieldTypeID", "2"}, {"DefMultiBlockLockMinumum", "7"}};
  const auto model = Load();
  const RfidTagType& tag = model->RfidTagTypes[0];
  EXPECT_EQ(base::TextOf(tag.Name), "Tag");
  EXPECT_EQ(tag.BlockFlags, 255);
  EXPECT_EQ(tag.MaxRetryNumber, 1);
  EXPECT_EQ(tag.MaxTagsToStop, -1);
  EXPECT_EQ(model->RfidTagTypes[1].Id, 0);
  ASSERT_EQ(model->RfidFieldTypes.size(), 2u);
  EXPECT_EQ(model->RfidFieldTypes[0].DefMultiBlockLockMaximum, 64);
  EXPECT_EQ(model->RfidFieldTypes[1].Index, 1);
  EXPECT_EQ(model->RfidFieldTypes[1].DefMultiBlockLockMinimum, 7);
}

TEST_F(Description, BuildSettingsChangeTheModel) {
  FModel.Sections["MemoryCards"] = {{"MCSlot1", R"("Internal Memory",8192,8,0,EPLBF,EPLBF)"}};
  const struct {
    int32_t Key;
    const char* Text;
    std::function<bool(const PrinterModel&)> Holds;
  } cases[] = {
      {102, "0", [](auto& model) { return model.Capabilities["BiDir"_param] == 0; }},
      {101, "100",
       [](auto& model) {
         return model.JobDefaults["MCSlotSize1"_param] == 8192 && model.MemoryCards[0].Flags == 0;
       }},
      {101, "4",
       [](auto& model) {
         return model.JobDefaults["MCSlotType1"_param] == 4 && model.MemoryCards[0].Flags == 4;
       }},
      {107, "342", [](auto& model) { return model.JobDefaults["DitherType"_param] == 3; }},
      {107, "314",
       [](auto& model) { return base::TextOf(model.MemoryCards[0].Protocol) == "SEPLBF"; }},
      {107, "323",
       [](auto& model) { return base::TextOf(model.MemoryCards[0].Protocol2) == "EPLDL"; }},
      {112, "3", [](auto& model) { return model.Capabilities["SpoolMode"_param] == 2; }},
  };
  for (const auto& c : cases) {
    FLibrary.Define(c.Key, c.Text);
    EXPECT_TRUE(c.Holds(*Load())) << c.Key << ' ' << c.Text;
    const char* usual = "";
    InstallDefine(c.Key, &usual);
    FLibrary.Define(c.Key, usual);
  }

  FLibrary.Define(107, "319");
  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"", Load().get());
  SetDevModeParam(devMode, "Switch2"_param, 1);
  const auto marked = Load(&devMode);
  ASSERT_EQ(marked->Fonts.size(), 2u);
  EXPECT_EQ(base::TextOf(marked->Fonts[1].Family), "MarkpointPlain");
}

TEST_F(Description, EngineSeesAFaceForEachSize) {
  FModel.Sections["UnicodeProportTables"] = {{"UnicodeProportTableNum", "1"},
                                             {"UnicodeProportTable1_bin", std::string(4096, '\1')}};
  FModel.Sections["ConstParams"]["NumFonts"] = "2";
  FModel.Sections["Resolution0"]["Font1"] = "Wide,12";
  FModel.Sections["Wide"] = {
      {"font",
       R"(Wide,Wide,"3,s",50,100,1,1,0,20,10,"1,4",1,1,1,0,32,0,0,0,0,1000,-1,1,10,1100100,1)"}};
  auto model = BuildDeviceFontTable(Load());
  ASSERT_TRUE(model);
  ASSERT_EQ(model->FontMetrics.size(), 4u);
  const DeviceFontMetrics& large = model->FontMetrics[2];
  EXPECT_EQ(large.YExpansion, 3);
  EXPECT_EQ(large.XExpansion, 2);
  EXPECT_EQ(large.fwdUnitsPerEm, 72);
  EXPECT_EQ(large.fwdWinDescender, 12);
  EXPECT_EQ(large.fwdAveCharWidth, 24);
  EXPECT_EQ(large.jWinPitchAndFamily, 1);

  const DeviceFontMetrics& unicode = model->FontMetrics[3];
  EXPECT_EQ(std::u16string(unicode.FaceName), u"Wide");
  EXPECT_EQ(base::TextOf(model->Fonts[1].Esc), "3,s");
  EXPECT_EQ(model->Fonts[1].DBCharWidth, 100);
  EXPECT_EQ(unicode.fwdMaxCharInc, 0x101);  // the last of the 2048 widths is included
  EXPECT_EQ(unicode.usWinWeight, 700);
  EXPECT_EQ(unicode.CharSets[1], 178);
  EXPECT_EQ(unicode.panose.bSerifStyle, 11);

  FModel.Sections["ConstParams"]["UseVector"] = "1";
  EXPECT_EQ(BuildDeviceFontTable(Load())->FontMetrics.size(), 2u);

  const uint8_t sizes[] = {1, 3, 5, 255};
  EXPECT_EQ(NearestExpansion(2.7, sizes), 1);
  EXPECT_EQ(NearestExpansion(4.2, sizes), 3);
  EXPECT_EQ(NearestExpansion(9, sizes), 5);
}

}  // namespace
}  // namespace thermdrv
