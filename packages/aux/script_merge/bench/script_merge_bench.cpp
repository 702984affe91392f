// Measures scripts compared with creating their objects directly, records in a short and in a long
// file, and a loop in VBScript compared with Python.
#include <benchmark/benchmark.h>

#include <QProcess>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/desktop_process.h"
#include "model/start.h"
#include "packages/aux/script_merge/tests/integrator.h"

namespace orv::testing {
namespace {

constexpr int kStatements = 10'000;
const QString kTwoStatements =
    "ZEL.Rectangle(3, 1, 1, 58, 28)\nZEL.Text(3, 4, 4, \"Serial\", \"Arial\", 5, 0, 400)\n";

void ObjectsDirectly(benchmark::State& state) {
  for (auto _ : state) {
    TzelDocument label;
    TLabelPen pen;
    pen.Label = &label.ObjectsDB();
    for (int i = 0; i < kStatements / 2; ++i) {
      pen.Rectangle(3, 1, 1, 58, 28);
      pen.Text(3, 4, 4, QStringLiteral("Serial"), QStringLiteral("Arial"), 5, 0, 400);
    }
  }
}
BENCHMARK(ObjectsDirectly)->MinWarmUpTime(1);  // the first text loads the fonts

void ObjectsFromStatements(benchmark::State& state) {
  TDrawingParser parser;
  parser.OnGetVarStrValue = [](const QString&, QString&) { return false; };
  parser.SetInstructionFileName(DefaultInstructionFile());
  const QString script = "Sub Main\n" + kTwoStatements.repeated(kStatements / 2);
  for (auto _ : state) {
    TzelDocument label;
    parser.SetDocument(&label);
    parser.Translate(script);
    if (label.ObjectsDB().GetObjectDBCount() != kStatements)
      state.SkipWithError("objects are missing");
  }
}
BENCHMARK(ObjectsFromStatements);

void OneRecordOf(benchmark::State& state) {
  const base::testing::TemporaryFolder folder;
  base::WriteFileSafely(folder / "plate.bas", ("Sub Main\n" + kTwoStatements).toStdString());
  base::WriteFileSafely(
      folder / "jobs.xml",
      ("<Jobs>" + QString("<Job script='plate'/>").repeated(state.range(0)) + "</Jobs>")
          .toStdString());
  TRecordMerge merge;
  merge.ScriptPath = FromHostPath(folder.Path());
  merge.Open(FromHostPath(folder / "jobs.xml"));
  for (auto _ : state) {
    merge.Eof() ? merge.First() : merge.Next();
    TzelDocument label;
    if (!merge.GetZelObjectsDB(label)) state.SkipWithError("not translated");
  }
}
BENCHMARK(OneRecordOf)->Arg(100)->Arg(10'000)->Iterations(10'000);

void LoopInVBScript(benchmark::State& state) {
  TawScriptControl control;
  control.SetLanguage("VBScript");
  control.SetCode({"Function Mix(a, b) : Mix = (a * 3 + b) Mod 1000 : End Function",
                   "Function Run : For i = 1 To 1000000 : s = Mix(s, i) + i / 2 \\ 1 : Next : Run "
                   "= s : End Function"});
  for (auto _ : state) benchmark::DoNotOptimize(control.CallFunction("Run"));
}
BENCHMARK(LoopInVBScript);

// Measures the loop with Python's own clock, without the interpreter's start.
void LoopInPython(benchmark::State& state) {
  for (auto _ : state) {
    QProcess python;
    python.start("/usr/bin/python3",
                 {"-c",
                  "import time\ndef mix(a, b): return (a * 3 + b) % 1000\n"
                  "def run():\n s = 0\n for i in range(1, 1000001): s = mix(s, i) + i / 2 // 1\n"
                  "t = time.process_time(); run(); print(time.process_time() - t)"});
    python.waitForFinished();
    state.SetIterationTime(python.readAll().trimmed().toDouble());
  }
}
BENCHMARK(LoopInPython)->UseManualTime();

}  // namespace
}  // namespace orv::testing

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
  benchmark::Initialize(&argc, argv);
  orv::StartModel();
  benchmark::RunSpecifiedBenchmarks();
  orv::StopModel();
}
