// Measures jobs with many handshakes on a printer that answers after 5 ms. The same bytes are sent
// through the spooler and both monitors, and by a plain client as the yardstick. Both are timed
// from the first byte that the printer receives to its last answer. "ratio" must stay below 1.5.
#include <arpa/inet.h>
#include <benchmark/benchmark.h>
#include <netinet/tcp.h>
#include <unistd.h>

#include <thread>

#include "base/testing/temporary_root.h"
#include "monitors/language/brands/tests/printers.h"
#include "monitors/tests/label_printer.h"
#include "platform/monitor_client.h"
#include "platform/testing/loopback_printer.h"
#include "platform/testing/print.h"

namespace {

using namespace platform;
using namespace platform::testing;
using namespace vlm::testing;
using Clock = std::chrono::steady_clock;

// The bytes that the printer received before each of its answers.
struct Talk {
  std::vector<std::string> Requests{1};
  std::optional<Clock::time_point> First;
  Clock::time_point Last;

  double Seconds() const { return std::chrono::duration<double>(Last - *First).count(); }
};

void Require(bool success) {
  if (!success) std::abort();
}

void AnswerSlowly(LoopbackPrinter& printer, Printer device, Talk& talk) {
  printer.AnswerWith([device, &talk](std::string_view received) {
    if (!talk.First) talk.First = Clock::now();
    talk.Requests.back() += received;
    const std::string answer = device(received);
    if (answer.empty()) return answer;
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    talk.Requests.emplace_back();
    talk.Last = Clock::now();
    return answer;
  });
}

void InstallPrinter(uint16_t protocol, uint16_t portNumber) {
  const PortConfigRecord port = TcpPort(u"127.0.0.1", portNumber);
  Require(InstallMonitors() && SetUpPort(port) &&
          AddPrinterDriverW({.pName = u"Other", .pMonitorName = kLanguageMonitor}));
  monitors::testing::AddLabelPrinter(u"Labels", port.PortName, u"Other", "ORVT104L300", protocol);
}

Talk PrintJob(uint16_t protocol, const Printer& device, const std::string& greeting,
              const std::string& job) {
  const base::testing::TemporaryRoot root;
  Talk talk;
  LoopbackPrinter printer;
  AnswerSlowly(printer, device, talk);
  printer.Say(greeting);
  InstallPrinter(protocol, printer.Port());
  const uint32_t id = Print(u"Labels", job);
  printer.WaitForJobs(1);
  Require(WaitForJobStatus(u"Labels", id, 0));
  StopSpooler();
  return talk;
}

Talk Replay(const Printer& device, const Talk& original) {
  Talk talk;
  LoopbackPrinter printer;
  AnswerSlowly(printer, device, talk);
  const int connection = socket(AF_INET, SOCK_STREAM, 0), on = 1;
  setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
  const sockaddr_in address{AF_INET, htons(printer.Port()), {htonl(INADDR_LOOPBACK)}};
  Require(connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
  for (size_t i = 0; i + 1 < original.Requests.size(); ++i) {
    const std::string& request = original.Requests[i];
    char answer[256];
    Require(send(connection, request.data(), request.size(), 0) == std::ssize(request) &&
            recv(connection, answer, sizeof answer, 0) > 0);
  }
  close(connection);
  printer.WaitForJobs(1);
  return talk;
}

void Compare(benchmark::State& state, uint16_t protocol, const Printer& device,
             const std::string& greeting, const std::string& job) {
  double ours = 0, plain = 0;
  for (auto _ : state) {
    const Talk talk = PrintJob(protocol, device, greeting, job);
    state.SetIterationTime(talk.Seconds());
    ours += talk.Seconds();
    plain += Replay(device, talk).Seconds();
  }
  state.counters["ratio"] = ours / plain;
}

void CotJob(benchmark::State& state) {
  CotPrinter device;
  device.BufferSize = 8192;
  std::string job = Header();
  for (int i = 0; i < 20; ++i) job += Label() + std::string(50'000, 'x') + kReport;
  Compare(state, 34, device, "\a", job);
}

void MacsaFile(benchmark::State& state) {
  Compare(state, 35, MacsaPrinter(), "", Header() + Label() + std::string(200'000, 'x') + kEnd);
}

// Measures a job whose printer accepts the connection but never answers. "core_percent" must stay
// below 2, and the time to stop the spooler below a second.
void WaitingJob(benchmark::State& state) {
  constexpr std::chrono::seconds kWatched(2);
  for (auto _ : state) {
    const base::testing::TemporaryRoot root;
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    auto* const place = reinterpret_cast<sockaddr*>(&address);
    Require(bind(listener, place, size) == 0 && listen(listener, 1) == 0 &&
            getsockname(listener, place, &size) == 0);
    InstallPrinter(static_cast<uint16_t>(state.range()), ntohs(address.sin_port));
    Print(u"Labels", Header() + Label() + "label" + kEnd);
    const int connection = accept(listener, nullptr, nullptr);
    const std::clock_t before = std::clock();
    std::this_thread::sleep_for(kWatched);
    state.counters["core_percent"] =
        100.0 * (std::clock() - before) / CLOCKS_PER_SEC / kWatched.count();
    const auto start = Clock::now();
    StopSpooler(0);
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
    close(connection);
    close(listener);
  }
}

// Sato, Kortho, COT, Macsa, ReaJet
BENCHMARK(WaitingJob)
    ->Arg(2)
    ->Arg(27)
    ->Arg(34)
    ->Arg(35)
    ->Arg(37)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1);
BENCHMARK(CotJob)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(3);
BENCHMARK(MacsaFile)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(3);

}  // namespace

BENCHMARK_MAIN();
