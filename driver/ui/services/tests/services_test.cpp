#include "driver/ui/printer/printer_values.h"
#include "driver/ui/services/devmode_services.h"
#include "driver/ui/services/installation.h"
#include "driver/ui/testing/test_printer.h"

namespace thermui::testing {

using namespace platform;

TEST(Installation, StoresDefaultsWithTheProtocolAndAnUpgradeClaimsOldForms) {
  TestPrinter printer;
  EXPECT_EQ(printer.DevMode.Private.ProtocolCode, 10);
  ASSERT_TRUE(AddFormW(printer.Handle(), {0, u"50 x 25 mm", {1, 1}, {}}));
  PrinterDataChange change;
  change.SetSwitch("Forms", 1);
  change.Store(printer.Handle());
  const DRIVER_UPGRADE_INFO_1 upgrade{u"Labels"};
  EXPECT_TRUE(DrvUpgradePrinter(1, &upgrade));
  std::vector<FORM_INFO_1> forms(1000);
  uint32_t needed = 0, count = 0;
  ASSERT_TRUE(
      EnumFormsW(printer.Handle(), 1, forms.data(), 1000 * sizeof forms[0], &needed, &count));
  const FORM_INFO_1& fourth = forms[count - 12 + 3];
  EXPECT_EQ(std::u16string(fourth.pName), u"50 x 25 mm");
  EXPECT_EQ(std::tuple(fourth.Flags, fourth.Size.cx), std::tuple(2u, 50000));
}

TEST(DevQueryPrintEx, TellsTheFirstFault) {
  TestPrinter printer;
  const auto fault = [&](std::function<void(DriverDevMode&)> change, uint32_t room = 100) {
    DriverDevMode devMode = printer.DevMode;
    change(devMode);
    char16_t text[100] = u"";
    DEVQUERYPRINT_INFO info{1, printer.Handle(), &devMode.Public, text, room, 0};
    const bool printable = DevQueryPrintEx(&info);
    EXPECT_EQ(printable, info.cchNeeded == 0);
    return std::u16string(text);
  };
  EXPECT_EQ(fault([](DriverDevMode& d) { SetDevModeParam(d, "Quantity"_param, 40000); }), u"");
  EXPECT_EQ(fault([](DriverDevMode& d) { d.Public.dmOrientation = d.Public.dmCopies = 0; }),
            u"Invalid orientation.");
  EXPECT_EQ(fault([](DriverDevMode& d) { d.Public.dmPaperSize = 255; }),
            u"Paper not loaded in the device");
  EXPECT_EQ(fault([](DriverDevMode& d) { d.Public.dmPaperWidth = 0; }), u"Invalid Paper Size");
  EXPECT_EQ(fault([](DriverDevMode& d) { SetDevModeParam(d, "Quantity"_param, 100000); }),
            u"Invalid number of copies.");
  EXPECT_EQ(fault([](DriverDevMode& d) { d.Public.dmYResolution = 300; }, 12), u"Invalid res");
}

TEST(DrvConvertDevMode, LeavesTooSmallABufferAloneAndRefusesADamagedDevMode) {
  TestPrinter printer;
  StampDevModeChecksum(printer.DevMode.Public);
  DriverDevMode output = printer.DevMode;
  output.Private.Checksum = 1;
  for (const auto& [mode, needed] :
       {std::pair{CDM_DRIVER_DEFAULT, 1753u}, {CDM_CONVERT351, 1721u}}) {
    uint32_t size = 1000;
    EXPECT_FALSE(
        DrvConvertDevMode(u"Labels", &printer.DevMode.Public, &output.Public, &size, mode));
    EXPECT_EQ(std::tuple(GetLastError(), size), std::tuple(ERROR_INSUFFICIENT_BUFFER, needed));
    EXPECT_EQ(output.Private.Checksum, 1);
  }
  uint32_t size = sizeof output;
  printer.SetParam("Darkness"_param, 3);
  EXPECT_FALSE(
      DrvConvertDevMode(nullptr, &printer.DevMode.Public, &output.Public, &size, CDM_CONVERT));
  EXPECT_EQ(GetLastError(), ERROR_INVALID_DATA);
  // The DEVMODE of a label program needs no correct checksum.
  printer.DevMode.Private.TrailerVersion = 3;
  EXPECT_TRUE(
      DrvConvertDevMode(nullptr, &printer.DevMode.Public, &output.Public, &size, CDM_CONVERT));
  EXPECT_EQ(GetDevModeParam(output, "Darkness"_param), 3);
  EXPECT_TRUE(CheckDevModeChecksum(output.Public));
}

TEST(DeviceCapabilities, AnswerFromTheModelAndTheDevMode) {
  TestPrinter printer;
  printer.SetParam("Orientation"_param, 2);
  const auto ask = [&](DeviceCapability capability, void* output = nullptr, uint32_t size = 0) {
    return DeviceCapabilitiesW(printer.Handle(), capability, output, size, &printer.DevMode.Public);
  };
  EXPECT_EQ(ask(DC_SIZE), -1);
  StampDevModeChecksum(printer.DevMode.Public);
  EXPECT_EQ(ask(DC_ORIENTATION), 270);
  EXPECT_EQ(ask(DC_COPIES), 99999);
  EXPECT_EQ(ask(DC_MAXEXTENT), 0x7FFF << 16 | 1150);
  char16_t names[13][64];
  EXPECT_EQ(ask(DC_PAPERNAMES, names, sizeof names - 1), -1);
  ASSERT_EQ(ask(DC_PAPERNAMES, names, sizeof names), 13);
  EXPECT_EQ(std::u16string(names[0]), u"25 x 15 mm");
  EXPECT_EQ(std::u16string(names[12]), u"User defined");
}

}  // namespace thermui::testing
