#include "driver/render/testing/test_device.h"

#include "driver/render/entry/device_lifecycle.h"
#include "driver/render/entry/driver.h"

namespace thermdrv::testing {
namespace {

using namespace platform;

TestDevice* Current = nullptr;

}  // namespace

TestDevice::TestDevice(const std::string& model) : TestContext(nullptr), FPrinter(model) {
  Current = this;
}

TestDevice::~TestDevice() {
  FEngine.reset();
  Current = nullptr;
}

// Fills in the driver's table of entry points, but replaces the one that creates device contexts,
// so that the test learns of each new one.
bool TestDevice::EnableDriver(uint32_t version, uint32_t size, DRVENABLEDATA* data) {
  static std::vector<DRVFN> functions;
  if (!DrvEnableDriver(version, size, data)) return false;
  functions.assign(data->pdrvfn, data->pdrvfn + data->c);
  *std::ranges::find(functions, INDEX_DrvCompletePDEV.Number, &DRVFN::iFunc) =
      DRVFN(INDEX_DrvCompletePDEV, [](DHPDEV handle, HDEV device) {
        DrvCompletePDEV(handle, device);
        Current->Adopt(*static_cast<DriverPdev*>(handle));
      });
  data->pdrvfn = functions.data();
  return true;
}

DriverDevMode TestDevice::DevModeWith(const Settings& settings, bool privateMode) const {
  DriverDevMode devMode;
  InitDefaultDevMode(devMode, u"Labels", FPrinter.LoadModel().get());
  for (const auto& [number, value] : settings) SetDevModeParam(devMode, number, value);
  if (privateMode) devMode.Private.TrailerVersion = 3;
  StampDevModeChecksum(devMode.Public);
  return devMode;
}

bool TestDevice::Open(const DriverDevMode& devMode) {
  return Open(BytesOf(devMode));
}

bool TestDevice::Open(std::span<const uint8_t> devMode) {
  FEngine.reset();
  FEngine = DeviceContext::Open(u"Labels", devMode, EnableDriver);
  TakeOutput();
  return FEngine != nullptr;
}

void TestDevice::StartPage(const Settings& settings) {
  if (!Open(DevModeWith(settings)) || !FEngine->StartDoc(u"Test") || !FEngine->StartPage())
    throw std::runtime_error("cannot start a page: " + ErrorText(GetLastError()));
}

std::string TestDevice::EndDocument() {
  EXPECT_TRUE(FEngine->EndPage() && FEngine->EndDoc());
  return TakeOutput();
}

}  // namespace thermdrv::testing
