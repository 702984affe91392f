// Measures stepping through the records of a database with linked objects, compared with a plain
// loop over the records. Another benchmark shows how a prompt's lookup slows down with more
// records.
#include <benchmark/benchmark.h>

#include <QFile>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTemporaryDir>

#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "model/document/prompts/prompt.h"
#include "model/document/roots/drawn_object.h"

namespace orv {
namespace {

using enum TzelLayoutObject;

constexpr int kRecords = 100'000;
constexpr const char* kFields[] = {"id", "code", "name", "price", "qty"};
constexpr char kQuery[] = "SELECT id, code, name, price, qty FROM items";

struct TItemsFile {
  explicit TItemsFile(int64_t records) {
    QFile(Name).open(QIODevice::WriteOnly);
    TDatabaseConnection connection(TDatabaseConnection::TMode::ReadWrite);
    connection.SetConnectionString(ConnectionString);
    connection.Execute(
        "CREATE TABLE items (id INTEGER, code TEXT, name TEXT, price REAL, qty INT)");
    connection.Execute(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < ?) "
        "INSERT INTO items SELECT i, 'Code' || i, 'Article ' || i, i / 100.0, i % 7 FROM n",
        {qlonglong{records}});
  }

  TzelDatasource& AddTo(TzelObjectsDB& document) const {
    TzelDBConnection& connection = document.CreateDBConnectionObject();
    connection.SetConnectionString(ConnectionString);
    TzelDatasource& datasource = connection.Datasources().Add();
    datasource.SetSQLText(kQuery);
    return datasource;
  }

  QTemporaryDir Folder;
  QString Name = Folder.filePath(QStringLiteral("items.db"));
  QString ConnectionString = "Provider=SQLite;Data Source=" + Name;
};

void BareRecordLoop(benchmark::State& state) {
  const TItemsFile file(kRecords);
  for (auto _ : state) {
    {
      QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", "bare");
      database.setDatabaseName(file.Name);
      database.open();
      QSqlQuery query(database);
      query.setForwardOnly(true);
      for (query.exec(kQuery); query.next();) {
        for (int i = 0; i < std::ssize(kFields); ++i) benchmark::DoNotOptimize(query.value(i));
      }
    }
    QSqlDatabase::removeDatabase("bare");
  }
}
BENCHMARK(BareRecordLoop)->Unit(benchmark::kMillisecond);

// A text computes its layout for each value. A rectangle only stores the value.
void StepThroughRecords(benchmark::State& state, TzelLayoutObject kind) {
  const TItemsFile file(kRecords);
  TzelObjectsDB document;
  TzelDatasource& datasource = file.AddTo(document);
  document.AddObject(zelCounter);
  std::vector<TZWDeShapeBase*> texts;
  for (const char* field : kFields) {
    texts.push_back(document.AddObject(kind));
    TzelDatalink& link = dynamic_cast<TDrawnObject&>(*texts.back()).DataLink();
    link.SetZelDatasource(&datasource);
    link.SetFieldName(field);
  }
  for (auto _ : state) {
    datasource.DBConnection().Disconnect();
    datasource.Open();
    document.PrepareForPrinting(1);
    for (int made = 1; !datasource.Dataset().Eof(); ++made) {
      for (const TZWDeShapeBase* const text : texts) benchmark::DoNotOptimize(text->GetText());
      document.ComputeNextValue(-1, 1, made, 0);
    }
    document.AfterPrinting();
  }
  if (texts.front()->GetText().toInt() != kRecords) state.SkipWithError("not at the last record");
}
BENCHMARK_CAPTURE(StepThroughRecords, Rectangles, zelRectangle)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StepThroughRecords, Texts, zelText)->Unit(benchmark::kMillisecond);

void LookUp(benchmark::State& state) {
  const int64_t records = state.range(0);
  const TItemsFile file(records);
  TzelObjectsDB document;
  TzelDatasource& datasource = file.AddTo(document);
  datasource.Open();
  auto& prompt = dynamic_cast<TzelPrompt&>(*document.AddObject(zelPrompt));
  prompt.GetLookupDataLink().SetZelDatasource(&datasource);
  prompt.GetLookupDataLink().SetKeyField("code");
  prompt.SetText("CODE1");
  constexpr int64_t kStride = 7919;
  int64_t key = 0;
  for (auto _ : state) {
    key = (key + kStride) % records;
    prompt.SetText("CODE" + QString::number(key + 1));
  }
  if (datasource.Dataset().RecNo() != key + 1) state.SkipWithError("not found");
}
BENCHMARK(LookUp)->Arg(1000)->Arg(kRecords);

}  // namespace
}  // namespace orv
