#include <benchmark/benchmark.h>

#include <QApplication>

#include "common/start/start.h"
#include "model/start.h"

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QApplication application(argc, argv);
  orv::StartCommon(96);
  orv::StartModel();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  orv::StopModel();
  orv::StopCommon();
}
