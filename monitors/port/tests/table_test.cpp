// Calls the monitor's functions as a language monitor does.
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "base/text.h"
#include "monitors/port/tests/installed_monitor.h"
#include "platform/ticks.h"

namespace portmon::testing {
namespace {

using namespace platform;
using platform::testing::LoopbackPrinter;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

class PortTable : public ::testing::Test {
 protected:
  PortTable() {
    const auto library =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("liborvPortMonS.so");
    void* const module = dlopen(library.c_str(), RTLD_NOW | RTLD_LOCAL | RTLD_NODELETE);
    EXPECT_TRUE(module) << dlerror();
    // Without a registry, ports are stored as changed but never take effect. They can still be
    // opened.
    FRegistry.fnCreateKey = [](auto...) -> uint32_t { return ERROR_ACCESS_DENIED; };
    FInit.pMonitorReg = &FRegistry;
    FTable = reinterpret_cast<InitializePrintMonitor2Function>(dlsym(module, kMonitorEntryPoint))(
        &FInit, &FMonitor);
    EXPECT_TRUE(AddPrinterDriverW({.pName = u"Thermal"}));
    EXPECT_TRUE(
        AddPrinterW({.pPrinterName = u"P", .pPortName = u"LPT1:", .pDriverName = u"Thermal"}));
    EXPECT_TRUE(
        FTable->pfnXcvOpenPort(FMonitor, nullptr, SERVER_ACCESS_ADMINISTER, &FConfiguration));
  }
  ~PortTable() override {
    FTable->pfnXcvClosePort(FConfiguration);
    FTable->pfnShutdown(FMonitor);
    StopSpooler();
  }

  uint32_t Command(const char16_t* name, std::string_view input) {
    uint32_t needed = 0;
    return FTable->pfnXcvDataPort(FConfiguration, name, input.data(), input.size(), nullptr, 0,
                                  &needed);
  }
  Handle Open(const PortConfigRecord& record) {
    EXPECT_EQ(Command(u"PortData", BytesOf(record)), 0u);
    Handle port = nullptr;
    EXPECT_TRUE(FTable->pfnOpenPort(FMonitor, record.PortName, &port));
    return port;
  }
  bool Start(Handle port, const char16_t* document = u"Labels") {
    const DOC_INFO_1 info{document, nullptr, u"RAW"};
    return FTable->pfnStartDocPort(port, u"P", 0, 1, &info);
  }
  bool Write(Handle port, std::string_view data) {
    uint32_t written = 0;
    return FTable->pfnWritePort(port, data.data(), data.size(), &written) && written == data.size();
  }
  std::string Read(Handle port) {
    char buffer[100];
    uint32_t read = 0;
    return FTable->pfnReadPort(port, buffer, sizeof buffer, &read) ? std::string(buffer, read) : "";
  }

  // Repeats the call until it succeeds, because the other end needs some time.
  template <typename F>
  static bool Soon(F succeeds) {
    const uint32_t start = GetTickCount();
    constexpr uint32_t kPatience = 20000;
    while (!succeeds()) {
      if (GetTickCount() - start >= kPatience) return false;
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return true;
  }

  base::testing::TemporaryRoot FRoot;
  MONITORREG FRegistry{};
  MONITORINIT FInit{};
  MONITOR2* FTable = nullptr;
  Handle FMonitor = nullptr, FConfiguration = nullptr;
};

TEST_F(PortTable, UnknownPortOpensButTakesNoJob) {
  Handle port = FMonitor;
  EXPECT_TRUE(FTable->pfnOpenPort(FMonitor, u"None", &port));
  EXPECT_EQ(port, nullptr);
  EXPECT_FALSE(Start(port));
  EXPECT_FALSE(Write(port, "x"));
  EXPECT_FALSE(FTable->pfnEndDocPort(port));
  EXPECT_TRUE(FTable->pfnClosePort(port));
}

TEST_F(PortTable, SecondStartAndDeletionLeaveTheRunningJobAlone) {
  LoopbackPrinter printer;
  const Handle port = Open(NewTcpPort(u"LAN1", printer));
  EXPECT_TRUE(Start(port));
  EXPECT_TRUE(Write(port, "one "));
  EXPECT_FALSE(Start(port));
  EXPECT_EQ(GetLastError(), ERROR_BUSY);
  EXPECT_EQ(Command(u"AddPort", BytesOf(std::u16string(u"LAN1"))), ERROR_ACCESS_DENIED);
  EXPECT_EQ(Command(u"DeletePort", BytesOf(std::u16string(u"LAN1"))), ERROR_FILE_NOT_FOUND);
  EXPECT_TRUE(Write(port, "job"));
  EXPECT_TRUE(FTable->pfnEndDocPort(port));
  EXPECT_FALSE(FTable->pfnEndDocPort(port));
  EXPECT_TRUE(FTable->pfnClosePort(port));
  EXPECT_THAT(printer.WaitForJobs(1), ElementsAre("one job"));
}

TEST_F(PortTable, ReconnectsToTheConfiguredAddressAndRemembersTheLoss) {
  LoopbackPrinter configured, other("127.0.0.2");
  const Handle port = Open(NewTcpPort(u"LAN1", configured));
  const std::u16string document =
      u"Labels|IP=127.0.0.2|PORT=" + base::ToUtf16(std::to_string(other.Port()));
  EXPECT_TRUE(Start(port, document.c_str()));
  other.ResetAfter(5);
  EXPECT_TRUE(Write(port, "first"));
  EXPECT_TRUE(Soon([&] { return !Write(port, "lost"); }));
  EXPECT_TRUE(Write(port, "second"));
  EXPECT_FALSE(FTable->pfnEndDocPort(port));
  FTable->pfnClosePort(port);
  EXPECT_THAT(configured.WaitForJobs(1), ElementsAre("second"));
  EXPECT_THAT(other.WaitForJobs(0), IsEmpty());
}

TEST_F(PortTable, RepliesComeTheWayOfTheirKind) {
  const auto answer = [](std::string_view) { return "ready"; };
  // Replies always use port 1025, so each run of the test uses a different address.
  const std::string address =
      "127.1." + std::to_string(getpid() / 250 % 250) + '.' + std::to_string(getpid() % 250 + 1);
  LoopbackPrinter printer(address), replies(address, 1025);
  printer.AnswerWith(answer);
  PortConfigRecord one = NewTcpPort(u"LAN1", printer);
  one.CloseMode = 0;
  const Handle direct = Open(one);
  EXPECT_TRUE(Start(direct));
  EXPECT_EQ(Read(direct), "");
  EXPECT_EQ(GetLastError(), ERROR_NOT_READY);
  EXPECT_TRUE(Write(direct, {"\x12PB,00\x04", 7}));
  EXPECT_TRUE(Soon([&] { return Read(direct) == "ready"; }));
  EXPECT_TRUE(Write(direct, "more"));
  EXPECT_TRUE(printer.WaitForBytes(11));
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_TRUE(FTable->pfnEndDocPort(direct));  // a reply is still unread
  EXPECT_THAT(printer.WaitForJobs(1), ElementsAre(std::string("\x12PB,00\x04more")));
  FTable->pfnClosePort(direct);

  PortConfigRecord record = NewTcpPort(u"LAN6", printer, PortType::TcpTwoSockets);
  record.PrintingTimeout = 60;
  const Handle two = Open(record);
  EXPECT_TRUE(Start(two));
  EXPECT_TRUE(Write(two, "\x05"));
  const uint32_t start = GetTickCount();
  EXPECT_EQ(Read(two), "");  // replies of the first connection are no longer read
  EXPECT_GE(GetTickCount() - start, 60u);
  EXPECT_TRUE(FTable->pfnEndDocPort(two));
  FTable->pfnClosePort(two);
  EXPECT_THAT(replies.WaitForJobs(1), ElementsAre(""));
}

}  // namespace
}  // namespace portmon::testing
