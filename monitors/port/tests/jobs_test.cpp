// Prints jobs from an application to a printer, through the spooler.
#include <gmock/gmock.h>

#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/port/tests/installed_monitor.h"
#include "platform/testing/print.h"

namespace portmon::testing {
namespace {

using namespace platform;
using platform::testing::Brief;
using platform::testing::ControlJob;
using platform::testing::JobStatusOf;
using platform::testing::LoopbackPrinter;
using platform::testing::Print;
using platform::testing::SomeData;
using platform::testing::WaitForJobStatus;
using ::testing::ElementsAre;

using Jobs = InstalledMonitor;

TEST_F(Jobs, ArriveByteForByteInTheirOrder) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  const std::string large = SomeData(5'000'000);
  const uint32_t first = Print(u"LAN1", large);
  Print(u"LAN1", "second");
  Print(u"LAN1", "");
  EXPECT_THAT(Brief(printer.WaitForJobs(3)), ElementsAre(Brief(large), "second", ""));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", first, 0));
  StopSpooler();
  EXPECT_EQ(platform::testing::CountJobs(u"LAN1"), 0u);
}

TEST_F(Jobs, GoWhereTheDocumentNameSays) {
  LoopbackPrinter usual, other("127.0.0.2");
  Install(NewTcpPort(u"LAN1", usual));
  const std::u16string name =
      u"Labels|IP=127.0.0.2|PORT=" + base::ToUtf16(std::to_string(other.Port())) + u"|CTO=0";
  Print(u"LAN1", "elsewhere", name.c_str());
  EXPECT_THAT(other.WaitForJobs(1), ElementsAre("elsewhere"));
  Print(u"LAN1", "here", u"Labels|ip=127.0.0.2");
  EXPECT_THAT(usual.WaitForJobs(1), ElementsAre("here"));
}

TEST_F(Jobs, WaitForPrinterThatIsOff) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  printer.TurnOff();
  const uint32_t first = Print(u"LAN1", "first");
  Print(u"LAN1", "second");
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", first, JOB_STATUS_OFFLINE));
  printer.TurnOn();
  EXPECT_THAT(printer.WaitForJobs(2), ElementsAre("first", "second"));
}

TEST_F(Jobs, WaitForPrinterThatStalls) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  printer.Stall(true);
  const std::string data = SomeData(30'000'000);
  const uint32_t job = Print(u"LAN1", data);
  EXPECT_TRUE(printer.WaitForBytes(10'000));
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_EQ(JobStatusOf(u"LAN1", job), JOB_STATUS_PRINTING);
  printer.Stall(false);
  EXPECT_THAT(Brief(printer.WaitForJobs(1)), ElementsAre(Brief(data)));
}

TEST_F(Jobs, OnStalledPrinterCanBeDeleted) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  printer.Stall(true);
  const uint32_t large = Print(u"LAN1", SomeData(30'000'000));
  EXPECT_TRUE(printer.WaitForBytes(10'000));
  EXPECT_TRUE(ControlJob(u"LAN1", large, JOB_CONTROL_DELETE));
  Print(u"LAN1", "next");
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", large, 0));
  printer.Stall(false);
  EXPECT_THAT(Brief(printer.WaitForJobs(1)), ElementsAre("next"));
}

TEST_F(Jobs, MoveWithTheirPrinterUnlessTheyArePrinted) {
  LoopbackPrinter first, second;
  Install(NewTcpPort(u"LAN1", first));
  EXPECT_EQ(AddPort(NewTcpPort(u"LAN2", second)), 0u);
  first.Stall(true);
  const std::string data = SomeData(20'000'000);
  const uint32_t job = Print(u"LAN1", data);
  Print(u"LAN1", "next");
  EXPECT_TRUE(first.WaitForBytes(10'000));
  Handle handle = nullptr;
  OpenPrinterW(u"LAN1", &handle);
  EXPECT_TRUE(SetPrinterW(handle, {.pPortName = u"LAN2"}));
  ClosePrinter(handle);
  EXPECT_THAT(second.WaitForJobs(1), ElementsAre("next"));
  first.Stall(false);
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));
  EXPECT_THAT(Brief(first.WaitForJobs(1)), ElementsAre(Brief(data)));
  EXPECT_EQ(second.WaitForJobs(1).size(), 1u);
}

TEST_F(Jobs, SurviveTheEndOfTheSpooler) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  printer.Stall(true);
  const std::string data = SomeData(30'000'000);
  const uint32_t large = Print(u"LAN1", data);
  EXPECT_TRUE(printer.WaitForBytes(10'000));
  StopSpooler(0);
  // The job must not restart on its own, because that would print its first part twice.
  EXPECT_EQ(JobStatusOf(u"LAN1", large), JOB_STATUS_ERROR);
  printer.Stall(false);
  EXPECT_TRUE(ControlJob(u"LAN1", large, JOB_CONTROL_RESTART));
  EXPECT_THAT(Brief(printer.WaitForJobs(1)), ElementsAre(Brief(data)));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", large, 0));

  // The printer has received the whole job but keeps the connection open, so the job counts as
  // printed.
  printer.Stall(true);
  const uint32_t small = Print(u"LAN1", "small");
  EXPECT_TRUE(printer.WaitForBytes(5));
  EXPECT_TRUE(printer.WaitForEnd());
  StopSpooler(0);
  EXPECT_FALSE(JobStatusOf(u"LAN1", small));
  printer.Stall(false);
  EXPECT_THAT(Brief(printer.WaitForJobs(2)), ElementsAre(Brief(data), "small"));
}

// Sent bytes may still be in the system's buffers and then are not printed yet. The small job fits
// into those buffers.
TEST_F(Jobs, ThatBreakAreKeptAndMarkedAndCanBeRestarted) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  for (const size_t size : {size_t{20'000}, size_t{20'000'000}}) {
    const std::string data = SomeData(size);
    const size_t done = printer.WaitForJobs(0).size();
    printer.ResetAfter(10'000);
    const uint32_t job = Print(u"LAN1", data);
    EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, JOB_STATUS_ERROR));
    EXPECT_EQ(JobStatusOf(u"LAN1", job), JOB_STATUS_ERROR);

    Print(u"LAN1", "next");
    EXPECT_EQ(printer.WaitForJobs(done + 1).back(), "next");
    EXPECT_TRUE(ControlJob(u"LAN1", job, JOB_CONTROL_RESTART));
    EXPECT_EQ(Brief(printer.WaitForJobs(done + 2)).back(), Brief(data));
    EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));
  }
}

TEST_F(Jobs, AreLoggedWhereTheFolderExists) {
  LoopbackPrinter printer;
  Install(NewTcpPort(u"LAN1", printer));
  EXPECT_EQ(Command(u"PortExists", BytesOf(std::u16string(u"LAN1"))), ERROR_INSUFFICIENT_BUFFER);
  StopSpooler();
  const auto folder = FRoot / "drive_c" / "tmp" / "PortMonitor";
  std::filesystem::create_directories(folder);
  EXPECT_EQ(WriteRegistry(KeyOf(u"LAN1"), u"Logging", RegistryValue::Dword(1)), 0u);
  const uint32_t job = Print(u"LAN1",
                             "\x1b"
                             "A\r\n");
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));
  EXPECT_EQ(base::ReadWholeFile(folder / "LAN1.stream"),
            "\x1b"
            "A\r\n");
  const std::string log = base::ReadWholeFile(folder / "LAN1.log");
  for (const std::string part :
       {"   Job ID: 1 Started : ", "   ----TO(030)----\r\n", " ... CONNECTED\r\n",
        "Socket Sending  : 1B 41 0D 0A \r\n", "CLOSED.\r\n", "   ---------------\r\n\r\n"})
    EXPECT_THAT(log, ::testing::HasSubstr(part));
}

}  // namespace
}  // namespace portmon::testing
