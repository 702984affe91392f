// Measures the parser. It may take five times as long as splitting a program into lines and
// decoding them.
#include <benchmark/benchmark.h>

#include "packages/aux/stream_parser/quillan_parser.h"

namespace orv {
namespace {

// Returns a program of 20 MB. A picture in it is not valid UTF-8, so the parser has to detect the
// character set line by line.
QByteArray Program(bool hasPicture) {
  constexpr qsizetype kSize = 20'000'000;
  QByteArray program = hasPicture ? "d IMG;logo\r\n\x1B.\xFF\xFF\x1B.\r\n" : "";
  for (int label = 0; program.size() < kSize; ++label) {
    const QByteArray number = QByteArray::number(label);
    program += "m m\r\nJ\r\nS l1;0,0,68,71,100\r\n; label " + number +
               "\r\nT:Name;10,20,0,3,5;Äpfel aus Südtirol\r\nB:Code;10,30,0,CODE128,15,0.3;" +
               number + "\r\nA 1\r\n";
  }
  return program;
}

void SplitAndDecode(benchmark::State& state) {
  const QByteArray program = Program(false);
  for (auto _ : state) {
    for (qsizetype start = 0, end; (end = program.indexOf('\n', start)) >= 0; start = end + 1)
      benchmark::DoNotOptimize(QString::fromUtf8(program.constData() + start, end - start));
  }
}
BENCHMARK(SplitAndDecode)->Unit(benchmark::kMillisecond);

void Parse(benchmark::State& state) {
  const QByteArray program = Program(state.range(0) != 0);
  TQuillanParser parser;
  parser.OnLineFound = [](const QString& line) { benchmark::DoNotOptimize(line.size()); };
  parser.OnBinDataFound = [](auto&, auto&, auto&) {};
  for (auto _ : state) {
    parser.SetInputStream(program);
    parser.StartConvertion();
  }
}
BENCHMARK(Parse)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv

BENCHMARK_MAIN();
