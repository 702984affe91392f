// Tests which jobs remain when a program is killed while printing, and how the next program
// continues with them.
#include <fcntl.h>
#include <gmock/gmock.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "monitors/port/tests/installed_monitor.h"
#include "platform/direct_printers.h"
#include "platform/monitor_client.h"
#include "platform/printer_handle.h"
#include "platform/testing/print.h"

namespace portmon::testing {
namespace {

using namespace platform;
using platform::testing::Brief;
using platform::testing::CountJobs;
using platform::testing::LoopbackPrinter;
using platform::testing::SomeData;
using platform::testing::WaitForJobStatus;
using ::testing::ElementsAre;

class KilledProgram : public InstalledMonitor {
 protected:
  KilledProgram() {
    Install(NewTcpPort(u"LAN1", FPrinter));
    StopSpooler();
  }
  ~KilledProgram() override { Kill(); }

  // Starts a program that prints, and returns when it has passed its jobs to the spooler.
  void Start(const char* jobs, const char* size, const char* unfinished = nullptr) {
    int output[2];
    ASSERT_EQ(pipe2(output, O_CLOEXEC), 0);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, output[1], STDOUT_FILENO);
    const std::string program =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("print_and_stay");
    const char* const arguments[] = {program.c_str(), "LAN1", jobs, size, unfinished, nullptr};
    ASSERT_EQ(posix_spawn(&FProgram, program.c_str(), &actions, nullptr,
                          const_cast<char**>(arguments), environ),
              0);
    posix_spawn_file_actions_destroy(&actions);
    close(output[1]);
    char sign = 0;
    EXPECT_EQ(read(output[0], &sign, 1), 1);
    close(output[0]);
  }
  void Kill() {
    if (FProgram <= 0) return;
    kill(FProgram, SIGKILL);
    waitpid(std::exchange(FProgram, -1), nullptr, 0);
  }

  LoopbackPrinter FPrinter;
  pid_t FProgram = -1;
};

TEST_F(KilledProgram, JobsInTheQueueArePrintedOnceAndInOrder) {
  FPrinter.TurnOff();
  Start("3", "20000", "unfinished");
  Kill();
  EXPECT_EQ(CountJobs(u"LAN1"), 4u);
  FPrinter.TurnOn();
  StartSpooler();
  EXPECT_THAT(
      Brief(FPrinter.WaitForJobs(3)),
      ElementsAre(Brief(SomeData(20000, 0)), Brief(SomeData(20000, 1)), Brief(SomeData(20000, 2))));
  // The job that the program was writing cannot be printed, but stays in the queue as an error.
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", 4, JOB_STATUS_ERROR));
  StopSpooler();
  EXPECT_EQ(CountJobs(u"LAN1"), 1u);
  EXPECT_EQ(FPrinter.WaitForJobs(3).size(), 3u);
}

TEST_F(KilledProgram, LeftItsJobsToThisOne) {
  FPrinter.TurnOff();
  StartSpooler();
  Start("2", "100");
  Kill();
  FPrinter.TurnOn();
  EXPECT_THAT(FPrinter.WaitForJobs(2), ElementsAre(SomeData(100, 0), SomeData(100, 1)));
}

TEST_F(KilledProgram, SharedAPortWithThisOne) {
  std::vector<std::string> expected;
  Start("6", "300000");
  for (uint32_t job = 0; job < 6; ++job) {
    expected.push_back(Brief(SomeData(300000, job)));
    expected.push_back("ours " + std::to_string(job));
    EXPECT_NE(platform::testing::Print(u"LAN1", expected.back()), 0u);
  }
  EXPECT_THAT(Brief(FPrinter.WaitForJobs(12)), ::testing::UnorderedElementsAreArray(expected));
  StopSpooler();
  // The other program may still be deleting the file of its last job.
  for (int i = 0; i < 250 && CountJobs(u"LAN1") > 0; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_EQ(CountJobs(u"LAN1"), 0u);
}

TEST_F(KilledProgram, HalfSentJobWaitsForTheUser) {
  FPrinter.Stall(true);
  Start("1", "20000000");
  EXPECT_TRUE(FPrinter.WaitForBytes(10'000));
  Kill();
  FPrinter.TurnOff();
  FPrinter.Stall(false);
  FPrinter.TurnOn();
  StartSpooler();
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", 1, JOB_STATUS_ERROR));
  EXPECT_THAT(FPrinter.WaitForJobs(1, std::chrono::milliseconds(300)), ::testing::IsEmpty());
  EXPECT_TRUE(platform::testing::ControlJob(u"LAN1", 1, JOB_CONTROL_RESTART));
  EXPECT_THAT(Brief(FPrinter.WaitForJobs(1)), ElementsAre(Brief(SomeData(20000000, 0))));
}

// The printer received the whole job, but the program was killed before the printer confirmed it.
TEST_F(KilledProgram, WholeSentJobIsNotDoubled) {
  FPrinter.Stall(true);
  Start("1", "5000");
  EXPECT_TRUE(FPrinter.WaitForBytes(5000));
  EXPECT_TRUE(FPrinter.WaitForEnd());
  Kill();
  FPrinter.Stall(false);
  EXPECT_THAT(Brief(FPrinter.WaitForJobs(1)), ElementsAre(Brief(SomeData(5000, 0))));
  StartSpooler();
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", 1, JOB_STATUS_ERROR));
  StopSpooler();
  EXPECT_EQ(FPrinter.WaitForJobs(1).size(), 1u);
}

TEST_F(KilledProgram, ADirectPrintersHalfSentJobWaitsForTheUser) {
  ASSERT_TRUE(InstallMonitors() && DeletePrinter(PrinterHandleGuard(u"LAN1").Get()) &&
              SetUpDirectPrinter({.Name = u"LAN1", .Port = u"LAN1", .Protocol = u"ORV"}));
  StopSpooler();
  FPrinter.Stall(true);
  Start("1", "32000000");
  ASSERT_TRUE(FPrinter.WaitForBytes(1));
  Kill();
  StartSpooler();
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", SpoolerJobs().at(0).Id, JOB_STATUS_ERROR));
}

}  // namespace
}  // namespace portmon::testing
