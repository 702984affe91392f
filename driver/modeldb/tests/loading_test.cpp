#include <gtest/gtest.h>

#include <cstring>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/fonts/font_metrics.h"
#include "driver/modeldb/loading/load_model.h"
#include "driver/modeldb/loading/model_barcodes.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "driver/modeldb/paper/paper_size.h"
#include "driver/modeldb/parameters/families.h"
#include "driver/modeldb/tests/installed_printer.h"

namespace thermdrv {
namespace {

std::vector<std::string> FontNames(const PrinterModel& model) {
  std::vector<std::string> names;
  for (const DeviceFont& font : model.Fonts) names.emplace_back(base::TextOf(font.Family));
  return names;
}

TEST(BuiltInModels, AllOfThemLoad) {
  const base::testing::TemporaryRoot root;
  std::map<int32_t, int> families;
  for (int block = 1; block < kCDatBlockCount; ++block) {
    const std::string name(ModelBlocks()[block - 1]->Name);
    auto model = LoadPrinterModel(nullptr, base::ToUtf16("/drivers/" + name + ".DAT"), nullptr);
    ASSERT_TRUE(model) << name;
    EXPECT_EQ(model->State, ModelState::Loaded);
    EXPECT_EQ(model->Capabilities["NumFonts"_param], static_cast<int>(model->Fonts.size()));
    ++families[model->Capabilities["AdvancedDlg"_param]];
    model = BuildDeviceFontTable(std::move(model));
    ASSERT_TRUE(model) << name;
    EXPECT_EQ(model->FontMetrics.size(), model->Fonts.size());
  }
  EXPECT_EQ(families, (std::map<int32_t, int>{{kIndustrial, 97}, {kCompact, 4}, {kMobile, 2}}));
}

class Printer : public testing::TestWithParam<const char*> {};

// Settings of a printer of each family, from installation to the next start of the program.
TEST_P(Printer, KeepsItsSettingsAcrossRestart) {
  InstalledPrinter printer(GetParam());
  auto model = printer.LoadModel();
  ASSERT_TRUE(model);

  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Labels", model.get());
  SetDevModeParam(devMode, "Darkness"_param, 3);
  SetDevModeParam(devMode, "Quantity"_param, 700);
  StampDevModeChecksum(devMode.Public);
  printer.KeepDefaults(devMode);
  printer.Restart();

  model = printer.LoadModel();
  const DriverDevMode stored = printer.Defaults();
  EXPECT_TRUE(CheckDevModeChecksum(stored.Public));
  InitDefaultDevMode(devMode, u"Labels", model.get());
  MergeDevMode(devMode.Public, stored.Public, printer.Handle(), model.get());
  EXPECT_EQ(GetDevModeParam(devMode, "Darkness"_param), 3);
  EXPECT_EQ(GetDevModeParam(devMode, "Quantity"_param), 700);
  EXPECT_EQ(GetDevModeParam(devMode, "PageWidth"_param), model->JobDefaults["PageWidth"_param]);
  EXPECT_EQ(GetDevModeParam(devMode, "MemorySize"_param), 8192);
}
INSTANTIATE_TEST_SUITE_P(Families, Printer,
                         testing::Values("ORVT104L300", "ORVK104300", "ORVH80203"));

TEST(LoadModel, PrinterSettingsOverrideTheModel) {
  InstalledPrinter printer("ORVT104L300");
  EXPECT_EQ(printer.LoadModel()->Capabilities["SubstLines"_param], 1);
  printer.SetNumber("SubstituteLines", 0);
  printer.SetNumber("UseVectorFonts", 0);
  printer.SetText("SpoolMode", u"0");  // wrong type, so it is ignored
  auto model = printer.LoadModel();
  EXPECT_EQ(model->Capabilities["SubstLines"_param], 0);
  EXPECT_EQ(model->Capabilities["SpoolMode"_param], 1);

  // A label program places its characters itself, whatever the printer's setting.
  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Labels", model.get());
  devMode.Private.TrailerVersion = 3;
  EXPECT_EQ(printer.LoadModel(&devMode)->Capabilities["UseVector"_param], 1);
  std::memcpy(devMode.Private.CreatorTag, "VESKLabel", 9);
  EXPECT_EQ(printer.LoadModel(&devMode)->Capabilities["UseVector"_param], 0);
}

TEST(LoadModel, SelectedCodePagesMultiplyTheFonts) {
  InstalledPrinter printer("ORVT104L300");
  const auto plain = printer.LoadModel();
  EXPECT_EQ(plain->Fonts.size(), 8u);
  EXPECT_EQ(plain->Fonts[0].Codepage, 0);

  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Labels", plain.get());
  SetDevModeParam(devMode, "CPSel1"_param, 1);
  const auto names = FontNames(*printer.LoadModel(&devMode));
  EXPECT_EQ(names.size(), 16u);
  EXPECT_EQ(names[8], "Swiss 721 (Central European)");

  SetDevModeParam(devMode, "CPDefault"_param, 1);
  const auto model = printer.LoadModel(&devMode);
  EXPECT_EQ(model->Fonts.size(), 16u);
  EXPECT_EQ(model->Fonts[0].Codepage, 238);
  // U with ring, which only the Central European table has in this place.
  const ProportTable& widths = model->ProportTables[model->Fonts[0].ProportTable - 1];
  EXPECT_EQ(widths.Widths[0xD9 + 1], 144);
}

TEST(LoadModel, StocksComeFromThePaperFileOnce) {
  InstalledPrinter printer("ORVT104L300");
  printer.WriteBeside(".PPR",
                      "[PAPER0]\nName=Small\nID=7\nWidth=500\nHeight=300\nFlags=-5\n"
                      "[PAPER1]\nName=" +
                          std::string(80, 'x') +
                          "\nID=8\nWidth=900\nHeight=1200\n"
                          "[PAPER3]\nName=Lost\nID=9\n");
  auto model = printer.LoadModel();
  ASSERT_EQ(model->Stocks.size(), 2u);
  EXPECT_EQ(model->Stocks[0].Flags, -5);
  EXPECT_EQ(model->Stocks[1].Flags, -1);
  EXPECT_EQ(base::TextOf(model->Stocks[1].Name), std::string(63, 'x'));

  printer.WriteBeside(".PPR", "[PAPER0]\nName=Other\nID=1\n");
  model = printer.LoadModel();
  ASSERT_EQ(model->Stocks.size(), 2u);

  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Labels", model.get());
  devMode.Public.dmPaperSize = 257;
  EXPECT_EQ(ResolvePaperSize(printer.Handle(), model.get(), &devMode), PaperSource::Stock);
  EXPECT_EQ(GetDevModeParam(devMode, "PageWidth"_param), 500);
  EXPECT_EQ(std::u16string(devMode.Public.dmFormName), u"Small");
  EXPECT_EQ(model->Stocks[0].ID, 257);

  // A stored DEVMODE keeps its paper when the stocks before it, or it, are deleted.
  const StockRecord small = model->Stocks[0];
  model->Stocks = {model->Stocks[1], small};
  EXPECT_EQ(ResolvePaperSize(printer.Handle(), model.get(), &devMode), PaperSource::Stock);
  EXPECT_EQ(devMode.Public.dmPaperSize, 258);
  model->Stocks = {model->Stocks[0], model->Stocks[0]};
  EXPECT_EQ(ResolvePaperSize(printer.Handle(), model.get(), &devMode), PaperSource::FormOrSize);
  EXPECT_EQ(GetDevModeParam(devMode, "PageWidth"_param), 500);

  // If a counted stock is missing, all following paper numbers would be wrong.
  platform::DeletePrinterDataExW(printer.Handle(), u"PrinterDriverData\\Papers\\1", u"Data");
  EXPECT_FALSE(printer.LoadModel());
}

TEST(LoadModel, FormsAndSizesFitThePrinter) {
  InstalledPrinter printer("ORVT104L300");
  const auto model = printer.LoadModel();
  const struct {
    int Number, Width, Height;  // as the application sets them; number 1 is the first form
    int FitWidth, FitHeight, RightMargin;
  } cases[] = {
      {1, 0, 0, 1150, 2794, 110},          // 215.9 x 279.4 mm, wider than media can be
      {256, 1040, 20150, 1040, 20150, 0},  // a little longer than the printer can image
      {200, 300, 400, 300, 400, 0},        // the spooler knows fewer forms
      {256, 1040, 20250, 1040, 20000, 0}, {256, 300, 400, 300, 400, 0},
      {999, 300, 400, 300, 400, 0},       {256, 10, 10, 40, 40, 0},
  };
  for (const auto& c : cases) {
    DriverDevMode devMode;
    InitDefaultDevMode(devMode, u"Labels", model.get());
    SetDevModeParam(devMode, "PageWidth"_param, c.Width);
    SetDevModeParam(devMode, "PageHeight"_param, c.Height);
    devMode.Public.dmPaperSize = static_cast<int16_t>(c.Number);
    EXPECT_EQ(ResolvePaperSize(printer.Handle(), model.get(), &devMode),
              c.Number == 200 ? PaperSource::UnknownForm : PaperSource::FormOrSize);
    EXPECT_EQ(GetDevModeParam(devMode, "PageWidth"_param), c.FitWidth)
        << c.Number << ' ' << c.Width;
    EXPECT_EQ(GetDevModeParam(devMode, "PageHeight"_param), c.FitHeight)
        << c.Number << ' ' << c.Height;
    EXPECT_EQ(GetDevModeParam(devMode, "RightMargin"_param), c.RightMargin);
    EXPECT_EQ(devMode.Public.dmPaperSize, 256);
  }
}

TEST(LoadModel, DataFileChangesItsBaseModel) {
  InstalledPrinter printer("SPECIAL");
  printer.WriteBeside(
      ".DAT",
      "; a printer of one customer\r\n[FileInfo]\r\nName=Special 12\r\nBase=ORVK104300\r\n"
      "[Defaults]\r\nDarkness=12 \r\n[Esc]\r\nText=ignored\r\n"
      "[MemoryCards]\r\nMCSlot2=\"Card\",512,4,one,two\r\n[Barcodes]\r\nQR=0\r\nEAN13=1\r\n"
      "[Fonts]\r\nSwiss 721=Plain\r\n[About]\r\nVersion=7\r\nText1=0,20,Call us\r\n"
      "[ConstParams]\r\nSpeedUnit=" +
          std::string(400, 'u') +
          "\r\nMaxWidth =5\r\n"
          "MaxHeight=5\r\n");
  const auto model = printer.LoadModel();
  ASSERT_TRUE(model);
  EXPECT_EQ(model->PrinterName, "Special 12");
  EXPECT_EQ(model->Capabilities["AdvancedDlg"_param], kCompact);
  EXPECT_EQ(model->JobDefaults["Darkness"_param], 12);
  EXPECT_NE(GetEscapeTemplate(model.get(), "Text"_slot), "ignored");
  EXPECT_EQ(base::TextOf(model->MemoryCards[1].Name), "Card");
  EXPECT_EQ(model->MemoryCards[1].Size, 512 * 1024);
  EXPECT_EQ(base::TextOf(model->MemoryCards[1].Protocol2), "two");
  EXPECT_FALSE(FindModelBarcode(model.get(), 28));
  EXPECT_TRUE(FindModelBarcode(model.get(), 1));
  EXPECT_EQ(FontNames(*model)[0], "Plain");
  EXPECT_EQ(model->VersionText, "7");
  EXPECT_EQ(base::TextOf(model->About->Texts[0].Text), "Call us");
  EXPECT_EQ(model->Strings[2].size(), 299u);
  // A key with a blank behind it is invalid, and ends the reading of the file.
  EXPECT_NE(model->Capabilities["MaxHeight"_param], 5);
}

TEST(LoadModel, BarcodeAndCommandFonts) {
  InstalledPrinter printer("ORVT104L300");
  printer.WriteBeside(".BAR",
                      "[BARFONT0]\nID=6\nName=Bars 39\nExpansion=3\nHeight=100\nFlags=4\n"
                      "[BARFONT1]\nID=22\nName=Stack\nKind=1\nHeight=5\nWidth=8\n"
                      "[BARFONT2]\nID=24\nName=Matrix\nKind=3\nHeight=5\nWidth=8\n"
                      "[BARFONT3]\nID=11\nName=Tall\nKind=9\nUseHeight=1\nExpansion=2\n");
  printer.WriteBeside(".CMF", "[COMMAND_FONT0]\nName=Raw\nPrefixType=2\nPrefix=\\1B\\41\\zz" +
                                  std::string(600, 'p') + "\nSuffixType=1\nSuffix=\\41\n");
  auto model = printer.LoadModel();
  const size_t resident = 8;
  ASSERT_EQ(model->Fonts.size(), resident + 5);
  const struct { int Width, Height; } sizes[] = {{27, 130}, {50, 80}, {80, 50}, {4, 20}, {20, 20}};
  for (size_t i = 0; i < std::size(sizes); ++i) {
    EXPECT_EQ(model->Fonts[resident + i].Width, sizes[i].Width) << i;
    EXPECT_EQ(model->Fonts[resident + i].Height, sizes[i].Height) << i;
  }
  EXPECT_EQ(model->BarcodeFonts[1].StripTrailingSpaces, 0);
  EXPECT_EQ(model->BarcodeFonts[3].Kind, 0);
  EXPECT_EQ(model->Fonts[resident + 4].CommandFont, 0);
  EXPECT_EQ(base::TextOf(model->CommandFonts[0].Prefix).substr(0, 6),
            "\x1b"
            "A\\zzp");
  EXPECT_EQ(base::TextOf(model->CommandFonts[0].Prefix).size(), 255u);
  EXPECT_EQ(base::TextOf(model->CommandFonts[0].Suffix), "\\41");

  // Fonts in the printer's own settings replace those in the file.
  BarcodeFontRecord own{};
  own.Kind = 4;
  own.Type = 28;
  own.QR.Expansion = 6;
  own.RSS.Height = 99;
  printer.SetRecord(u"PrinterDriverData\\BarcodeFonts\\0", &own, sizeof own);
  printer.SetText("Name", u"Own QR", u"PrinterDriverData\\BarcodeFonts\\0");
  printer.SetNumber("BarcodeFontNum", 1000000, u"PrinterDriverData\\BarcodeFonts\\");
  model = printer.LoadModel();
  ASSERT_EQ(model->BarcodeFonts.size(), 1u);
  EXPECT_EQ(model->BarcodeFonts[0].RSS.Height, 0);
  EXPECT_EQ(model->Fonts[resident].Width, 60);
}

}  // namespace
}  // namespace thermdrv
