// A test printer on a loopback socket, in a root folder of its own. Tests open its real property
// sheets through the spooler, as applications do.
#pragma once

#include <gtest/gtest.h>

#include "base/testing/temporary_root.h"
#include "driver/ui/frame/page_data.h"
#include "driver/ui/testing/test_rendering_library.h"
#include "driver/ui/testing/window_driver.h"
#include "platform/printer_handle.h"
#include "platform/testing/loopback_printer.h"

namespace thermui::testing {

struct PrinterSetup {
  std::string Model = "ORV T104/203";
  // With Changes or Defines, the printer uses the test rendering library and cannot print pages.
  std::vector<ModelValue> Changes = {};
  std::map<int, std::string> Defines = {};
  std::string DataFile = {};  // replaces the content of the installed file
};

// Returns a change of one of the model's capabilities.
inline ModelValue Can(const char* capability, int value) {
  return {"ConstParams", capability, std::to_string(value)};
}

// Returns a model of another family.
PrinterSetup Family(int family, std::vector<ModelValue> changes = {});

class TestPrinter {
 public:
  explicit TestPrinter(const PrinterSetup& setup = {});
  ~TestPrinter();

  platform::Handle Handle() const { return FPrinter.Get(); }
  const std::filesystem::path& Root() const { return FRoot.Path(); }
  platform::testing::LoopbackPrinter& Socket() { return FSocket; }

  // The settings that the document sheet shows, and that its last OK has returned. Lengths are
  // shown in mm.
  DriverDevMode DevMode{};
  int32_t Param(int number) const { return GetDevModeParam(DevMode, number); }
  void SetParam(int number, int32_t value) { SetDevModeParam(DevMode, number, value); }

  // Opens the document sheet, or the printer's for DeviceSheet, runs the script and presses OK
  // unless the script has closed the sheet. Returns IDOK or IDCANCEL.
  int DocumentSheet(const Script& script);
  int DeviceSheet(const Script& script);

  // Returns the model with the stocks and fonts that the printer has now.
  std::unique_ptr<PrinterModel> Model() const { return LoadModelForPrinter(Handle()); }

 private:
  base::testing::TemporaryRoot FRoot;
  platform::testing::LoopbackPrinter FSocket;
  platform::PrinterHandleGuard FPrinter;
};

}  // namespace thermui::testing
