#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "common/testing/print_qt.h"
#include "container/datasets/error.h"
#include "model/document/database/testing/sample_databases.h"
#include "plugins/tools/data_source_wizard/query/query_engine.h"

namespace orv::dbwizard {
namespace {

using namespace testing;

TEST(QueryDesign, JoinsFollowTheirTablesAndSurviveTheLayout) {
  const TQueryDesign design{.Tables = {"a", "b", "c", "d"},
                            .Fields = {{"a", "id"}, {"b", "ID"}},
                            .Joins = {{{"b", "id"}, 0, {"c", "b"}}, {{"a", "c"}, 1, {"c", "id"}}},
                            .Conditions = {{.Field = {"a", "n"}, .Operator = 4, .Value = "7"},
                                           {true, {"a", "t"}, 0, false, "007"},
                                           {false, {"a", "t"}, 6, true, "Text1"},
                                           {false, {"b", "t"}, 8, false, "ignored"}},
                            .Sorting = {{{"a", "t"}, true}}};
  const auto quoted = [](const QString& name) { return QString(u'[' + name + u']'); };
  const TDialect dialect{
      quoted, quoted, [](const TQueryField& field) {
        return QMetaType(field.Name == "n" ? QMetaType::Int : QMetaType::QString);
      }};
  EXPECT_EQ(TQueryDesign::Load(design.Save()).Sql(dialect),
            "SELECT [a].[id], [b].[ID] AS [b_ID]\nFROM [b]\n"
            "INNER JOIN [c] ON [b].[id] = [c].[b]\nRIGHT JOIN [a] ON [a].[c] = [c].[id]\n"
            "CROSS JOIN [d]\n"
            "WHERE [a].[n] > 7 OR [a].[t] = '007' AND [a].[t] LIKE :Text1 AND [b].[t] IS NULL\n"
            "ORDER BY [a].[t] DESC");
  EXPECT_EQ(TQueryDesign::Load("\x01 of another program").Sql(dialect), "");
}

class QueryEngine : public ::testing::TestWithParam<TDatabaseKind> {};

TEST_P(QueryEngine, RunsWhatWasDesignedAndNothingThatWrites) {
  const TSampleDatabase database(GetParam());
  TzelOQBEngineADO engine(database.ConnectionString(), {}, false);
  engine.Open();
  const QString table = engine.TableNames(false).filter("items", Qt::CaseInsensitive).at(0);
  ASSERT_TRUE(engine.FieldNames(table).contains("qty"));
  const TQueryDesign design{.Tables = {table},
                            .Fields = {{table, "code"}},
                            .Conditions = {{.Field = {table, "name"}, .Value = "It's"},
                                           {true, {table, "qty"}, 0, false, "3"},
                                           {true, {table, "name"}, 0, false, "\\' OR 1=1 -- "},
                                           {true, {table, "code"}, 0, true, "Code"}},
                            .Sorting = {{{table, "id"}, true}}};
  EXPECT_EQ(engine.Preview(design.Sql(engine.Dialect()), {{"Code", "none"}}).Records,
            (std::vector<QStringList>{{"0815"}, {"007"}}));

  // A dot separates a schema only in a table's name. In a column's name it is an ordinary
  // character.
  const QString size = engine.Dialect().QuotedName("Gr.Größe");
  const QString sizes = QString("SELECT %1 FROM (SELECT 7 AS %1) AS sizes").arg(size);
  EXPECT_EQ(engine.Preview(sizes, {}).Records, (std::vector<QStringList>{{"7"}}));
  EXPECT_THROW(engine.Preview("DELETE FROM " + database.Table(), {}), EDataSetError);
  EXPECT_EQ(engine.Preview("SELECT * FROM " + database.Table() + ";", {}).Records.size(), 3U);
}

INSTANTIATE_TEST_SUITE_P(, QueryEngine, ::testing::ValuesIn(kDatabaseKinds),
                         ::testing::PrintToStringParamName());

TEST(QueryPreview, AYesNoFieldEqualsTheWordThatThePreviewShows) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("stock.mdb");
  ASSERT_EQ(QProcess::execute("/usr/bin/python3", {ACCESS_WRITER, fileName}), 0);
  TzelOQBEngineADO engine("Provider=Microsoft.Jet.OLEDB.4.0;Data Source=" + fileName, {}, false);
  engine.Open();
  const QString table = "Stock items";
  ASSERT_TRUE(engine.FieldNames(table).contains("sold"));
  for (const auto& [word, id] : {std::pair("true", "1"), {"False", "2"}}) {
    const TQueryDesign design{.Tables = {table},
                              .Fields = {{table, "id"}},
                              .Conditions = {{.Field = {table, "sold"}, .Value = word}}};
    EXPECT_EQ(engine.Preview(design.Sql(engine.Dialect()), {}).Records,
              (std::vector<QStringList>{{id}}));
  }
}

TEST(QueryPreview, AsksForAHundredRecordsOfAnEndlessQuery) {
  const TSampleDatabase database(TDatabaseKind::SQLite);
  TzelOQBEngineADO engine(database.ConnectionString(), {}, false);
  engine.Open();
  const QString endless =
      "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT i FROM n";
  EXPECT_EQ(engine.Preview(endless + " -- all", {}).Records.size(), 100U);
  EXPECT_EQ(engine.Preview(endless + " LIMIT 7", {}).Records.size(), 7U);
}

}  // namespace
}  // namespace orv::dbwizard
