// Tests Kiaro printers with a substitute for the vendor's library, which follows a script in the
// first line of its file.
#include "base/file_lock.h"
#include "base/root_folder.h"
#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/language/brands/kiaro/sdk_errors.h"
#include "monitors/language/brands/tests/brand_port.h"
#include "platform/driver_details.h"

namespace vlm::testing {
namespace {

struct Kiaro : BrandPort {
  // Installs the substitute library with its script, which has the main status, error, warning and
  // extra codes in hexadecimal, and the model's letter.
  void Install(TwoWayProtocolCode code, const std::string& script) {
    const auto library = base::RootFolder() / "CFLib.dll",
               ini = base::RootFolder() / "Maker OP.ini";
    if (!std::filesystem::exists(library)) std::filesystem::create_symlink(KIARO_TEST_SDK, library);
    base::WriteFileSafely(ini, script + "\r\nsecond line");
    EXPECT_TRUE(platform::SetDriverDetails(
        {u"Thermal",
         u"Maker",
         {u"/other/Thermal.ini", base::ToUtf16(ini.native()), base::ToUtf16(library.native())}}));
    Connect(code, {}, u"USB1");
  }
};

TEST_F(Kiaro, TellsItsStatusThroughTheLibrary) {
  const struct {
    TwoWayProtocolCode Code;
    const char* Script;
    int32_t Status;
    int16_t FirstWord;
    bool Prints;
  } cases[] = {
      {29, "4 0 0 0 X", -3, -3, true},          {29, "a 2002 0 0 X", 1023, 1023, false},
      {30, "80000003 0 401 0 W", 3, 104, true}, {29, "b 3850 0 0 X", 1073, 1073, false},
      {38, "a 2001 0 0 X", 1500, 1500, false},  {38, "80000001 0 5ff 0 X", 1, 123, true},
      {38, "1 0 0 0 W", 1, 1, false},           {29, "1 101 0 7 X", 1, 1, true},
      {29, "c 0 0 0 X", -1, -1, true},
  };
  FPatience = 1000;
  for (const auto& [code, script, status, firstWord, prints] : cases) {
    SCOPED_TRACE(script);
    Install(code, script);
    const PrinterStatusRecord record = AskStatus();
    EXPECT_EQ(record.Status, status);
    EXPECT_EQ(record.StatusWords[0], firstWord);
    EXPECT_EQ(record.StatusWords[15], 11);  // a long list must not overwrite the levels
    EXPECT_EQ(record.StatusWords[18], 10);
    EXPECT_EQ(Print(Header() + "label"), prints);
  }
}

TEST_F(Kiaro, HasNoStatusWithoutAWorkingLibrary) {
  Install(29, "nonsense");
  EXPECT_EQ(AskStatus().Status, -1);
  EXPECT_TRUE(
      base::FileLock::Try(base::RootFolder() / "locks/QuickLabelSystems.KiaroMaintenanceUtility"));

  Install(29, "1 0 0 0 X");
  const auto relative = std::filesystem::relative(base::RootFolder()) / "CFLib.dll";
  EXPECT_TRUE(platform::SetDriverDetails(
      {u"Thermal",
       u"Maker",
       {u"/other/Thermal.ini", base::ToUtf16((base::RootFolder() / "Maker OP.ini").native()),
        base::ToUtf16(relative.native())}}));
  EXPECT_EQ(AskStatus().Status, -1);
  EXPECT_EQ(SdkErrorText(0x30002058), "W_REOPEN_PORT");
}

}  // namespace
}  // namespace vlm::testing
