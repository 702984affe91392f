#include <gtest/gtest.h>

#include <string>

#include "base/testing/temporary_root.h"
#include "platform/spooler.h"
#include "platform/tests/ask.h"

namespace platform {
namespace {

using testing::Ask;

class PrinterSettings : public ::testing::Test {
 protected:
  PrinterSettings() {
    EXPECT_TRUE(
        AddPrinterDriverW({u"Thermal", u"libthermdrv.so", u"/models/PR1.DAT", u"ui.so", nullptr}));
    EXPECT_TRUE(
        AddPrinterW({.pPrinterName = u"Office", .pPortName = u"LPT1:", .pDriverName = u"Thermal"}));
    EXPECT_TRUE(OpenPrinterW(u"OFFICE", &FPrinter));
  }
  ~PrinterSettings() override { EXPECT_TRUE(ClosePrinter(FPrinter)); }

  auto Info() {
    return Ask<PRINTER_INFO_2>([&](void* buffer, uint32_t size, uint32_t* needed) {
      return GetPrinterW(FPrinter, buffer, size, needed);
    });
  }

  base::testing::TemporaryRoot FRoot;
  Handle FPrinter = nullptr;
};

TEST_F(PrinterSettings, KeepsDriverDevModeWithItsPrivatePart) {
  EXPECT_EQ(Info()->pDevMode->dmSize, sizeof(DEVMODEW));
  struct {
    DEVMODEW Public{};
    char Private[1533]{};
  } own;
  own.Public.dmSize = sizeof(DEVMODEW);
  own.Public.dmDriverExtra = sizeof own.Private;
  own.Private[1532] = '4';
  EXPECT_TRUE(SetPrinterW(FPrinter, {.pComment = u"first floor", .pDevMode = &own.Public}));
  EXPECT_EQ(DocumentPropertiesW(FPrinter, u"Office", nullptr, 0, 0), 1753);
  decltype(own) back;
  EXPECT_GE(DocumentPropertiesW(FPrinter, u"Office", &back.Public, sizeof back, DM_OUT_BUFFER), 0);
  EXPECT_EQ(back.Private[1532], '4');
  const auto info = Info();
  EXPECT_EQ(std::u16string(info->pComment), u"first floor");
  EXPECT_EQ(std::u16string(info->pPortName), u"LPT1:");
  EXPECT_EQ(reinterpret_cast<const char*>(info->pDevMode)[1752], '4');
}

TEST_F(PrinterSettings, KeepsPrinterData) {
  const uint32_t count = 1;
  char record[236] = "Vellum";
  EXPECT_EQ(SetPrinterDataExW(FPrinter, u"PrinterDriverData\\Papers\\0", u"Data", REG_BINARY,
                              record, 236),
            0u);
  EXPECT_EQ(SetPrinterDataExW(FPrinter, u"PrinterDriverData\\Papers\\", u"StockNum", REG_DWORD,
                              &count, 4),
            0u);
  EXPECT_EQ(SetPrinterDataW(FPrinter, u"NumZeros", REG_DWORD, &count, 4), 0u);

  uint32_t type = 0, needed = 0, number = 0;
  EXPECT_EQ(GetPrinterDataW(FPrinter, u"numzeros", &type, &number, 4, &needed), 0u);
  EXPECT_EQ(type, REG_DWORD);
  EXPECT_EQ(number, 1u);
  char back[236];
  EXPECT_EQ(GetPrinterDataExW(FPrinter, u"PrinterDriverData\\Papers\\0", u"Data", &type, back, 235,
                              &needed),
            ERROR_MORE_DATA);
  EXPECT_EQ(needed, 236u);
  EXPECT_EQ(GetPrinterDataExW(FPrinter, u"PrinterDriverData\\Papers\\0", u"Data", &type, back, 236,
                              &needed),
            0u);
  EXPECT_STREQ(back, "Vellum");
  EXPECT_EQ(GetPrinterDataW(FPrinter, u"Missing", &type, &number, 4, &needed),
            ERROR_FILE_NOT_FOUND);

  EXPECT_EQ(DeletePrinterKeyW(FPrinter, u"PrinterDriverData\\Papers\\"), 0u);
  EXPECT_EQ(GetPrinterDataExW(FPrinter, u"PrinterDriverData\\Papers\\0", u"Data", &type, back, 236,
                              &needed),
            ERROR_FILE_NOT_FOUND);
  EXPECT_EQ(DeletePrinterKeyW(FPrinter, u"\\"), ERROR_INVALID_PARAMETER);
  EXPECT_TRUE(Info()->pPrinterName);
}

TEST_F(PrinterSettings, NumbersFormsByTheirPlace) {
  uint32_t count = 0;
  const auto forms = [&] {
    return Ask<FORM_INFO_1>([&](void* buffer, uint32_t size, uint32_t* needed) {
      return EnumFormsW(FPrinter, 1, buffer, size, needed, &count);
    });
  };
  EXPECT_EQ(forms()[0].Size.cx, 215900);
  EXPECT_EQ(std::u16string(forms()[8].pName), u"A4");
  const uint32_t builtIn = count;
  const auto add = [&](const char16_t* name) {
    return AddFormW(FPrinter, {.Flags = 2, .pName = name, .Size = {50000, 30000}});
  };
  EXPECT_TRUE(add(u"Zebra crossing"));
  EXPECT_TRUE(add(u"Address"));
  EXPECT_FALSE(add(u"address"));
  EXPECT_FALSE(add(u"Letter"));
  const auto all = forms();
  EXPECT_EQ(count, builtIn + 2);
  EXPECT_EQ(std::u16string(all[builtIn].pName), u"Zebra crossing");
  EXPECT_EQ(all[builtIn + 1].Size.cy, 30000);
  EXPECT_TRUE(DeleteFormW(FPrinter, u"Zebra crossing"));
  EXPECT_EQ(std::u16string(forms()[builtIn].pName), u"Address");
  EXPECT_FALSE(DeleteFormW(FPrinter, u"A4"));
}

TEST_F(PrinterSettings, RefusesWhatIsNotThere) {
  EXPECT_FALSE(
      AddPrinterW({.pPrinterName = u"office", .pPortName = u"LPT1:", .pDriverName = u"Thermal"}));
  EXPECT_EQ(GetLastError(), ERROR_PRINTER_ALREADY_EXISTS);
  EXPECT_FALSE(
      AddPrinterW({.pPrinterName = u"Other", .pPortName = u"LPT1:", .pDriverName = u"None"}));
  EXPECT_EQ(GetLastError(), ERROR_UNKNOWN_PRINTER_DRIVER);
  EXPECT_FALSE(DeletePrinterDriverW(u"Thermal"));
  Handle other = nullptr;
  EXPECT_FALSE(OpenPrinterW(u"Other", &other));
  EXPECT_TRUE(DeletePrinter(FPrinter));
  const uint32_t number = 1;
  EXPECT_EQ(SetPrinterDataW(FPrinter, u"NumZeros", REG_DWORD, &number, 4),
            ERROR_INVALID_PRINTER_NAME);
  EXPECT_FALSE(OpenPrinterW(u"Office", &other));
  EXPECT_TRUE(DeletePrinterDriverW(u"Thermal"));
}

}  // namespace
}  // namespace platform
