// Measures the real program with all its plug-ins, compared with a bare Qt program. Needs a
// display, or QT_QPA_PLATFORM=offscreen.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sys/stat.h>
#include <unistd.h>

#include <QApplication>
#include <QDir>
#include <QProcess>
#include <fstream>
#include <thread>

#include "base/testing/temporary_root.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/start/start.h"
#include "host/settings/host_settings.h"
#include "host/start/first_start.h"
#include "host/start/session.h"
#include "host/window/main_window.h"
#include "packages/framework/documents/documents.h"

namespace orv {
namespace {

using namespace std::chrono_literals;

QString ProgramPath(const char* name) {
  return QCoreApplication::applicationDirPath() + '/' + name;
}

// A running program. The constructor returns when the program has started: its last step is to read
// a command file, which is a pipe here.
class TRunningProgram {
 public:
  explicit TRunningProgram(const char* name) {
    const std::filesystem::path pipe = FFolder / "files.txt";
    mkfifo(pipe.c_str(), 0600);
    FProcess.start(ProgramPath(name), {"-openfile", FromHostPath(pipe)});
    const std::ofstream waitsForTheReader(pipe);
  }
  ~TRunningProgram() {
    FProcess.kill();
    FProcess.waitForFinished();
  }

  double CpuSeconds() const {
    clockid_t clock{};
    timespec time{};
    clock_getcpuclockid(static_cast<pid_t>(FProcess.processId()), &clock);
    clock_gettime(clock, &time);
    return time.tv_sec + time.tv_nsec / 1e9;
  }

 private:
  base::testing::TemporaryFolder FFolder;
  QProcess FProcess;
};

void Start(benchmark::State& state, const char* name) {
  for (auto _ : state) {
    auto program = std::make_unique<TRunningProgram>(name);
    state.PauseTiming();
    program.reset();
    state.ResumeTiming();
  }
}
BENCHMARK_CAPTURE(Start, BareWindow, "bare_window")->UseRealTime()->Iterations(15);
BENCHMARK_CAPTURE(Start, Host, "orvlabel")->UseRealTime()->Iterations(15);

void SecondInstance(benchmark::State& state) {
  const TRunningProgram first("orvlabel");
  for (auto _ : state) QProcess::execute(ProgramPath("orvlabel"), {});
}
BENCHMARK(SecondInstance)->UseRealTime()->Iterations(15);

void LeftAlone(benchmark::State& state) {
  const TRunningProgram program("orvlabel");
  std::this_thread::sleep_for(2s);
  const double before = program.CpuSeconds();
  for (auto _ : state) std::this_thread::sleep_for(10s);
  state.counters["PercentOfACore"] = (program.CpuSeconds() - before) * 10;
}
BENCHMARK(LeftAlone)->UseRealTime()->Iterations(1);

void OpenAndClose(benchmark::State& state) {
  const THostSession session;
  InstallMissingFiles();
  THostSettings settings;
  ApplyAppStyle(settings.AppUserSettings.AppStyle);
  TfrmMain window(settings, {});
  window.LoadPlugins([](const QString&) {});
  window.LoadConfiguration();
  window.show();
  const QFileInfoList samples =
      QDir(TzelSystemFolders().GetZelSamplePath()).entryInfoList({"*.zel"});
  if (samples.isEmpty()) return state.SkipWithError("There is no sample label.");

  const auto openAndClose = [&] {
    QCoreApplication::processEvents();
    TzelDocument* const document = window.GetDocuments().LoadDocument(samples.first().filePath());
    QCoreApplication::processEvents();
    window.GetDocuments().CloseQuery(*document);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  };
  const auto heapMB = [] { return (mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; };
  openAndClose();  // the first window also fills the caches of fonts and icons
  const double before = heapMB();
  for (auto _ : state) openAndClose();
  state.counters["AddedMB"] = heapMB() - before;
}
BENCHMARK(OpenAndClose)->Iterations(200);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const base::testing::TemporaryRoot root;
  const QApplication application(argc, argv);
  benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
  benchmark::Initialize(&argc, argv);
  orv::StartCommon();
  benchmark::RunSpecifiedBenchmarks();
  orv::StopCommon();
}
