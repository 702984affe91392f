// Measures looking up a label's words in all languages, with 100 and with 10,000 user keywords.
#include <benchmark/benchmark.h>

#include "base/testing/temporary_root.h"
#include "common/files/host_path.h"
#include "container/datasets/sql_access.h"
#include "plugins/tools/token_catalog/stores/keyword_catalog.h"

namespace orv::keywords {
namespace {

void AddUserKeywords(const QString& fileName, int64_t count) {
  QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", "filling");
  database.setDatabaseName(fileName);
  Execute(OpenConnection("filling"),
          QString("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < %1) "
                  "INSERT INTO UserTokenCatalog (KEYWORD, ENABLED) SELECT 'Würze' || i, 1 FROM n")
              .arg(count));
}

// A third of the words are user keywords from all over the list, a third are standard keywords, and
// a third are unknown.
void Lookup(benchmark::State& state) {
  constexpr int kWordsOfAKind = 1'000;
  const base::testing::TemporaryFolder folder;
  TKeywordCatalog catalog(FromHostPath(folder.Path()) + u'/');
  catalog.RefreshTokenCatalogList();
  AddUserKeywords(catalog.UserKeywords().FileName(), state.range(0));
  QSqlDatabase::removeDatabase("filling");
  catalog.RefreshTokenCatalogList();

  QStringList words;
  for (int i = 0; i < kWordsOfAKind; ++i)
    words << QString("würze%1").arg(i * 7919 % state.range(0) + 1) << "milk"
          << QString("water%1").arg(i);
  for (auto _ : state) {
    const auto found = std::ranges::count_if(words, [&](const QString& word) {
      return catalog.IsKeyWord(word, TzelKeyWordLanguages::FromBits(0x7FFF));
    });
    if (found != 2 * kWordsOfAKind) state.SkipWithError("Keywords were missed");
  }
  state.SetItemsProcessed(state.iterations() * words.size());
}
BENCHMARK(Lookup)->Arg(100)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace orv::keywords
