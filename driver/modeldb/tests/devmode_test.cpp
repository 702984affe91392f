#include <gtest/gtest.h>

#include <cstring>
#include <random>

#include "driver/modeldb/devmode/device_params.h"
#include "driver/modeldb/devmode/device_state.h"
#include "driver/modeldb/devmode/driver_devmode.h"
#include "driver/modeldb/devmode/private_part.h"
#include "driver/modeldb/merge/merge_devmode.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/parameters/families.h"

namespace thermdrv {
namespace {

using platform::DEVMODEW;

std::unique_ptr<PrinterModel> SmallModel() {
  auto model = std::make_unique<PrinterModel>();
  model->PrinterName = "TX300";
  auto& capabilities = model->Capabilities;
  capabilities["AdvancedDlg"_param] = kIndustrial;
  capabilities["MaxCopies"_param] = 99999;
  capabilities["MinWidth"_param] = 100;
  capabilities["MaxWidth"_param] = 1056;
  capabilities["MinHeight"_param] = 50;
  capabilities["MaxHeight"_param] = 20000;
  auto& defaults = model->JobDefaults;
  defaults["PageWidth"_param] = 1000;
  defaults["PageHeight"_param] = 500;
  defaults["HDPI"_param] = defaults["VDPI"_param] = 300;
  defaults["Quantity"_param] = 1;
  defaults["Darkness"_param] = 12;
  return model;
}

DriverDevMode DefaultDevMode(const PrinterModel& model) {
  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Label printer", &model);
  return devMode;
}

// An own DEVMODE as an older build wrote it, with fewer parameters.
std::vector<uint64_t> WithParamCount(const DriverDevMode& devMode, int count) {
  constexpr size_t kParamsAt = offsetof(DriverDevMode, Private.Params);
  const auto* const bytes = reinterpret_cast<const char*>(&devMode);
  std::string older(bytes, kParamsAt + 4 * count);
  older.append(bytes + kParamsAt + 4 * 118, bytes + kDriverDevModeSize);
  std::vector<uint64_t> buffer(older.size() / 8 + 1);
  std::memcpy(buffer.data(), older.data(), older.size());
  auto* const header = reinterpret_cast<DEVMODEW*>(buffer.data());
  header->dmDriverExtra = static_cast<uint16_t>(older.size() - kPublicSize);
  std::memcpy(reinterpret_cast<char*>(buffer.data()) + older.size() - 61, &count, 2);
  StampDevModeChecksum(*header);
  return buffer;
}

TEST(DevMode, DefaultsComeFromTheModel) {
  const auto model = SmallModel();
  model->Capabilities["BiDir"_param] = 12;
  model->JobDefaults["Switch1"_param] = 1;
  model->JobDefaults["Orientation"_param] = 3;
  DriverDevMode devMode = DefaultDevMode(*model);
  EXPECT_EQ(devMode.Public.dmPaperWidth, 1000);
  EXPECT_EQ(devMode.Public.dmOrientation, DMORIENT_LANDSCAPE);
  EXPECT_EQ(devMode.Private.Flip180, 1);
  EXPECT_EQ(devMode.Private.Family, kIndustrial);
  EXPECT_EQ(devMode.Private.ProtocolCode, 2);
  EXPECT_STREQ(devMode.Private.ModelName, "TX300");
  EXPECT_TRUE(IsDriverDevMode(devMode.Public));

  // The flag and the private-mode word may change without a new checksum, a setting may not.
  EXPECT_TRUE(CheckDevModeChecksum(devMode.Public));
  devMode.Private.Flip180 = 0;
  devMode.Private.TrailerVersion = 3;
  EXPECT_TRUE(CheckDevModeChecksum(devMode.Public));
  devMode.Private.Params[8] = 13;
  EXPECT_FALSE(CheckDevModeChecksum(devMode.Public));
}

TEST(DevMode, ChecksumOverTheFlagsIsAcceptedToo) {
  DriverDevMode devMode = DefaultDevMode(*SmallModel());
  const uint16_t written = devMode.Private.Checksum;
  devMode.Private.Flip180 = 1;
  devMode.Private.Checksum = 0;
  devMode.Private.Checksum = Crc16Update(&devMode.Private, sizeof devMode.Private, 0);
  uint16_t checksum = 0;
  EXPECT_TRUE(CheckDevModeChecksum(devMode.Public, &checksum));
  EXPECT_EQ(checksum, written);
}

TEST(DevMode, ParametersAndPublicFieldsAgree) {
  DriverDevMode devMode = DefaultDevMode(*SmallModel());
  const struct {
    int Number;
    int32_t Set, Get;
    int16_t DEVMODEW::*Field;
    int Public;
  } cases[] = {
      {"PageWidth"_param, 40000, 40000, &DEVMODEW::dmPaperWidth, -25536},
      {"VDPI"_param, 600, 600, &DEVMODEW::dmYResolution, 600},
      {"Orientation"_param, 3, 3, &DEVMODEW::dmOrientation, DMORIENT_LANDSCAPE},
      {"Orientation"_param, -1, 1, &DEVMODEW::dmOrientation, DMORIENT_LANDSCAPE},
      {"Quantity"_param, 500, 500, &DEVMODEW::dmCopies, 500},
      {"Quantity"_param, 32768, 32768, &DEVMODEW::dmCopies, -32768},
      {"Quantity"_param, 40000, 40000, &DEVMODEW::dmCopies, -25536},
  };
  for (const auto& c : cases) {
    SetDevModeParam(devMode, c.Number, c.Set);
    EXPECT_EQ(GetDevModeParam(devMode, c.Number), c.Get) << c.Set;
    EXPECT_EQ(devMode.Public.*c.Field, c.Public) << c.Set;
  }
  for (const int unknown : {99, 299, 418, 450, 454}) {
    SetDevModeParam(devMode, unknown, 1);
    EXPECT_EQ(GetDevModeParam(devMode, unknown), kParamNotSet) << unknown;
  }
  SetDevModeParam(devMode, "DefaultProduction"_param, 1);
  EXPECT_EQ(GetDevModeParam(devMode, "MemorySize"_param), 9999999);
  SetDevModeParam(devMode, "MCSlotSize2"_param, 512);
  SetDevModeParam(devMode, "MCSlotSize4"_param, 2048);
  EXPECT_EQ(GetDevModeParam(devMode, "MemorySize"_param), 512);
}

TEST(DevMode, CarriesSettingsOfOlderBuilds) {
  const auto model = SmallModel();
  DriverDevMode older = DefaultDevMode(*model);
  for (int number = 380; number <= 393; ++number) SetDevModeParam(older, number, number);
  const auto buffer = WithParamCount(older, 94);
  const auto& source = *reinterpret_cast<const DEVMODEW*>(buffer.data());
  ASSERT_TRUE(IsDriverDevMode(source));

  DriverDevMode devMode = DefaultDevMode(*model);
  EXPECT_EQ(CopyPublicDevMode(&source, &devMode.Public), 220);
  EXPECT_EQ(GetDevModeParam(devMode, 380), 383);
  EXPECT_EQ(GetDevModeParam(devMode, 390), 393);
  EXPECT_EQ(GetDevModeParam(devMode, 391), 380);
  EXPECT_EQ(GetDevModeParam(devMode, 394), 0);
  EXPECT_TRUE(CheckDevModeChecksum(devMode.Public));
}

TEST(DevMode, PublicPartsOfAnySizeAreCopied) {
  const DriverDevMode source = DefaultDevMode(*SmallModel());
  for (const auto& [size, version] : {std::pair{188, 0x320}, {212, 0x400}, {220, 0x401}}) {
    // The buffer has exactly the stated size, so that the sanitizer detects reading beyond its end.
    std::vector<char> bytes(size);
    auto& older = *reinterpret_cast<DEVMODEW*>(bytes.data());
    older.dmSize = static_cast<uint16_t>(size);
    older.dmDriverVersion = 7;
    EXPECT_EQ(CopyPublicDevMode(&source.Public, &older), size);
    EXPECT_EQ(older.dmSpecVersion, version);
    EXPECT_EQ(older.dmDriverVersion, 7);
    EXPECT_EQ(older.dmPaperWidth, 1000);
    DriverDevMode back = DefaultDevMode(*SmallModel());
    older.dmPaperWidth = 900;
    EXPECT_EQ(CopyPublicDevMode(&older, &back.Public), size);
    EXPECT_EQ(back.Public.dmPaperWidth, 900);
    EXPECT_EQ(back.Public.dmSize, 220);
  }
}

TEST(DevMode, SettingsStayWithTheirKindOfPrinter) {
  const auto model = SmallModel();
  for (const int family : {210, 200}) {
    model->Capabilities["AdvancedDlg"_param] = family;
    DriverDevMode source = DefaultDevMode(*model);
    std::strcpy(source.Private.ModelName, "OTHER");
    source.Private.TrailerVersion = 3;
    source.Private.Flip180 = 1;
    SetDevModeParam(source, "Darkness"_param, 30);
    DriverDevMode devMode = DefaultDevMode(*model);
    EXPECT_EQ(CarryPrivatePart(source.Public, devMode.Public), family == 210);
    EXPECT_EQ(GetDevModeParam(devMode, "Darkness"_param), family == 210 ? 30 : 12);
    EXPECT_EQ(devMode.Private.TrailerVersion, 3);
    EXPECT_EQ(devMode.Private.Flip180, 1);
  }
}

class DevModeMerging : public testing::Test {
 protected:
  void Merge(const DriverDevMode& incoming) {
    MergeDevMode(FDevMode.Public, incoming.Public, nullptr, FModel.get());
    EXPECT_TRUE(CheckDevModeChecksum(FDevMode.Public));
  }
  int32_t Setting(int number) const { return GetDevModeParam(FDevMode, number); }

  // Returns a DEVMODE as an application without knowledge of the driver would fill it in.
  static DriverDevMode Foreign(uint32_t fields) {
    DriverDevMode devMode{};
    devMode.Public.dmSpecVersion = kSpecVersion;
    devMode.Public.dmSize = kPublicSize;
    devMode.Public.dmFields = fields;
    return devMode;
  }

  std::unique_ptr<PrinterModel> FModel = SmallModel();
  DriverDevMode FDevMode = DefaultDevMode(*FModel);
};

TEST_F(DevModeMerging, UnmarkedFieldsHoldNothing) {
  DriverDevMode foreign = Foreign(platform::DM_ORIENTATION);
  foreign.Public.dmOrientation = DMORIENT_LANDSCAPE;
  Merge(foreign);
  EXPECT_EQ(Setting("PageWidth"_param), 1000);
  EXPECT_EQ(Setting("PageHeight"_param), 500);
  EXPECT_EQ(Setting("Orientation"_param), 1);
  EXPECT_EQ(Setting("HDPI"_param), 300);

  foreign = Foreign(platform::DM_PAPERWIDTH);
  foreign.Public.dmPaperWidth = 800;
  Merge(foreign);
  EXPECT_EQ(Setting("PageWidth"_param), 800);
  EXPECT_EQ(Setting("PageHeight"_param), 500);
}

TEST_F(DevModeMerging, CopiesStayWithinTheModel) {
  const struct {
    int32_t Own;     // as stored by the user interface
    int16_t Public;  // as changed later by an application; 0 if unchanged
    int32_t Result;
  } cases[] = {{5, 0, 5},         {-3, 0, 1},    {40000, 0, 40000}, {100000, 0, 99999},
               {65537, 0, 65537}, {40000, 7, 7}, {5, -1, 1}};
  for (const auto& c : cases) {
    DriverDevMode own = DefaultDevMode(*FModel);
    SetDevModeParam(own, "Quantity"_param, c.Own);
    if (c.Public != 0) own.Public.dmCopies = c.Public;
    Merge(own);
    EXPECT_EQ(Setting("Quantity"_param), c.Result) << c.Own << ' ' << c.Public;
    EXPECT_EQ(FDevMode.Private.Params[5], c.Result);
  }
  // An application counts its copies itself.
  SetDevModeParam(FDevMode, "Quantity"_param, 5);
  DriverDevMode foreign = Foreign(platform::DM_COPIES);
  foreign.Public.dmCopies = 3;
  Merge(foreign);
  EXPECT_EQ(Setting("Quantity"_param), 5);
  foreign.Public.dmCopies = 0;
  Merge(foreign);
  EXPECT_EQ(Setting("Quantity"_param), 1);
}

TEST_F(DevModeMerging, PublicFieldsWinAndTheModelDecidesItsOwn) {
  DriverDevMode own = DefaultDevMode(*FModel);
  SetDevModeParam(own, "Darkness"_param, 20);
  own.Public.dmPaperWidth = 700;  // the private copy still contains 1000
  own.Public.dmPrintQuality = 1200;
  own.Private.Family = 200;
  own.Private.ProtocolCode = 99;
  own.Private.DocumentSettings = 1;
  Merge(own);
  EXPECT_EQ(Setting("Darkness"_param), 20);
  EXPECT_EQ(FDevMode.Private.Params[0], 700);
  EXPECT_EQ(Setting("HDPI"_param), 300);
  EXPECT_EQ(FDevMode.Private.Family, kIndustrial);
  EXPECT_EQ(FDevMode.Private.ProtocolCode, 0);
  EXPECT_EQ(FDevMode.Private.DocumentSettings, 1);
}

TEST_F(DevModeMerging, OldBuildsHadNoMargins) {
  for (int number = 386; number <= 389; ++number) SetDevModeParam(FDevMode, number, 20);
  const auto older = WithParamCount(FDevMode, 89);
  MergeDevMode(FDevMode.Public, *reinterpret_cast<const DEVMODEW*>(older.data()), nullptr,
               FModel.get());
  for (int number = 386; number <= 389; ++number) EXPECT_EQ(Setting(number), 0);
}

// A damaged DEVMODE must neither cause reading outside it nor make the driver's own DEVMODE
// invalid.
TEST_F(DevModeMerging, SurvivesHostileDevModes) {
  std::mt19937 random(20240607);
  const char* const seconds = std::getenv("MODELDB_FUZZ_SECONDS");
  const auto end =
      std::chrono::steady_clock::now() + std::chrono::seconds(seconds ? atoi(seconds) : 0);
  for (int round = 0; round < 3000 || std::chrono::steady_clock::now() < end; ++round) {
    DriverDevMode source = DefaultDevMode(*FModel);
    if (random() % 2) {
      const auto extra = static_cast<uint16_t>(random() % 3 ? 29 + random() % 1600 : random());
      source.Public.dmDriverExtra = extra;
    }
    // The buffer has exactly the stated size, so that the sanitizer detects reading beyond its end.
    const size_t size = kPublicSize + source.Public.dmDriverExtra;
    std::vector<char> bytes(size);
    std::memcpy(bytes.data(), &source, std::min(size, kDriverDevModeSize));
    if (size > 240) std::memcpy(&bytes[size - 61], &source.Private.ParamCount, 61);
    for (unsigned i = random() % 12; i > 0; --i)
      bytes[random() % 3 && size > 240 ? size - 1 - random() % 61 : 72 + random() % (size - 72)] =
          static_cast<char>(random());
    const auto& incoming = *reinterpret_cast<const DEVMODEW*>(bytes.data());
    if (incoming.dmSize != kPublicSize) continue;

    CheckDevModeChecksum(incoming);
    FDevMode = DefaultDevMode(*FModel);
    MergeDevMode(FDevMode.Public, incoming, nullptr, FModel.get());
    ASSERT_TRUE(CheckDevModeChecksum(FDevMode.Public));
    ASSERT_EQ(FDevMode.Private.ParamCount, 118);
    ASSERT_EQ(FDevMode.Private.Family, kIndustrial);
    ASSERT_GE(Setting("Quantity"_param), 1);
    ASSERT_LE(Setting("Quantity"_param), 99999);
    ASSERT_GE(Setting("PageWidth"_param), 100);
  }
}

TEST(DeviceParams, RotationAndDownloadMode) {
  DeviceState device;
  EXPECT_EQ(GetDeviceParam(device, "PageWidth"_param), 0);
  device.Model = SmallModel();
  device.DevMode = DefaultDevMode(*device.Model);
  auto& capabilities = device.Model->Capabilities;
  const struct {
    int Turns, Orientation, Rotation;
  } rotations[] = {{0, 0, 0}, {0, 1, 1}, {0, 2, 2}, {0, 3, 3}, {4, 0, 2},
                   {4, 2, 0}, {8, 1, 3}, {8, 3, 1}, {8, 0, 0}};
  for (const auto& c : rotations) {
    capabilities["RotateOrient"_param] = c.Turns;
    SetDevModeParam(device.DevMode, "Orientation"_param, c.Orientation);
    EXPECT_EQ(GetDeviceParam(device, "Orientation"_param), c.Rotation) << c.Turns << c.Orientation;
  }

  capabilities["Download"_param] = 1;
  capabilities["OverrideDownload"_param] = 6;
  EXPECT_EQ(GetDeviceParam(device, "Download"_param), 1);
  SetDeviceParam(device, "NativeGr"_param, 1);
  EXPECT_EQ(GetDeviceParam(device, "Download"_param), 6);
  // A label program that stores a form changes the model's own mode for good.
  capabilities["AdvancedDlg"_param] = 223;
  device.LabelProgramJob = 1;
  device.LabelProgramMode = 4;
  EXPECT_EQ(GetDeviceParam(device, "Download"_param), 3);
  EXPECT_EQ(capabilities["Download"_param], 3);

  device.Model->Strings[0] = "1..15";
  std::array<char, 6> buffer;
  EXPECT_EQ(GetModelString(device, buffer, 500), 5);
  EXPECT_EQ(GetModelString(device, std::span(buffer).first(5), 500), 0);
}

}  // namespace
}  // namespace thermdrv
