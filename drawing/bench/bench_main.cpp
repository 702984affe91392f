#include <benchmark/benchmark.h>

#include <QApplication>

#include "common/start/start.h"

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QApplication application(argc, argv);
  orv::StartCommon(96);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  orv::StopCommon();
}
