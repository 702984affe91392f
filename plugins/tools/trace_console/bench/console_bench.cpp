// Measures 100,000 lines from four threads to the console, compared with a QPlainTextEdit with the
// same limit.
#include <benchmark/benchmark.h>

#include <QPlainTextEdit>
#include <future>

#include "common/testing/desktop_process.h"
#include "host/settings/host_settings.h"
#include "host/start/session.h"
#include "host/window/main_window.h"
#include "packages/framework/plugins/package.h"
#include "plugins/tools/trace_console/console_plugin.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

constexpr int kLines = 100'000;
const QString kText = QStringLiteral("The printer has taken another label");

void IntoTheConsole(benchmark::State& state) {
  using TConsole = TPackage<TzelTraceConsole>;
  const THostSession session;
  THostSettings settings;
  TfrmMain host(settings, {});
  host.PluginManager().Load("TraceConsole", {TConsole::Register, TConsole::UnRegister});
  host.LoadPlugins([](const QString&) {});
  host.show();
  while (host.GetApplicationState() == TApplicationState::Starting) qApp->processEvents();
  TConsole::ThisPlugin->OnPluginIconClick();
  for (auto _ : state) {
    std::array<std::future<void>, 4> threads;
    for (auto& thread : threads)
      thread = std::async(std::launch::async, [&] {
        for (int line = 0; line < kLines / 4; ++line) host.LogError(nullptr, kText);
      });
    for (const auto& thread : threads)
      while (thread.wait_for(1ms) != std::future_status::ready) qApp->processEvents();
    qApp->processEvents();
  }
}
BENCHMARK(IntoTheConsole)->UseRealTime()->MeasureProcessCPUTime()->Iterations(5);

void IntoAPlainTextEdit(benchmark::State& state) {
  QPlainTextEdit edit;
  edit.setMaximumBlockCount(500);
  edit.show();
  for (auto _ : state) {
    for (int line = 0; line < kLines; ++line) edit.appendPlainText(kText);
    qApp->processEvents();
  }
}
BENCHMARK(IntoAPlainTextEdit)->UseRealTime()->MeasureProcessCPUTime()->Iterations(1);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
