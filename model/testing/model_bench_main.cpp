// Runs benchmarks with the shared services and the label model started.
#include <benchmark/benchmark.h>

#include "common/testing/desktop_process.h"
#include "model/start.h"

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  orv::StartModel();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  orv::StopModel();
}
