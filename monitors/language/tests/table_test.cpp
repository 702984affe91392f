// Calls the monitor's functions as the spooler does, with a port monitor that belongs to the test.
#include <dlfcn.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "base/testing/temporary_root.h"
#include "monitors/tests/label_printer.h"
#include "platform/spooler.h"

namespace vlm::testing {
namespace {

using namespace platform;

std::string Received;
int OpenPorts = 0;

MONITOR2 LowerMonitor() {
  MONITOR2 table{};
  table.cbSize = sizeof table;
  table.pfnOpenPort = [](Handle, const char16_t*, Handle* port) {
    ++OpenPorts;
    *port = &OpenPorts;
    return true;
  };
  table.pfnStartDocPort = [](auto...) { return true; };
  table.pfnWritePort = [](Handle, const void* data, uint32_t size, uint32_t* written) {
    Received.append(static_cast<const char*>(data), *written = size);
    return true;
  };
  table.pfnReadPort = [](auto...) { return Fail(ERROR_NOT_READY); };
  table.pfnClosePort = [](Handle) { return --OpenPorts == 0; };
  return table;
}

TEST(LanguageMonitorTable, RunsJobsAndRefusesWhatIsNone) {
  const base::testing::TemporaryRoot root;
  const auto library =
      std::filesystem::read_symlink("/proc/self/exe").replace_filename("libOrvVLM64.so");
  void* const module = dlopen(library.c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
  ASSERT_TRUE(module) << dlerror();
  const auto initialize =
      reinterpret_cast<InitializePrintMonitor2Function>(dlsym(module, kMonitorEntryPoint));
  MONITORINIT init{};
  Handle context = nullptr;
  EXPECT_FALSE(initialize(nullptr, &context));
  EXPECT_EQ(GetLastError(), ERROR_INVALID_PARAMETER);
  const MONITOR2& table = *initialize(&init, &context);

  MONITOR2 lower = LowerMonitor();
  Handle port = nullptr;
  const auto open = [&] {
    return table.pfnOpenPortEx(context, nullptr, u"FILE:", u"Labels", &port, &lower);
  };
  lower.pfnReadPort = nullptr;
  EXPECT_FALSE(open());
  EXPECT_EQ(GetLastError(), ERROR_INVALID_PRINT_MONITOR);
  lower = LowerMonitor();  // a port monitor without a function for the end of a document
  ASSERT_TRUE(open());

  EXPECT_TRUE(AddPrinterDriverW({.pName = u"Thermal"}));
  EXPECT_TRUE(
      AddPrinterW({.pPrinterName = u"Foreign", .pPortName = u"LPT1:", .pDriverName = u"Thermal"}));
  monitors::testing::AddLabelPrinter(u"Labels", u"LPT1:", u"Thermal");
  const DOC_INFO_1 document{u"Document", nullptr, u"RAW"};
  SetLastError(ERROR_SUCCESS);
  EXPECT_FALSE(table.pfnStartDocPort(port, u"Foreign", 1, 1, &document));
  EXPECT_EQ(GetLastError(), ERROR_SUCCESS);
  EXPECT_FALSE(table.pfnStartDocPort(port, u"Nobody", 1, 1, &document));
  EXPECT_EQ(GetLastError(), ERROR_BUSY);
  uint32_t written = 0;
  EXPECT_FALSE(table.pfnWritePort(port, "x", 1, &written));

  EXPECT_TRUE(table.pfnStartDocPort(port, u"Labels", 1, 1, &document));
  EXPECT_TRUE(table.pfnWritePort(port, "data", 4, &written));
  EXPECT_TRUE(table.pfnEndDocPort(port));
  EXPECT_EQ(Received, "data");
  EXPECT_FALSE(table.pfnEndDocPort(port));

  uint64_t foreign[1000] = {};
  EXPECT_FALSE(table.pfnWritePort(foreign, "x", 1, &written));
  EXPECT_FALSE(table.pfnClosePort(nullptr));
  EXPECT_EQ(GetLastError(), ERROR_INVALID_PARAMETER);
  EXPECT_TRUE(table.pfnClosePort(port));
  EXPECT_EQ(OpenPorts, 0);
  StopSpooler();
}

}  // namespace
}  // namespace vlm::testing
