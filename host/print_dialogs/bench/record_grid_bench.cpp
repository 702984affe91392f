// Compares the record grid with its dataset: opening the grid may take 1.5 times as long.
#include <benchmark/benchmark.h>

#include <QSqlDatabase>
#include <QSqlQuery>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "common/testing/desktop_process.h"
#include "container/datasets/sql_data_set.h"
#include "host/print_dialogs/record_grid/record_grid.h"

namespace orv {
namespace {

constexpr char kConnection[] = "articles";

void CreateArticles(const QString& fileName) {
  QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", kConnection);
  database.setDatabaseName(fileName);
  database.open();
  QSqlQuery(database).exec(
      "CREATE TABLE articles AS WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n "
      "LIMIT 100000) SELECT i AS id, 'Article ' || (i * 7919 % 100000) AS name, 'Shelf ' || (i % "
      "40) AS place, i % 997 / 10.0 AS price, i % 5 AS qty FROM n");
}

struct TArticles : TSqlDataSet {
  TArticles() : TSqlDataSet(kConnection) {
    SetSqlText("SELECT * FROM articles");
    Open();
  }
};

void OpenDataset(benchmark::State& state) {
  for (auto _ : state) state.counters["records"] = TArticles().RecordCount();
}
BENCHMARK(OpenDataset)->Unit(benchmark::kMillisecond);

// Opens the grid and paints it. With the argument 1, its stored layout sorts by a text column.
void OpenGrid(benchmark::State& state) {
  TArticles articles;
  const QByteArray layout = state.range(0) ? R"({"SaveViewName":{"SortField":"name"}})" : "";
  for (auto _ : state) {
    TRecordGrid grid(true);
    grid.resize(720, 420);
    grid.Bind(&articles, {"qty", 1}, layout);
    grid.show();
    benchmark::DoNotOptimize(grid.grab());
  }
}
BENCHMARK(OpenGrid)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const orv::testing::TDesktopProcess process(argc, argv);
  const base::testing::TemporaryFolder folder;
  orv::CreateArticles(orv::FromHostPath(folder / "articles.db"));
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
