// An installed printer that the graphics engine has opened on the driver's code. The test reaches
// both: the engine as an application does, and the device context behind it. The bytes are kept
// and do not go to the spooler. Only one may live at a time.
#pragma once

#include <memory>
#include <string>

#include "driver/modeldb/tests/installed_printer.h"
#include "driver/render/testing/test_context.h"
#include "platform/graphics/device_context.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv::testing {

class TestDevice : public TestContext {
 public:
  explicit TestDevice(const std::string& model = "ORVT104L300");
  ~TestDevice();

  InstalledPrinter& Printer() { return FPrinter; }

  // The model's default settings with these changes, lengths in tenths of a millimetre.
  DriverDevMode DevModeWith(const Settings& settings = {}, bool privateMode = false) const;

  // False when the driver refuses the DEVMODE.
  bool Open(const DriverDevMode& devMode);
  bool Open(std::span<const uint8_t> devMode);
  // Opens it and starts a document with its first page.
  void StartPage(const Settings& settings = {});
  // Ends both, and gives all that was written.
  std::string EndDocument();

  platform::DeviceContext& Engine() { return *FEngine; }
  platform::SURFOBJ* Band() { return Pdev().BandSurface; }

 private:
  static bool EnableDriver(uint32_t version, uint32_t size, platform::DRVENABLEDATA* data);

  InstalledPrinter FPrinter;
  std::unique_ptr<platform::DeviceContext> FEngine;
};

inline std::span<const uint8_t> BytesOf(const DriverDevMode& devMode) {
  return {reinterpret_cast<const uint8_t*>(&devMode), kDriverDevModeSize};
}

}  // namespace thermdrv::testing
