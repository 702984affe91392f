// Measures how fast a large job reaches a network printer through the spooler and the monitors,
// from the first byte written to the last one received. The yardstick is a loop that writes the
// same pieces to a file, reads them back and sends them. The job must reach half the loop's speed,
// and its memory ("peak_MB", on top of the program's) must not grow with its size.
#include <arpa/inet.h>
#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <future>
#include <string>
#include <vector>

#include "base/testing/temporary_root.h"
#include "monitors/tests/label_printer.h"
#include "platform/port_config_record.h"
#include "platform/spooler.h"

namespace {

using namespace platform;
using Clock = std::chrono::steady_clock;

constexpr size_t kJob = 100'000'000;
constexpr size_t kPiece = 64 * 1024;
constexpr uint16_t kSato = 2, kZebra = 22;
constexpr char16_t kPortMonitor[] = u"Port Monitor";
constexpr char16_t kPort[] = u"LAN1";

// Receives one connection after the other and reports when each has delivered a whole job.
class Sink {
 public:
  Sink() : FListener(socket(AF_INET, SOCK_STREAM, 0)) {
    FAddress.sin_family = AF_INET;
    FAddress.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof FAddress;
    if (bind(FListener, reinterpret_cast<sockaddr*>(&FAddress), size) != 0 ||
        listen(FListener, 1) != 0)
      std::abort();
    getsockname(FListener, reinterpret_cast<sockaddr*>(&FAddress), &size);
  }
  ~Sink() { close(FListener); }

  const sockaddr_in& Address() const { return FAddress; }

  std::future<Clock::time_point> ExpectJob() const {
    return std::async(std::launch::async, [this] {
      const int connection = accept(FListener, nullptr, nullptr);
      std::vector<char> buffer(1 << 20);
      size_t count = 0;
      Clock::time_point last;
      while (const ssize_t got = recv(connection, buffer.data(), buffer.size(), 0)) {
        if (got < 0) std::abort();
        last = Clock::now();
        count += got;
      }
      close(connection);
      if (count != kJob) std::abort();
      return last;
    });
  }

 private:
  int FListener;
  sockaddr_in FAddress{};
};

// Returns the program's peak memory since the last reset, in megabytes.
double PeakMemory() {
  std::ifstream status("/proc/self/status");
  for (std::string word; status >> word;)
    if (word == "VmHWM:") {
      double kilobytes = 0;
      status >> kilobytes;
      return kilobytes / 1024;
    }
  return 0;
}

void ResetPeakMemory() {
  std::ofstream("/proc/self/clear_refs") << "5";
}

// Measures the time for a job of kJob bytes. `send` is called with each piece of it.
template <typename F>
void Measure(benchmark::State& state, const Sink& sink, F send, const std::string& label = "x") {
  std::string piece;
  while (piece.size() + label.size() <= kPiece) piece += label;
  piece.resize(kPiece, ' ');
  double peak = 0;
  for (auto _ : state) {
    ResetPeakMemory();
    const double before = PeakMemory();
    auto received = sink.ExpectJob();
    const auto start = Clock::now();
    send(piece);
    const std::chrono::duration<double> time = received.get() - start;
    state.SetIterationTime(time.count());
    peak = std::max(peak, PeakMemory() - before);
  }
  state.SetBytesProcessed(state.iterations() * kJob);
  state.counters["peak_MB"] = peak;
}

template <typename F>
void ForEachPiece(const std::string& piece, F use) {
  for (size_t rest = kJob; rest > 0; rest -= std::min(rest, piece.size()))
    use(piece.data(), std::min(rest, piece.size()));
}

void PlainLoop(benchmark::State& state) {
  const Sink sink;
  const base::testing::TemporaryFolder folder;
  const std::string path = folder / "spool";
  Measure(state, sink, [&](const std::string& piece) {
    const int file = open(path.c_str(), O_RDWR | O_CREAT | O_TRUNC, 0666);
    ForEachPiece(piece, [&](const char* data, size_t size) {
      if (write(file, data, size) != static_cast<ssize_t>(size)) std::abort();
    });
    const int connection = socket(AF_INET, SOCK_STREAM, 0);
    if (connect(connection, reinterpret_cast<const sockaddr*>(&sink.Address()),
                sizeof(sockaddr_in)) != 0)
      std::abort();
    lseek(file, 0, SEEK_SET);
    std::string buffer(kPiece, '\0');
    while (const ssize_t got = read(file, buffer.data(), buffer.size()))
      if (send(connection, buffer.data(), got, 0) != got) std::abort();
    close(connection);
    close(file);
  });
}

void Require(bool success) {
  if (success) return;
  std::fprintf(stderr, "%s\n", ErrorText(GetLastError()).c_str());
  std::abort();
}

enum class Road { PortMonitor, BothMonitors };

void InstallPrinter(const Sink& sink, Road road, uint16_t protocol) {
  Require(AddMonitorW({kPortMonitor, u"orvPortMonS"}));
  Require(AddMonitorW({u"Language Monitor", u"OrvVLM64"}));

  PortConfigRecord record{};
  std::u16string(u"127.0.0.1").copy(record.Address, kAddressSize);
  std::u16string(kPort).copy(record.PortName, kPortNameSize);
  record.PortNumber = ntohs(sink.Address().sin_port);
  record.Type = static_cast<int32_t>(PortType::Tcp);
  record.CloseMode = 1;
  record.NewPort = 1;
  const PRINTER_DEFAULTS access{nullptr, nullptr, SERVER_ACCESS_ADMINISTER};
  Handle configuration = nullptr;
  uint32_t status = 0;
  Require(OpenPrinterW(u",XcvMonitor Port Monitor", &configuration, &access));
  Require(
      XcvDataW(configuration, u"PortData", &record, sizeof record, nullptr, 0, nullptr, &status) &&
      status == 0);
  Require(XcvDataW(configuration, u"AddPort", kPort, sizeof kPort, nullptr, 0, nullptr, &status) &&
          status == 0);
  ClosePrinter(configuration);

  const bool isThroughBoth = road == Road::BothMonitors;
  Require(AddPrinterDriverW(
      {.pName = u"Thermal", .pMonitorName = isThroughBoth ? u"Language Monitor" : nullptr}));
  monitors::testing::AddLabelPrinter(u"Printer", kPort, u"Thermal", "ORVT104L300", protocol);
}

// Returns a label with texts and a picture that contains bytes of all values.
std::string LabelOf(const std::string& text, const std::string& pictureHead) {
  std::string label;
  for (int i = 0; i < 10; ++i) label += text;
  label += pictureHead;
  for (uint32_t i = 0; i < 3200; ++i) label += static_cast<char>(i * 2654435761u >> 24);
  return label;
}

void Job(benchmark::State& state, Road road, uint16_t protocol = 10,
         const std::string& label = "x") {
  const Sink sink;
  const base::testing::TemporaryRoot root;
  InstallPrinter(sink, road, protocol);
  Handle printer = nullptr;
  Require(OpenPrinterW(u"Printer", &printer));
  Measure(
      state, sink,
      [&](const std::string& piece) {
        const DOC_INFO_1 document{u"Labels", nullptr, u"RAW"};
        Require(StartDocPrinterW(printer, 1, &document) != 0);
        const auto write = [&](const char* data, size_t size) {
          uint32_t written = 0;
          Require(WritePrinter(printer, data, static_cast<uint32_t>(size), &written));
        };
        // After a first marker, the monitor searches the whole job for others.
        const std::string& marker = monitors::testing::kJobEndMarker;
        if (road == Road::BothMonitors && protocol != kSato) write(marker.data(), marker.size());
        ForEachPiece(piece, write);
        Require(EndDocPrinter(printer));
      },
      label);
  ClosePrinter(printer);
  StopSpooler();
}

BENCHMARK(PlainLoop)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(10);
BENCHMARK_CAPTURE(Job, through_port_monitor, Road::PortMonitor)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(10);
BENCHMARK_CAPTURE(Job, through_both_monitors, Road::BothMonitors)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(10);
// These labels don't contain the commands before which the monitor asks the printer for its status.
BENCHMARK_CAPTURE(Job, through_sato_parser, Road::BothMonitors, kSato,
                  LabelOf("\033H0100\033V0200\033L0202\033XMSome text", "\033GB020020"))
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(10);
BENCHMARK_CAPTURE(Job, through_zebra_parser, Road::BothMonitors, kZebra,
                  LabelOf("^FO100,200^A0N,30^FDSome text!^FS", "^GFB,3200,3200,20,"))
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond)
    ->Iterations(10);

}  // namespace

BENCHMARK_MAIN();
