#include <gtest/gtest.h>

#include "base/little_endian.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/render/entry/documents.h"
#include "driver/render/entry/escapes.h"
#include "driver/render/testing/test_device.h"
#include "platform/library.h"
#include "platform/testing/print.h"

namespace thermdrv {
namespace {

using namespace platform;
using namespace std::string_view_literals;
using testing::TestDevice;

std::span<const uint8_t> Input(std::string_view bytes) {
  return {reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()};
}

void* Exported(const char* name) {
  return LoadFunction(u"thermdrv64", name);
}

TEST(Driver, TheLibraryShowsItsEntryPointsAndModels) {
  const auto enable = reinterpret_cast<EnableDriverFunction>(Exported(kDriverEntryPoint));
  ASSERT_TRUE(enable);
  DRVENABLEDATA data;
  EXPECT_FALSE(enable(0x1FFFF, sizeof data, &data));
  EXPECT_EQ(GetLastError(), ERROR_BAD_DRIVER_LEVEL);
  EXPECT_FALSE(enable(0x20000, sizeof data - 1, &data));
  ASSERT_TRUE(enable(0x20000, sizeof data, &data));
  EXPECT_EQ(data.c, 30u);

  const char* oem = nullptr;
  EXPECT_TRUE(reinterpret_cast<decltype(&InstallDefine)>(Exported("InstallDefine"))(107, &oem));
  EXPECT_STREQ(oem, "318");
  for (const char* name : {"GetCDatStructure", "DrvDisableDriver", "DrvQueryDriverInfo"})
    EXPECT_TRUE(Exported(name)) << name;
}

TEST(DeviceContext, SettingsThatWereChangedWithoutTheirChecksumGiveWayToThePrinters) {
  TestDevice device;
  device.Printer().KeepDefaults(device.DevModeWith({{"Darkness"_param, 3}}));
  for (const auto& [trailer, darkness] : {std::pair{1, 3}, {3, 7}, {9, 7}}) {
    DriverDevMode devMode = device.DevModeWith({{"PageHeight"_param, 254}});
    SetDevModeParam(devMode, "Darkness"_param, 7);
    devMode.Private.TrailerVersion = trailer;
    ASSERT_TRUE(device.Open(devMode));
    EXPECT_EQ(device->Param("Darkness"_param), darkness) << trailer;
    EXPECT_EQ(device->Param("PageHeight"_param), 300) << "the public part holds in any case";
  }
  EXPECT_EQ(device->Port, PortKind::Lpt);
  EXPECT_EQ(device->Param("Version"_param), 5116);
}

TEST(Documents, GoOnAcrossAChangeOfSettings) {
  TestDevice device;
  device.StartPage({{"Quantity"_param, 3}});
  ASSERT_TRUE(device.Engine().EndPage());
  ASSERT_TRUE(device.Engine().Reset(testing::BytesOf(device.DevModeWith({{"Quantity"_param, 2}}))));
  device.SetTemplate("EndPage"_slot, "<{JobName()} {PageNum} {PageNumInBatch} {Quantity}>");
  ASSERT_TRUE(device.Engine().StartPage());
  EXPECT_NE(device.EndDocument().find("<Test 3 0 2>"), std::string::npos);
}

TEST(Documents, ANameCannotEndTheCommandThatHoldsIt) {
  TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith()));
  device.Engine().StartDoc(u"a\r\nA 9\x1B##" + std::u16string(40, u'x'));
  device.Engine().StartPage();
  EXPECT_NE(device.EndDocument().find("J a  A 9 ##" + std::string(22, 'x') + "\r\n"),
            std::string::npos);
}

TEST(Documents, AFailedWriteFailsThePageAndTheDocument) {
  TestDevice device;
  device.StartPage();
  device.FailWrites();
  EXPECT_FALSE(DrvSendPage(device.Band()));
  EXPECT_FALSE(DrvStartPage(device.Band()));
  EXPECT_FALSE(DrvEndDoc(device.Band(), 0));
  EXPECT_FALSE(DrvStartPage(nullptr));
  EXPECT_EQ(GetLastError(), ERROR_INVALID_PARAMETER);
}

TEST(Documents, TheEngineDiscardsAJobThatCouldNotBeWritten) {
  for (const bool failsAtItsEnd : {false, true}) {
    TestDevice device;
    device.StartPage();
    device.SetTemplate("EndDoc"_slot, "end");
    if (failsAtItsEnd) device.Engine().EndPage();
    ASSERT_EQ(platform::testing::CountJobs(u"Labels"), 1u);
    device.FailWrites();
    EXPECT_FALSE(device.Engine().EndDoc());
    EXPECT_EQ(platform::testing::CountJobs(u"Labels"), 0u);
  }
}

TEST(Documents, NothingOfAnAbortedPageReachesTheNextDocument) {
  TestDevice device;
  device.StartPage();
  const std::string blank = device.EndDocument();

  device.Engine().StartDoc(u"Aborted");
  device.Engine().StartPage();
  device.Engine().FillRect({0, 0, 9, 9}, {});
  // Makes the engine pass its recorded drawing to the driver.
  device.Engine().Escape(GETTECHNOLOGY, {});
  device.Engine().AbortDoc();
  device.TakeOutput();

  device.Engine().StartDoc(u"Test");
  device.Engine().StartPage();
  EXPECT_EQ(device.EndDocument(), blank);
}

TEST(Escapes, AnswerWhatIsSupported) {
  TestDevice device;
  device.StartPage();
  device.Set("MaxCopies"_param, 500);
  const std::tuple<uint32_t, std::string_view, int32_t> cases[] = {
      {QUERYESCSUPPORT, "\x13\0"sv, 1},
      {QUERYESCSUPPORT, "\x11\0"sv, 500},
      {QUERYESCSUPPORT, "\x12\0"sv, 0},
      {QUERYESCSUPPORT, "\x13", -1},
      {SETCOPYCOUNT, "\1", -1},
      {GETTECHNOLOGY, "", 0},
      {PASSTHROUGH, "", -1},
      {PASSTHROUGH, "\x09\0short"sv, -1},
      {300, "", 0},
      {1023, "", -1},
  };
  for (const auto& [escape, input, answer] : cases)
    EXPECT_EQ(device.Engine().Escape(escape, Input(input)), answer) << escape;

  std::array<uint8_t, 7> output;
  EXPECT_EQ(device.Engine().Escape(GETTECHNOLOGY, {}, output), 1);
  EXPECT_STREQ(reinterpret_cast<char*>(output.data()), "Raster");
  for (const auto& [input, copies] : {std::pair{"\0\0\0\0"sv, 1}, {"\0\0\1\0"sv, 500}}) {
    EXPECT_EQ(device.Engine().Escape(SETCOPYCOUNT, Input(input), output), 1);
    EXPECT_EQ(base::LoadLe<int32_t>(output.data()), copies);
    EXPECT_EQ(device->Param("Quantity"_param), copies);
  }
}

TEST(Escapes, RawDataIsTheWholeJob) {
  TestDevice device;
  device.StartPage();
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, Input("\5\0A 1\r\nrest"sv)), 5);
  EXPECT_EQ(device.EndDocument(), "A 1\r\n");
}

TEST(Escapes, APrivateRecordIsAnsweredInPlace) {
  TestDevice device;
  ASSERT_TRUE(device.Open(device.DevModeWith({}, true)));
  // The words are the length, the sub-function, the result, and a record that queries the support
  // for graphics.
  std::array<uint16_t, 6> words = {40000, 13, 0, 6, 0, 9};
  const std::span bytes(reinterpret_cast<uint8_t*>(words.data()), sizeof words);
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, bytes, bytes.first(10)), -1);
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, bytes, bytes), 32767);
  EXPECT_EQ(words, (std::array<uint16_t, 6>{40000, 13, 1, 6, 1, 1000}));

  words[0] = 4;
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, bytes, bytes), 4);
  EXPECT_EQ(words[2], 0xFFFF) << "this length says that no record follows";
  words[1] = 99;
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, bytes), 0);
  words[1] = 0x8000;
  EXPECT_EQ(device.Engine().Escape(PASSTHROUGH, bytes), 1);
}

}  // namespace
}  // namespace thermdrv
