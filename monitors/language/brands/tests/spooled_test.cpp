// Jobs of other makers' printers through the spooler and both monitors, to a socket.
#include <ctime>
#include <thread>
#include "monitors/language/brands/tests/samples.h"
#include "monitors/language/port/protocol_codes.h"
#include "monitors/port/tests/installed_monitor.h"
#include "monitors/tests/label_printer.h"
#include "platform/monitor_client.h"
#include "platform/printer_handle.h"
#include "platform/testing/print.h"

namespace vlm::testing {
namespace {

using namespace platform;
using namespace platform::testing;
using namespace std::chrono_literals;

struct Spooled : portmon::testing::InstalledMonitor {
  ~Spooled() override { StopSpooler(0); }

  void InstallPrinter(uint16_t code, Printer device, const std::string& greeting = "") {
    FPrinter.AnswerWith(std::move(device));
    FPrinter.Say(greeting);
    EXPECT_TRUE(AddMonitorW({kLanguageMonitor, u"OrvVLM64"}));
    EXPECT_TRUE(AddPrinterDriverW({.pName = u"Other", .pMonitorName = kLanguageMonitor}));
    EXPECT_EQ(AddPort(portmon::testing::NewTcpPort(u"LAN1", FPrinter)), 0u);
    monitors::testing::AddLabelPrinter(u"Labels", u"LAN1", u"Other", "ORVT104L300", code);
  }
  static std::u16string StatusText(uint32_t id) {
    JOB_INFO_1 job[50];
    uint32_t needed = 0;
    return GetJobW(PrinterHandleGuard(u"Labels").Get(), id, 1, job, sizeof job, &needed) &&
                   job->pStatus
               ? job->pStatus
               : u"";
  }

  LoopbackPrinter FPrinter;
};

struct SpooledBrand : Spooled, ::testing::WithParamInterface<Sample> {};

TEST_P(SpooledBrand, PrintsAndTellsItsStatus) {
  const Sample& sample = GetParam();
  InstallPrinter(sample.Code, sample.Device, sample.Greeting);
  const uint32_t job = Print(u"Labels", sample.Job, u"Label.Design.LBL");
  ASSERT_TRUE(WaitForJobStatus(u"Labels", job, 0));
  const std::string wire =
      sample.Name == "Cot" ? "\005I\005S\005B\001D\005\0\0\0label\005P10001\004"s : sample.Wire;
  EXPECT_EQ(FPrinter.WaitForJobs(1), std::vector{wire});
  // Requests have no names for the protocols of Leib and ReaJet.
  for (const std::u16string protocol :
       {u"CT",      u"SATENH", u"ESIM",    u"IPL",       u"IMJ",    u"ZPL",    u"DMX",  u"SATMBI",
        u"DOM",     u"AVR",    u"MECTEC",  u"MARKEMXML", u"CPCL",   u"KORTHO", u"PAGO", u"KIARO",
        u"HITACHI", u"EPSON",  u"COTXPP1", u"MACSA",     u"REINER", u"VIDEO"}) {
    if (ProtocolCodeFromValueName(u"VLMGetStatus" + protocol) != sample.Code) continue;
    EXPECT_EQ(AskPrinterStatus(u"Labels", protocol), sample.Status);
  }
}

INSTANTIATE_TEST_SUITE_P(, SpooledBrand, ::testing::ValuesIn(Samples()),
                         ::testing::PrintToStringParamName());

TEST_F(Spooled, RefusedJobStaysInErrorUntilItIsRestarted) {
  InstallPrinter(39, Answering({{".....", VideojetAnswer('0')}}));
  const uint32_t job = Print(u"Labels", VideojetMessage("M5") + "more");
  ASSERT_TRUE(WaitForJobStatus(u"Labels", job, JOB_STATUS_ERROR));
  EXPECT_EQ(StatusText(job), u"Error:  (M5)");

  FPrinter.AnswerWith(Answering({{".....", VideojetAnswer('1')}}));
  ControlJob(u"Labels", job, JOB_CONTROL_RESTART);
  ASSERT_TRUE(WaitForJobStatus(u"Labels", job, 0));
  EXPECT_EQ(FPrinter.WaitForJobs(2),
            (std::vector{VideojetMessage("M5"), VideojetMessage("M5") + "more"}));
}

TEST_F(Spooled, JobThatIsRefusedAtItsStartIsBroken) {
  CotPrinter device;
  device.BufferSize = 0;
  InstallPrinter(33, device, "\a");
  const uint32_t job = Print(u"Labels", Header() + Label() + "label" + kReport);
  ASSERT_TRUE(WaitForJobStatus(u"Labels", job, JOB_STATUS_ERROR));
  EXPECT_EQ(StatusText(job), u"The printer has no room for data.");
}

TEST_F(Spooled, WaitingJobIsIdleAndEndsWithTheSpooler) {
  InstallPrinter(27, Answering({{"_START", "^.2.40000002OK"}}));
  const uint32_t job = Print(u"Labels", Header() + "label" + kReport);
  ASSERT_TRUE(FPrinter.WaitForBytes(28));
  const std::clock_t before = std::clock();
  std::this_thread::sleep_for(500ms);
  EXPECT_LT(std::clock() - before, CLOCKS_PER_SEC / 10);
  const auto start = std::chrono::steady_clock::now();
  StopSpooler(0);
  EXPECT_LT(std::chrono::steady_clock::now() - start, 3s);  // the wait itself would take five
  EXPECT_TRUE(JobStatusOf(u"Labels", job).has_value());
}

}  // namespace
}  // namespace vlm::testing
