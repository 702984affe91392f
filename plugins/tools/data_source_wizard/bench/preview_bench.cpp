// Measures the preview of an unsorted query on a thousand and on a million records.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QFile>
#include <QTemporaryDir>

#include "plugins/tools/data_source_wizard/query/query_engine.h"

namespace orv::dbwizard {
namespace {

void Preview(benchmark::State& state) {
  const QTemporaryDir folder;
  QFile file(folder.filePath("items.db"));
  file.open(QFile::WriteOnly);
  const QString link = "Provider=SQLite;Data Source=" + file.fileName();
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(link);
  writer.Execute(
      QStringLiteral("CREATE TABLE items AS WITH RECURSIVE n(id) AS (SELECT 1 UNION ALL "
                     "SELECT id + 1 FROM n LIMIT %1) SELECT id, 'Item ' || id name FROM n")
          .arg(state.range(0)));

  TzelOQBEngineADO engine(link, {}, false);
  engine.Open();
  for (auto _ : state) benchmark::DoNotOptimize(engine.Preview("SELECT * FROM items", {}));
}
BENCHMARK(Preview)->Arg(1'000)->Arg(1'000'000)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace orv::dbwizard

int main(int argumentCount, char** arguments) {
  benchmark::Initialize(&argumentCount, arguments);
  const QApplication application(argumentCount, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
