// Tests printers without a rendering driver, through both real monitors.
#include "platform/direct_printers.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "base/text.h"
#include "platform/monitor_client.h"
#include "platform/testing/loopback_printer.h"
#include "platform/testing/print.h"
#include "platform/testing/pseudo_terminal.h"

namespace {

using namespace platform;
using namespace platform::testing;
using namespace std::chrono_literals;
using ::testing::ElementsAre;

const std::u16string kName = u"Direct";

// An address where nobody answers, so that connecting ends only with a time-out.
class SilentAddress {
 public:
  SilentAddress() {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    auto* const address = reinterpret_cast<sockaddr*>(&place);
    socklen_t size = sizeof place;
    EXPECT_EQ(bind(FListener, address, size) | listen(FListener, 0), 0);
    EXPECT_EQ(getsockname(FListener, address, &size), 0);
    // While this connection is not accepted, the system ignores all others.
    EXPECT_EQ(connect(FOnlyPeer, address, size), 0);
    FPort = ntohs(place.sin_port);
  }
  SilentAddress(const SilentAddress&) = delete;
  SilentAddress& operator=(const SilentAddress&) = delete;
  ~SilentAddress() {
    close(FOnlyPeer);
    close(FListener);
  }

  PortConfigRecord Port() const { return TcpPort(u"127.0.0.1", FPort); }

 private:
  const int FListener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int FOnlyPeer = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  uint16_t FPort = 0;
};

class DirectPrinterTest : public ::testing::Test {
 protected:
  DirectPrinterTest() { EXPECT_TRUE(InstallMonitors()); }
  ~DirectPrinterTest() override { StopSpooler(0); }

  static void Install(const std::u16string& port, bool paused = false) {
    ASSERT_TRUE(SetUpDirectPrinter({kName, port, u"", u"ORV", paused}));
  }
  static void Install(const PortConfigRecord& port, bool paused = false) {
    ASSERT_TRUE(SetUpPort(port));
    Install(port.PortName, paused);
  }

  const base::testing::TemporaryRoot FRoot;
  LoopbackPrinter FSocket;
  const PortConfigRecord FPort = TcpPort(u"127.0.0.1", FSocket.Port());
};

TEST_F(DirectPrinterTest, IsNotListedAndHoldsJobsWhilePaused) {
  Install(FPort, /*paused=*/true);
  uint32_t needed = 0, listed = 1;
  EXPECT_TRUE(EnumPrintersW(nullptr, 0, &needed, &listed));
  EXPECT_EQ(listed, 0u);

  // Without a driver there are no markers, so these bytes must arrive as data.
  const std::string job = "J\r\n\x1b##\x05\x1bt" + SomeData(100'000);
  Print(kName, job);
  EXPECT_THAT(FSocket.WaitForJobs(1, 300ms), ::testing::IsEmpty());
  EXPECT_EQ(SpoolerJobs().size(), 1u);
  Install(FPort);
  EXPECT_THAT(Brief(FSocket.WaitForJobs(1)), ElementsAre(Brief(job)));
}

TEST_F(DirectPrinterTest, TellsItsStatus) {
  Install(FPort);
  FSocket.AnswerWith([](std::string_view) { return "NP000000N"; });
  EXPECT_EQ(AskPrinterStatus(kName, u"ORV"), 'P');
  FSocket.TurnOff();
  EXPECT_EQ(AskPrinterStatus(kName, u"ORV"), status::NoAnswer);
}

TEST_F(DirectPrinterTest, DoesNotPrintAnInterruptedJobAnewByItself) {
  Install(FPort);
  FSocket.Stall(true);
  const uint32_t id = Print(kName, SomeData(32'000'000));
  ASSERT_TRUE(FSocket.WaitForBytes(1));
  StopSpooler(0);
  StartSpooler();
  EXPECT_EQ(JobStatusOf(kName, id), JOB_STATUS_ERROR);
}

TEST_F(DirectPrinterTest, KeepsTheOrderOfJobsWhenItsPortIsCorrected) {
  constexpr auto kUntilTheFirstIsTried = 200ms;
  std::vector<std::string> jobs;
  for (const bool programStartsAnew : {false, true}) {
    const SilentAddress wrong;
    Install(wrong.Port());
    for (int i = 0; i < 3; ++i) Print(kName, jobs.emplace_back(std::to_string(jobs.size())));
    std::this_thread::sleep_for(kUntilTheFirstIsTried);
    if (programStartsAnew) StopSpooler(0);
    Install(FPort);
    EXPECT_EQ(FSocket.WaitForJobs(jobs.size()), jobs);
  }
}

TEST_F(DirectPrinterTest, AppendsJobsToAFile) {
  const std::filesystem::path file = FRoot / "jobs.prn";
  base::WriteFileSafely(file, "old ");
  Install(FilePortName(base::ToUtf16(file.string())));
  EXPECT_EQ(AskPrinterStatus(kName, u"ORV"), status::PortNotSupported);
  Print(kName, "first ");
  ASSERT_TRUE(WaitForJobStatus(kName, Print(kName, "second"), 0));
  EXPECT_EQ(base::ReadWholeFile(file), "old first second");
}

TEST_F(DirectPrinterTest, ReachesAUsbPrinterByItsIdentifiers) {
  PseudoTerminal cable;
  MapDevice("USB#VID_1209&PID_7001#A17", cable.Device());
  Install(UsbPort(u"\\\\.\\USB#VID_1209&PID_7001#A17"));
  Print(kName, "labels");
  EXPECT_EQ(cable.Read(6), "labels");
}

}  // namespace
