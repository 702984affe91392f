// Sends jobs for printers of other makes through the spooler and both monitors, to a socket or a
// serial port.
#include <gmock/gmock.h>

#include <ctime>
#include <thread>
#include "base/one_of.h"
#include "base/safe_file.h"
#include "monitors/language/brands/tests/samples.h"
#include "monitors/language/port/protocol_codes.h"
#include "monitors/port/tests/installed_monitor.h"
#include "monitors/tests/label_printer.h"
#include "platform/monitor_client.h"
#include "platform/printer_handle.h"
#include "platform/testing/print.h"
#include "platform/testing/pseudo_terminal.h"

namespace vlm::testing {
namespace {

using namespace platform;
using namespace platform::testing;
using namespace std::chrono_literals;
using ::testing::ElementsAre;
using ::testing::EndsWith;

struct Spooled : portmon::testing::InstalledMonitor {
  ~Spooled() override { StopSpooler(0); }

  void InstallPrinter(uint16_t code, Printer device, const std::string& greeting = "") {
    FPrinter.AnswerWith(std::move(device));
    FPrinter.Say(greeting);
    EXPECT_EQ(AddPort(portmon::testing::NewTcpPort(u"LAN1", FPrinter)), 0u);
    InstallPrinterOn(u"LAN1", code);
  }
  static void InstallPrinterOn(const std::u16string& port, uint16_t code) {
    EXPECT_TRUE(AddMonitorW({kLanguageMonitor, u"OrvVLM64"}));
    EXPECT_TRUE(AddPrinterDriverW({.pName = u"Other", .pMonitorName = kLanguageMonitor}));
    monitors::testing::AddLabelPrinter(u"Labels", port, u"Other", "ORVT104L300", code);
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
  // Status requests are repeated when the answer is late, as on a busy machine.
  EXPECT_THAT(FPrinter.WaitForJobs(1), ElementsAre(EndsWith(sample.Wire)));
  // Status requests have no names for the protocols of Leib and ReaJet, so these are missing here.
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

// On a serial line, only a time-out shows that no data has arrived. There are two kinds of serial
// port: the port monitor's "COM2" and the spooler's own "COM2:".
struct SerialBrand : Spooled, ::testing::WithParamInterface<std::tuple<Sample, bool>> {};

TEST_P(SerialBrand, Prints) {
  const auto& [sample, isSpoolersPort] = GetParam();
  PseudoTerminal line;
  MapDevice("COM2", line.Device());
  if (!isSpoolersPort) {
    auto port = portmon::testing::NewPort(u"COM2", portmon::PortType::Serial, u"");
    port.SerialHWPortNum = 1;
    port.DataBits = 3;
    EXPECT_EQ(AddPort(port), 0u);
  }
  InstallPrinterOn(isSpoolersPort ? u"COM2:" : u"COM2", sample.Code);
  const uint32_t job = Print(u"Labels", sample.Job, u"Label.Design.LBL");
  std::string received;
  while (received.size() < sample.Wire.size()) {
    const std::string byte = line.Read(1);
    ASSERT_NE(byte, "") << "after " << received;
    received += byte;
    line.Write(sample.Device(byte));
  }
  EXPECT_EQ(received, sample.Wire);
  EXPECT_TRUE(WaitForJobStatus(u"Labels", job, 0));
}

// Returns a brand for each way of waiting for an answer. These brands do not repeat a request when
// its answer is late.
std::vector<Sample> SerialSamples() {
  std::vector<Sample> samples = Samples();
  std::erase_if(samples, [](const Sample& sample) {
    return !base::IsOneOf(sample.Name, "Zebra", "SatoMbi", "Kortho", "Macsa");
  });
  return samples;
}

INSTANTIATE_TEST_SUITE_P(, SerialBrand,
                         ::testing::Combine(::testing::ValuesIn(SerialSamples()),
                                            ::testing::Bool()),
                         [](const auto& test) {
                           return std::get<0>(test.param).Name +
                                  (std::get<1>(test.param) ? "OnSpoolersPort" : "OnMonitorsPort");
                         });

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

TEST_F(Spooled, JobPausedBeforeThePrinterIsReadyLetsTheNextOneThrough) {
  InstallPrinter(33, CotPrinter());
  const std::string data = Header() + Label() + "label" + kReport;
  const uint32_t paused = Print(u"Labels", data);
  std::this_thread::sleep_for(300ms);
  ControlJob(u"Labels", paused, JOB_CONTROL_PAUSE);
  ASSERT_EQ(FPrinter.WaitForJobs(1).size(), 1u);  // the connection is closed
  FPrinter.Say("\a");
  EXPECT_TRUE(WaitForJobStatus(u"Labels", Print(u"Labels", data), 0));
  EXPECT_EQ(JobStatusOf(u"Labels", paused), JOB_STATUS_PAUSED);
}

TEST_F(Spooled, HalfSentJobIsNotPrintedAgainWhenTheProgramHasDied) {
  // Stops answering when the first part of the job's data has come.
  const auto device = [printer = CotPrinter()](std::string_view data) mutable {
    const std::string answer = printer(data);
    return answer == "\x17" ? "" : answer;
  };
  InstallPrinter(33, device, "\a");
  const uint32_t job = Print(u"Labels", Header() + Label() + std::string(2000, 'a') + kReport);
  ASSERT_TRUE(FPrinter.WaitForBytes(500));
  const auto record = FRoot / "spool" / (std::to_string(job) + ".job");
  const std::string atDeath = base::ReadWholeFile(record);
  StopSpooler(0);
  base::WriteFileSafely(record, atDeath);
  StartSpooler();
  EXPECT_TRUE(WaitForJobStatus(u"Labels", job, JOB_STATUS_ERROR));
}

TEST_F(Spooled, JobThatThePrinterConfirmedIsDoneWhenTheConnectionBreaksAtItsEnd) {
  const std::vector<Sample> samples = Samples();
  const Sample& sample = *std::ranges::find(samples, "Cot", &Sample::Name);
  InstallPrinter(sample.Code, sample.Device, sample.Greeting);
  FPrinter.ResetAfter(sample.Wire.size());
  const uint32_t job = Print(u"Labels", sample.Job);
  EXPECT_TRUE(WaitForJobStatus(u"Labels", job, 0));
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
  // The wait that was cut short takes five.
  EXPECT_LT(std::chrono::steady_clock::now() - start, 3s);
  EXPECT_TRUE(JobStatusOf(u"Labels", job).has_value());
}

}  // namespace
}  // namespace vlm::testing
