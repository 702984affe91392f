#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "driver/modeldb/database/cdat.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "driver/modeldb/tests/installed_printer.h"

namespace {
std::atomic<int64_t> Allocations = 0;
}

[[gnu::noinline]] void* operator new(size_t size) {
  ++Allocations;
  if (void* const block = std::malloc(size)) return block;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* block) noexcept {
  std::free(block);
}
[[gnu::noinline]] void operator delete(void* block, size_t) noexcept {
  std::free(block);
}

namespace thermdrv {
namespace {

// Looks up each key of the model's settings in turn.
void FindKey(benchmark::State& state) {
  size_t next = 0;
  FindCDatValue("ConstParams", "MaxWidth", 50);
  const int64_t before = Allocations;
  for (auto _ : state) {
    benchmark::DoNotOptimize(FindCDatValue("ConstParams", kCapabilityNames[next], 50));
    next = (next + 1) % std::size(kCapabilityNames);
  }
  state.counters["allocations"] = static_cast<double>(Allocations - before);
}
BENCHMARK(FindKey);

void FindParamName(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(GetParamIdByName("MaxHeightSpecial"));
}
BENCHMARK(FindParamName);

void LoadPrinter(benchmark::State& state, const char* model) {
  const InstalledPrinter printer(model);
  for (auto _ : state) benchmark::DoNotOptimize(printer.LoadModel());
}
BENCHMARK_CAPTURE(LoadPrinter, Industrial, "ORVT104L300")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LoadPrinter, Compact, "ORVK104300")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(LoadPrinter, Mobile, "ORVH80203")->Unit(benchmark::kMicrosecond);

void BuildDefaultDevMode(benchmark::State& state) {
  const InstalledPrinter printer("ORVT104L300");
  const auto model = printer.LoadModel();
  DriverDevMode devMode;
  for (auto _ : state) {
    InitDefaultDevMode(devMode, u"Labels", model.get());
    benchmark::DoNotOptimize(devMode);
  }
}
BENCHMARK(BuildDefaultDevMode);

}  // namespace
}  // namespace thermdrv

BENCHMARK_MAIN();
