// Runs benchmarks with the shared services started.
#include <benchmark/benchmark.h>

#include "common/testing/desktop_process.h"

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
