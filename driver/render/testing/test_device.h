// An installed printer that the graphics engine has opened on the driver's code. A test can use the
// engine like an application and also inspect the driver's device context. The output is recorded
// and not sent to the spooler. Only one TestDevice may exist at a time.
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

  // Returns the model's default settings with these changes. Lengths are in tenths of a millimetre.
  DriverDevMode DevModeWith(const Settings& settings = {}, bool privateMode = false) const;

  // Opens the device with these settings. Returns false when the driver refuses the DEVMODE.
  bool Open(const DriverDevMode& devMode);
  bool Open(std::span<const uint8_t> devMode);
  // Opens the device and starts a document and its first page.
  void StartPage(const Settings& settings = {});
  // Ends the page and the document, and returns all output.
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
