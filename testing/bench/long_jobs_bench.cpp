// Measures jobs of 1,000 and of 10,000 records in the real program, from the click on "Print" until
// the printer has received everything. Also reports the program's peak memory, and the longest time
// for which its window was not painted.
#include <benchmark/benchmark.h>

#include <QCoreApplication>
#include <fstream>
#include <iostream>
#include <thread>

#include "model/devices/testing/private_cups.h"
#include "testing/program/printers.h"
#include "testing/program/samples.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;

enum class Road { Native, Driver, Cups };

// The running program with an open label, and a printer for each road.
class PrintShop {
 public:
  explicit PrintShop(int records) {
    WriteAddresses(records);
    FProgram.emplace();
    FNative.emplace(*FProgram);
    OpenSample(*FProgram, "Shipping.zel");
  }

  RunningProgram& Program() { return *FProgram; }

  void StartJob(Road road) {
    PrintAllRecords(*FProgram, road == Road::Native   ? NativePrinter::kName
                               : road == Road::Driver ? FDriver.Name()
                                                      : PrivateCups::kRawQueue);
  }

  // Returns the size of the job, or 0 while it has not arrived yet.
  size_t BytesOfJob(Road road) {
    if (road == Road::Cups) return exists(FCups.JobFile(1)) ? file_size(FCups.JobFile(1)) : 0;
    const auto jobs = road == Road::Native ? FNative->Jobs() : FDriver.Socket().WaitForJobs(0);
    return jobs.empty() ? 0 : jobs.front().size();
  }

  double PeakMegabytes() const {
    std::ifstream status("/proc/" + std::to_string(FProgram->ProcessId()) + "/status");
    for (std::string word; status >> word && word != "VmHWM:";) continue;
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1024;
  }

  double CpuSeconds() const {
    clockid_t clock{};
    timespec time{};
    clock_getcpuclockid(static_cast<pid_t>(FProgram->ProcessId()), &clock);
    clock_gettime(clock, &time);
    return time.tv_sec + time.tv_nsec / 1e9;
  }

 private:
  const base::testing::TemporaryRoot FRoot;
  const PrivateCups FCups;
  DriverPrinter FDriver;
  std::optional<RunningProgram> FProgram;
  std::optional<NativePrinter> FNative;
};

void Print(benchmark::State& state, Road road) {
  PrintShop shop(state.range());
  shop.StartJob(road);
  shop.Program().Ask(Request::LongestFreeze);
  const double cpuBefore = shop.CpuSeconds();
  for (auto _ : state)
    while (shop.BytesOfJob(road) == 0) std::this_thread::sleep_for(10ms);
  state.counters["ProgramCpuSeconds"] = shop.CpuSeconds() - cpuBefore;
  state.counters["LongestFreezeMs"] = shop.Program().Ask(Request::LongestFreeze)[0].toInt();
  state.counters["PeakMB"] = shop.PeakMegabytes();
  state.counters["JobMB"] = shop.BytesOfJob(road) / 1048576.0;
}

// Measures from the click on "Cancel" until the user can edit the label again.
void Cancel(benchmark::State& state, Road road, std::chrono::seconds after = 0s) {
  PrintShop shop(state.range());
  shop.StartJob(road);
  shop.Program().WaitForWindow(road == Road::Native ? "Preparing data" : "Print progress");
  std::this_thread::sleep_for(after);
  for (auto _ : state) {
    shop.Program().Click("Cancel");
    shop.Program().Ask(Request::ActiveLabel);
  }
  std::this_thread::sleep_for(2s + after / 10);
  state.counters["JobMB"] = shop.BytesOfJob(road) / 1048576.0;
}

void Once(benchmark::internal::Benchmark* run) {
  run->Iterations(1)->UseRealTime()->Unit(benchmark::kMillisecond);
}

BENCHMARK_CAPTURE(Print, Native, Road::Native)->Arg(1000)->Arg(10000)->Apply(Once);
BENCHMARK_CAPTURE(Print, Driver, Road::Driver)->Arg(1000)->Arg(10000)->Apply(Once);
BENCHMARK_CAPTURE(Print, Cups, Road::Cups)->Arg(1000)->Arg(10000)->Apply(Once);
BENCHMARK_CAPTURE(Cancel, Native, Road::Native)->Arg(10000)->Apply(Once);
BENCHMARK_CAPTURE(Cancel, Driver, Road::Driver)->Arg(10000)->Apply(Once);
BENCHMARK_CAPTURE(Cancel, Cups, Road::Cups)->Arg(10000)->Apply(Once);
// Waits 120 s before cancelling, when some thousand labels have been printed.
BENCHMARK_CAPTURE(Cancel, CupsLate, Road::Cups, 120s)->Arg(10000)->Apply(Once);

}  // namespace
}  // namespace orv::testing

int main(int argc, char** argv) try {
  const QCoreApplication application(argc, argv);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
