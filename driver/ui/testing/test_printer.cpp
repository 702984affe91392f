#include "driver/ui/testing/test_printer.h"

#include "base/safe_file.h"
#include "base/text.h"
#include "driver/setup/install_driver.h"
#include "driver/ui/frame/length_fields.h"
#include "platform/driver_ui.h"
#include "platform/monitor_client.h"

namespace thermui::testing {
namespace {

using namespace platform;

void Require(bool succeeded, const std::string& step) {
  if (!succeeded) throw std::runtime_error(step + ": " + ErrorText(GetLastError()));
}

Script ThenOk(const Script& script) {
  return [&script](WindowDriver& sheet) {
    script(sheet);
    if (sheet.IsOpen()) sheet.Click(kOk);
  };
}

}  // namespace

PrinterSetup Family(int family, std::vector<ModelValue> changes) {
  changes.push_back({"ConstParams", "AdvancedDlg", std::to_string(family)});
  return {.Changes = std::move(changes)};
}

TestPrinter::TestPrinter(const PrinterSetup& setup) {
  setenv("LC_ALL", "C", 1);
  unsetenv("LANGUAGE");
  const bool changed = !setup.Changes.empty() || !setup.Defines.empty();
  if (changed) SetTestModel(setup.Model, setup.Changes, setup.Defines);
  const auto port = TcpPort(base::ToUtf16(FSocket.Address()), FSocket.Port());
  Require(InstallMonitors() && SetUpPort(port), "adding the port");
  UseRenderingLibrary(u"thermdrv64");  // an earlier test may have loaded other models
  Require(InstallDriver(setup.Model, changed ? u"thermdrvTest" : u"thermdrv64"), "the driver");
  for (const auto& file : std::filesystem::directory_iterator(DriverFolder()))
    if (!setup.DataFile.empty() && file.path().extension() == ".DAT")
      base::WriteFileSafely(file.path(), setup.DataFile);
  const std::u16string driver = base::ToUtf16(setup.Model);
  Require(
      AddPrinterW(
          {.pPrinterName = u"Labels", .pPortName = port.PortName, .pDriverName = driver.c_str()}),
      "adding the printer");
  FPrinter = PrinterHandleGuard(u"Labels");
  Require(
      DocumentPropertiesW(Handle(), nullptr, &DevMode.Public, sizeof DevMode, DM_OUT_BUFFER) > 0,
      "the defaults");
  SetParam("UnitMM"_param, kMillimetre);
}

TestPrinter::~TestPrinter() {
  FPrinter = {};
  StopSpooler(0);
}

int TestPrinter::DocumentSheet(const Script& script) {
  StampDevModeChecksum(DevMode.Public);
  int result = 0;
  Drive(
      [&] {
        result = DocumentPropertiesW(nullptr, Handle(), &DevMode.Public, sizeof DevMode,
                                     &DevMode.Public, DM_IN_BUFFER | DM_IN_PROMPT | DM_OUT_BUFFER);
      },
      {ThenOk(script)});
  return result;
}

int TestPrinter::DeviceSheet(const Script& script) {
  int result = 0;
  Drive([&] { result = PrinterProperties(nullptr, Handle()); }, {ThenOk(script)});
  return result;
}

}  // namespace thermui::testing
