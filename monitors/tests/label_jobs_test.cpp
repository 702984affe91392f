// Prints label jobs from an application to a printer, through the spooler and both monitors.
#include <gmock/gmock.h>

#include <filesystem>
#include <memory>
#include <thread>

#include "base/safe_file.h"
#include "base/text.h"
#include "monitors/port/tests/installed_monitor.h"
#include "monitors/tests/label_printer.h"
#include "platform/devices.h"
#include "platform/direct_printers.h"
#include "platform/testing/print.h"
#include "platform/testing/pseudo_terminal.h"

namespace monitors::testing {
namespace {

using namespace platform;
using namespace platform::testing;
using portmon::PortType;
using ::testing::ElementsAre;

constexpr char16_t kDriver[] = u"Label Printer";
const std::string kStatusRequest = "\x1bs\r\n";

class LabelJobs : public portmon::testing::InstalledMonitor {
 protected:
  LabelJobs() {
    EXPECT_TRUE(AddMonitorW({u"ORV Language Monitor", u"OrvVLM64"}));
    EXPECT_TRUE(AddPrinterDriverW({.pName = kDriver, .pMonitorName = u"ORV Language Monitor"}));
  }

  // Adds a port and a printer of the same name.
  void InstallPrinter(const portmon::PortConfigRecord& port,
                      const std::string& model = "ORVT104L300") {
    EXPECT_EQ(AddPort(port), 0u);
    AddLabelPrinter(port.PortName, port.PortName, kDriver, model);
  }

  // Requests a value from the printer, as programs do. Returns the error number when the call
  // fails.
  static std::string Ask(const std::u16string& printer, const std::u16string& request) {
    Handle handle = nullptr;
    EXPECT_TRUE(OpenPrinterW(printer.c_str(), &handle));
    std::string reply(2048, '\0');
    uint32_t size = 0;
    const uint32_t error = GetPrinterDataW(handle, request.c_str(), nullptr, reply.data(),
                                           static_cast<uint32_t>(reply.size()), &size);
    ClosePrinter(handle);
    reply.resize(size);
    return error == ERROR_SUCCESS ? reply : "error " + std::to_string(error);
  }
};

// Simulates a printer that answers status requests. For all other data it returns what it received.
std::string Answer(std::string_view received) {
  return received.ends_with(kStatusRequest) ? "Y-------N" : "";
}

std::string WithoutRequests(std::string job) {
  for (size_t at = 0; (at = job.find(kStatusRequest, at)) != job.npos;)
    job.erase(at, kStatusRequest.size());
  return job;
}

// Returns bytes of all values, without the two commands after which a job pauses.
std::string Labels(size_t size, uint32_t seed = 1) {
  std::string data = SomeData(size, seed);
  for (size_t i = 1; i < data.size(); ++i)
    if (data[i - 1] == '\x1b' && (data[i] == 't' || data[i] == 'c')) data[i] = 'x';
  return data;
}

std::string LabelJob(const std::string& labels) {
  return JobHeaderMarker() + LabelMarker(1, 1) + labels + kJobEndMarker;
}

class Models : public LabelJobs, public ::testing::WithParamInterface<const char*> {};

TEST_P(Models, GetTheirJobsWithoutMarkers) {
  LoopbackPrinter printer;
  printer.AnswerWith(Answer);
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer), GetParam());
  const std::string labels = Labels(3'000'000);
  const uint32_t job = Print(u"LAN1", LabelJob(labels));
  Print(u"LAN1", "not from the driver\x1b##\x05");
  const auto received = printer.WaitForJobs(2);
  ASSERT_EQ(received.size(), 2u);
  EXPECT_TRUE(received[0].starts_with(kStatusRequest));
  EXPECT_EQ(Brief(WithoutRequests(received[0])), Brief(labels));
  EXPECT_EQ(received[1], "not from the driver\x1b##\x05");
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));
  StopSpooler();
  EXPECT_EQ(CountJobs(u"LAN1"), 0u);
}
INSTANTIATE_TEST_SUITE_P(Families, Models,
                         ::testing::Values("ORVT104L300", "ORVK104300", "ORVH80203"));

TEST_F(LabelJobs, WaitForPrinterInError) {
  LoopbackPrinter printer;
  printer.AnswerWith([](std::string_view received) {
    return received.ends_with(kStatusRequest) ? "NP-------" : "";
  });
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  const uint32_t job = Print(u"LAN1", LabelJob("label"));
  EXPECT_TRUE(printer.WaitForBytes(3 * kStatusRequest.size()));
  EXPECT_EQ(JobStatusOf(u"LAN1", job), JOB_STATUS_PRINTING);
  // The printer is turned off and on again.
  printer.TurnOff();
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, JOB_STATUS_OFFLINE));
  EXPECT_EQ(SpoolerJobs().at(0).StatusText, u"") << "This is no longer why the job waits.";
  printer.AnswerWith(Answer);
  printer.TurnOn();
  const auto received = printer.WaitForJobs(1);
  ASSERT_EQ(received.size(), 1u);
  EXPECT_EQ(WithoutRequests(received[0]), "label");
}

TEST_F(LabelJobs, GoOnAfterACrashWhenTheyHaveOnlyWaitedForPaper) {
  LoopbackPrinter printer;
  printer.AnswerWith([](std::string_view) { return "NP-------"; });
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  Print(u"LAN1", LabelJob("label"));
  EXPECT_TRUE(printer.WaitForBytes(2 * kStatusRequest.size()));
  // Simulates a killed program: keeps a copy of the spooler's files, because a normal end would
  // clean them up.
  const auto spool = FRoot / "spool", left = FRoot / "left";
  std::filesystem::copy(spool, left, std::filesystem::copy_options::recursive);
  StopSpooler(0);
  std::filesystem::remove_all(spool);
  std::filesystem::rename(left, spool);

  std::u16string reason;
  printer.AnswerWith([&](std::string_view data) {
    reason = SpoolerJobs().at(0).StatusText;
    return Answer(data);
  });
  StartSpooler();
  const auto received = printer.WaitForJobs(2);
  ASSERT_EQ(received.size(), 2u);
  EXPECT_EQ(reason, u"") << "The job still seems to wait.";
  EXPECT_EQ(WithoutRequests(received[0]), "");
  EXPECT_EQ(WithoutRequests(received[1]), "label");
}

TEST_F(LabelJobs, PausedWhileTheyWaitForPaperStayAwayFromTheNextRoll) {
  LoopbackPrinter printer;
  constexpr uint32_t job = 1;
  // The job is paused in the moment in which it could begin.
  printer.AnswerWith([requests = 0](std::string_view) mutable {
    if (++requests < 3) return "NP-------";
    ControlJob(u"LAN1", job, JOB_CONTROL_PAUSE);
    return "Y-------N";
  });
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  EXPECT_EQ(Print(u"LAN1", LabelJob("old")), job);
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, JOB_STATUS_PAUSED));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", Print(u"LAN1", LabelJob("new")), 0));
  EXPECT_EQ(JobStatusOf(u"LAN1", job), JOB_STATUS_PAUSED);

  // The program dies before the paused job is back in the queue.
  StopSpooler();
  const auto record = FRoot / "spool" / (std::to_string(job) + ".job");
  std::string text = base::ReadWholeFile(record);
  const std::string queued = "\"state\"=dword:1", starting = "\"state\"=dword:5";
  ASSERT_NE(text.find(queued), text.npos) << text;
  base::WriteFileSafely(record, text.replace(text.find(queued), queued.size(), starting));
  StartSpooler();
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", Print(u"LAN1", LabelJob("new")), 0));
  EXPECT_EQ(JobStatusOf(u"LAN1", job), JOB_STATUS_PAUSED);
  printer.AnswerWith(Answer);
  EXPECT_TRUE(ControlJob(u"LAN1", job, JOB_CONTROL_RESUME));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));
  std::string received;
  for (const std::string& part : printer.WaitForJobs(4)) received += WithoutRequests(part) + ' ';
  EXPECT_EQ(received, " new new old ");
}

TEST_F(LabelJobs, GoOnWhenAParallelPrinterThatWasOffLineHadTakenNothing) {
  PseudoTerminal cable;
  MapDevice("LPT1", cable.Device());
  const auto device = Device::Open(u"LPT1", Device::Mode::Shared);
  device->SetTimeOuts({0, 0, 0, 0, 30});
  const std::string filler(1 << 20, 'x');
  uint32_t size = 0, count = 0;  // the printer takes nothing more
  do {
    EXPECT_TRUE(device->Write(filler.data(), static_cast<uint32_t>(filler.size()), &count));
    size += count;
  } while (count > 0);
  auto port = portmon::testing::NewPort(u"LPT1", PortType::Parallel, u"");
  port.TransmissionTimeout = 60'000;
  InstallPrinter(port);

  const uint32_t job = Print(u"LPT1", "label");
  EXPECT_TRUE(WaitForJobStatus(u"LPT1", job, JOB_STATUS_PRINTING));
  std::this_thread::sleep_for(std::chrono::milliseconds(1500));
  EXPECT_FALSE(IsSendingJob());
  StopSpooler(0);
  EXPECT_EQ(JobStatusOf(u"LPT1", job), 0u);
  StartSpooler();
  EXPECT_EQ(cable.Read(size).size(), size);
  EXPECT_EQ(cable.Read(5), "label");
}

TEST_F(LabelJobs, CanBeDeletedWhileAParallelPrinterIsSilent) {
  PseudoTerminal cable;
  MapDevice("LPT1", cable.Device());
  InstallPrinter(portmon::testing::NewPort(u"LPT1", PortType::Parallel, u""));
  const uint32_t job = Print(u"LPT1", LabelJob("label"));
  EXPECT_EQ(cable.Read(kStatusRequest.size()), kStatusRequest);
  EXPECT_TRUE(ControlJob(u"LPT1", job, JOB_CONTROL_DELETE));
  EXPECT_TRUE(WaitForJobStatus(u"LPT1", job, 0));
}

TEST_F(LabelJobs, SurvivePrintersThatGoAndComeBack) {
  LoopbackPrinter printer;
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  const std::string labels = Labels(20'000'000), data = kJobEndMarker + labels + "\x1b";
  const std::string expected = Brief(labels + "\x1b");

  printer.TurnOff();
  const uint32_t refused = Print(u"LAN1", data);
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", refused, JOB_STATUS_OFFLINE));
  printer.TurnOn();
  EXPECT_THAT(Brief(printer.WaitForJobs(1)), ElementsAre(expected));

  printer.Stall(true);
  const uint32_t stalled = Print(u"LAN1", data);
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", stalled, JOB_STATUS_PRINTING));
  std::this_thread::sleep_for(std::chrono::milliseconds(300));
  EXPECT_EQ(JobStatusOf(u"LAN1", stalled), JOB_STATUS_PRINTING);
  printer.Stall(false);
  EXPECT_THAT(Brief(printer.WaitForJobs(2)), ElementsAre(expected, expected));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", stalled, 0));

  // A broken job is not reported as sent, and it is sent again only when a user asks for it.
  printer.ResetAfter(1'000'000);
  const uint32_t broken = Print(u"LAN1", data);
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", broken, JOB_STATUS_ERROR));
  EXPECT_EQ(JobStatusOf(u"LAN1", broken), JOB_STATUS_ERROR);
  Print(u"LAN1", "next");
  EXPECT_EQ(printer.WaitForJobs(3).back(), "next");
  EXPECT_TRUE(ControlJob(u"LAN1", broken, JOB_CONTROL_RESTART));
  EXPECT_EQ(Brief(printer.WaitForJobs(4)).back(), expected);
}

TEST_F(LabelJobs, ProgramsTalkWithPrinterInBetween) {
  LoopbackPrinter printer;
  printer.AnswerWith(
      [](std::string_view data) { return Answer(data) + (data == "\x0e" ? "Photocell : 1" : ""); });
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  EXPECT_EQ(Ask(u"LAN1", u"VLMCheck"), "");
  EXPECT_EQ(Ask(u"LAN1", u"VLMGetStatusORV").substr(36, 4), std::string(4, '\0'));

  EXPECT_EQ(Ask(u"LAN1", u"VLMOpenDoc"), "VLMOpenOk");
  EXPECT_EQ(Ask(u"LAN1", u"VLMPassThrough\x0e").size(), 1u);
  std::string reply = "VLMFailed";
  for (int i = 0; i < 100 && reply.starts_with("VLMFailed"); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    reply = Ask(u"LAN1", u"VLMReadData");
  }
  EXPECT_EQ(reply, "Photocell : 1");
  // A job must wait until the program has closed its status request.
  const uint32_t job = Print(u"LAN1", "job");
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  EXPECT_TRUE(JobStatusOf(u"LAN1", job));
  EXPECT_EQ(Ask(u"LAN1", u"VLMCloseDoc"), "");
  EXPECT_THAT(printer.WaitForJobs(3), ElementsAre(kStatusRequest, "\x0e", "job"));
  EXPECT_TRUE(WaitForJobStatus(u"LAN1", job, 0));

  EXPECT_EQ(Ask(u"LAN1", u"VLMPassThroughPortabc").size(), 3u);
  EXPECT_EQ(printer.WaitForJobs(4).back(), "abc");
  EXPECT_EQ(Ask(u"LAN1", u"VLMNothing"), "error 2");
}

TEST_F(LabelJobs, OtherPrintersOfAPortOutliveTheFirst) {
  LoopbackPrinter printer;
  printer.AnswerWith(Answer);
  InstallPrinter(portmon::testing::NewTcpPort(u"LAN1", printer));
  AddLabelPrinter(u"Second", u"LAN1", kDriver, "ORVT104L300");
  Ask(u"LAN1", u"VLMGetStatusORV");

  Handle first = nullptr;
  EXPECT_TRUE(OpenPrinterW(u"LAN1", &first));
  EXPECT_TRUE(DeletePrinter(first));
  ClosePrinter(first);
  EXPECT_EQ(Ask(u"Second", u"VLMGetStatusORV").substr(36, 4), std::string(4, '\0'));
}

TEST_F(LabelJobs, PassSerialPorts) {
  PseudoTerminal line;
  MapDevice("COM2", line.Device());
  auto port = portmon::testing::NewPort(u"COM2", PortType::Serial, u"");
  port.SerialHWPortNum = 1;
  port.DataBits = 3;
  InstallPrinter(port);
  const std::string labels = Labels(100'000);
  const uint32_t job = Print(u"COM2", LabelJob(labels));
  std::string received;
  for (int i = 0; i < 2; ++i) {  // once before the job and once before its label
    EXPECT_EQ(line.Read(kStatusRequest.size()), kStatusRequest);
    line.Write("Y-------N");
  }
  EXPECT_EQ(Brief(line.Read(labels.size())), Brief(labels));
  EXPECT_TRUE(WaitForJobStatus(u"COM2", job, 0));
}

// Half of the ports have no language monitor. Run this test with the thread sanitizer, too.
TEST_F(LabelJobs, AtOnceToSeveralPortsArriveOnceEach) {
  constexpr int kPorts = 8, kJobs = 50;
  const auto talks = [](int port) { return port % 2 == 0; };
  std::vector<std::unique_ptr<LoopbackPrinter>> printers;
  std::vector<std::u16string> names;
  for (int i = 0; i < kPorts; ++i) {
    printers.push_back(std::make_unique<LoopbackPrinter>());
    printers.back()->AnswerWith(Answer);
    names.push_back(u"LAN" + base::ToUtf16(std::to_string(i)));
    const auto port = portmon::testing::NewTcpPort(names.back(), *printers.back());
    if (talks(i))
      InstallPrinter(port);
    else
      Install(port);
  }
  std::vector<std::thread> programs;
  std::vector<std::vector<std::string>> sent(kPorts);
  for (int job = 0; job < kJobs; ++job) {
    std::string data = Labels(10'000 + job * 1000, job);
    sent[job % kPorts].push_back(Brief(data));
    programs.emplace_back([&, port = job % kPorts, data = std::move(data)] {
      EXPECT_NE(Print(names[port], talks(port) ? JobHeaderMarker() + data : data), 0u);
      if (!talks(port)) return;
      EXPECT_EQ(Ask(names[port], u"VLMGetStatusORV").size(), 838u);
    });
  }
  for (std::thread& program : programs) program.join();
  for (int i = 0; i < kPorts; ++i) {
    std::vector<std::string> received;
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (received.size() < sent[i].size() && std::chrono::steady_clock::now() < end) {
      received.clear();
      for (const std::string& job : printers[i]->WaitForJobs(sent[i].size()))
        if (const std::string data = WithoutRequests(job); !data.empty())
          received.push_back(Brief(data));
    }
    EXPECT_THAT(received, ::testing::UnorderedElementsAreArray(sent[i]));
  }
  StopSpooler();
  for (const std::u16string& name : names) EXPECT_EQ(CountJobs(name), 0u);
}

}  // namespace
}  // namespace monitors::testing
