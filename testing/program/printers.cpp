#include "testing/program/printers.h"

#include "platform/spooler.h"

namespace orv::testing {
namespace {

constexpr std::string_view kStatusRequest = "\x1Bs\r\n";

}  // namespace

NativePrinter::NativePrinter(RunningProgram& program) {
  FSocket.AnswerWith([](std::string_view got) { return got == kStatusRequest ? "Y-000000N" : ""; });
  program.Press("F10");
  program.Click(kName);
  program.Click("Install selected device");
  program.Fill("IP address", QString::fromStdString(FSocket.Address()));
  program.Fill("Port", QString::number(FSocket.Port()));
  program.Click("OK");
  program.WaitForWindow("Devices list");
  program.Click("OK");
}

std::vector<std::string> NativePrinter::Jobs() {
  std::vector<std::string> jobs = FSocket.WaitForJobs(0);
  std::erase_if(jobs, [](auto& job) { return job.empty() || job.starts_with(kStatusRequest); });
  return jobs;
}

DriverPrinter::DriverPrinter() : TestPrinter("ORVT104300") {
  platform::StopSpooler();
}

}  // namespace orv::testing
