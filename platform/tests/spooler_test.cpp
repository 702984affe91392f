#include "platform/spooler.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>

#include <thread>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "platform/testing/print.h"
#include "platform/testing/pseudo_terminal.h"

namespace platform {
namespace {

using testing::Brief;
using testing::CountJobs;
using testing::JobStatusOf;
using testing::MapDevice;
using testing::Print;
using testing::PseudoTerminal;
using testing::SomeData;
using testing::WaitForJobStatus;

class Spooler : public ::testing::Test {
 protected:
  Spooler() {
    MapDevice("LPT1", FRoot / "out.prn");
    MapDevice("COM1", FLine.Device());
    EXPECT_TRUE(AddMonitorW({u"Language", u"platformTestMonitor"}));
    EXPECT_TRUE(AddPrinterDriverW({.pName = u"Plain"}));
    EXPECT_TRUE(AddPrinterDriverW({.pName = u"Talking", .pMonitorName = u"Language"}));
    EXPECT_TRUE(
        AddPrinterW({.pPrinterName = u"File", .pPortName = u"LPT1:", .pDriverName = u"Talking"}));
    EXPECT_TRUE(
        AddPrinterW({.pPrinterName = u"Line", .pPortName = u"COM1:", .pDriverName = u"Talking"}));
    EXPECT_TRUE(OpenPrinterW(u"File", &FFile));
    EXPECT_TRUE(OpenPrinterW(u"Line", &FPrinter));
  }
  ~Spooler() override {
    ClosePrinter(FFile);
    ClosePrinter(FPrinter);
    StopSpooler();
  }

  base::testing::TemporaryRoot FRoot;
  PseudoTerminal FLine;
  Handle FFile = nullptr, FPrinter = nullptr;
};

TEST_F(Spooler, BringsJobsThroughDifficultMonitor) {
  const std::string data = SomeData(300'000);
  const uint32_t job = Print(u"File", data);
  EXPECT_TRUE(WaitForJobStatus(u"File", job, 0));
  EXPECT_EQ(Brief(base::ReadWholeFile(FRoot / "out.prn")), Brief(data));
}

TEST_F(Spooler, LetsProgramsTalkWithThePrinter) {
  std::thread printer([&] {
    EXPECT_EQ(FLine.Read(2), "\x1bs");
    FLine.Write("Y--------");
  });
  char reply[100];
  uint32_t type = 0, size = 0;
  EXPECT_EQ(GetPrinterDataW(FPrinter, u"Ask\x1bs", &type, reply, sizeof reply, &size), 0u);
  printer.join();
  EXPECT_EQ(std::string(reply, size), "Y--------");
  EXPECT_EQ(GetPrinterDataW(FPrinter, u"NumZeros", &type, reply, sizeof reply, &size),
            ERROR_FILE_NOT_FOUND);
}

TEST_F(Spooler, DoesNotBelieveThatBrokenJobWasPrinted) {
  const uint32_t job = Print(u"Line", SomeData(200'000));
  EXPECT_EQ(FLine.Read(10'000).size(), 10'000u);
  FLine.Unplug();
  EXPECT_TRUE(WaitForJobStatus(u"Line", job, JOB_STATUS_ERROR));
  EXPECT_EQ(JobStatusOf(u"Line", job), JOB_STATUS_ERROR);
}

TEST_F(Spooler, PrintsOnlyWholeJobsThatAreWanted) {
  const DOC_INFO_1 document{u"Labels", nullptr, u"RAW"};
  uint32_t written = 0;
  EXPECT_FALSE(WritePrinter(FFile, "x", 1, &written));
  EXPECT_EQ(GetLastError(), ERROR_SPL_NO_STARTDOC);
  EXPECT_NE(StartDocPrinterW(FFile, 1, &document), 0u);
  EXPECT_EQ(StartDocPrinterW(FFile, 1, &document), 0u);
  EXPECT_TRUE(WritePrinter(FFile, "aborted", 7, &written));
  EXPECT_TRUE(AbortPrinter(FFile));

  const uint32_t paused = StartDocPrinterW(FFile, 1, &document);
  EXPECT_TRUE(WritePrinter(FFile, "paused", 6, &written));
  EXPECT_TRUE(SetJobW(FFile, paused, 0, nullptr, JOB_CONTROL_PAUSE));
  EXPECT_TRUE(EndDocPrinter(FFile));
  const uint32_t next = Print(u"File", "next");
  EXPECT_TRUE(WaitForJobStatus(u"File", next, 0));
  EXPECT_EQ(JobStatusOf(u"File", paused), JOB_STATUS_PAUSED);
  EXPECT_EQ(base::ReadWholeFile(FRoot / "out.prn"), "next");
  EXPECT_TRUE(SetJobW(FFile, paused, 0, nullptr, JOB_CONTROL_RESUME));
  EXPECT_TRUE(WaitForJobStatus(u"File", paused, 0));
  EXPECT_EQ(base::ReadWholeFile(FRoot / "out.prn"), "paused");
}

TEST_F(Spooler, PausedJobTellsNothingAboutItsPrinter) {
  MapDevice("COM1", "/dev/orv-unplugged");
  const uint32_t job = Print(u"Line", "waits");
  EXPECT_TRUE(WaitForJobStatus(u"Line", job, JOB_STATUS_OFFLINE));
  EXPECT_TRUE(SetJobW(FPrinter, job, 0, nullptr, JOB_CONTROL_PAUSE));
  EXPECT_EQ(JobStatusOf(u"Line", job), JOB_STATUS_PAUSED);
  alignas(PRINTER_INFO_2) char printer[4096];
  uint32_t needed = 0;
  ASSERT_TRUE(GetPrinterW(FPrinter, printer, sizeof printer, &needed));
  EXPECT_EQ(reinterpret_cast<const PRINTER_INFO_2*>(printer)->Status, 0u);
}

TEST_F(Spooler, TidiesUpAndClosesItsFolderToOtherUsers) {
  StopSpooler();
  const auto spool = FRoot / "spool";
  const std::filesystem::path left[] = {spool / "7.job.new", FRoot / ".settings.unfinished-12"};
  for (const auto& file : left) base::WriteFileSafely(file, "half");
  std::filesystem::permissions(spool, std::filesystem::perms(0755));
  StartSpooler();
  StopSpooler();
  for (const auto& file : left) EXPECT_FALSE(std::filesystem::exists(file)) << file;
  EXPECT_EQ(std::filesystem::status(spool).permissions(), std::filesystem::perms::owner_all);
}

// While it exists, files cannot grow beyond `room` bytes, as on a full disk.
class FullDisk {
 public:
  explicit FullDisk(rlim_t room) {
    signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &FUsual);
    const rlimit small{room, FUsual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &FUsual); }

 private:
  rlimit FUsual{};
};

TEST_F(Spooler, DeletesRunningAndWaitingJobsOnAFullDisk) {
  const uint32_t running = Print(u"Line", SomeData(200'000));
  const uint32_t waiting = Print(u"Line", "waits");
  EXPECT_EQ(FLine.Read(10'000).size(), 10'000u);
  {
    const FullDisk disk(0);
    EXPECT_FALSE(SetJobW(FPrinter, waiting, 0, nullptr, JOB_CONTROL_PAUSE));
    EXPECT_TRUE(SetJobW(FPrinter, waiting, 0, nullptr, JOB_CONTROL_DELETE));
    EXPECT_TRUE(SetJobW(FPrinter, running, 0, nullptr, JOB_CONTROL_DELETE));
    EXPECT_EQ(CountJobs(u"Line"), 0u);
  }
  // Nobody reads the rest of the running job, so the next one only begins if it has stopped.
  const uint32_t next = Print(u"Line", SomeData(200'000));
  EXPECT_TRUE(WaitForJobStatus(u"Line", next, JOB_STATUS_PRINTING));
  StopSpooler(0);
}

TEST_F(Spooler, PrintsNothingOfJobThatTheDiskDidNotTake) {
  {
    const FullDisk disk(200'000);
    EXPECT_EQ(Print(u"File", SomeData(300'000)), 0u);
    EXPECT_EQ(GetLastError(), ERROR_DISK_FULL);
  }
  EXPECT_EQ(CountJobs(u"File"), 0u);
  const uint32_t next = Print(u"File", "next");
  EXPECT_TRUE(WaitForJobStatus(u"File", next, 0));
  EXPECT_EQ(base::ReadWholeFile(FRoot / "out.prn"), "next");
}

TEST_F(Spooler, KnowsItsPortsAndMonitors) {
  EXPECT_FALSE(
      AddPrinterW({.pPrinterName = u"Other", .pPortName = u"LAN9", .pDriverName = u"Plain"}));
  EXPECT_EQ(GetLastError(), ERROR_UNKNOWN_PORT);
  EXPECT_FALSE(AddMonitorW({u"Broken", u"noSuchLibrary"}));
  EXPECT_FALSE(DeleteMonitorW(u"Language"));
  EXPECT_EQ(GetLastError(), ERROR_PRINT_MONITOR_IN_USE);
  MapDevice("COM1", "/dev/orv-unplugged");
  Print(u"Line", "never");
  EXPECT_TRUE(DeletePrinter(FPrinter));
  EXPECT_TRUE(DeletePrinter(FFile));
  EXPECT_TRUE(DeleteMonitorW(u"Language"));
}

}  // namespace
}  // namespace platform
