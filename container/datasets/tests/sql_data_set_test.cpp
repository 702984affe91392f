#include "container/datasets/sql_data_set.h"

#include "container/datasets/error.h"
#include "container/datasets/tests/sqlite_fixture.h"

namespace orv {
namespace {

using testing::ElementsAre;

class SqlDataSetTest : public SqliteTest {
 protected:
  SqlDataSetTest() {
    Run(R"(CREATE TABLE "the ""odd"" table" (ID INTEGER PRIMARY KEY, "a name" TEXT NOT NULL,
           STATE TEXT DEFAULT 'new', SIZE INTEGER, PICTURE BLOB))");
    Run(R"(INSERT INTO "the ""odd"" table" (ID, "a name", SIZE) VALUES
           (7, 'seven', 5000000000), (3, 'three', 3))");
  }
};

TEST_F(SqlDataSetTest, ATableIsChangedRecordByRecord) {
  TSqlDataSet table("test");
  table.SetTableName("the \"odd\" table");
  table.Open();
  EXPECT_EQ(table.RecordCount(), 2);
  EXPECT_EQ(table.FieldValues("ID;a name"), QVariant(QVariantList{3, "three"}));

  table.Append();
  table.SetFieldValues("A NAME", "'); DROP TABLE x; --");
  table.SetFieldValues("PICTURE", QByteArray("\0\xff", 2));
  table.Post();
  EXPECT_EQ(table.FieldValues("ID;STATE"), QVariant(QVariantList{8, "new"}))
      << "what the database gave";

  table.Locate("ID", "7");
  table.Edit();
  table.SetFieldValues("SIZE", "6000000000");
  table.SetFieldValues("ID", 9);
  table.Post();
  table.Locate("ID", 3);
  table.Delete();
  EXPECT_THAT(Run("SELECT ID || \"a name\" || ifnull(SIZE, hex(PICTURE)) FROM \"the \"\"odd\"\" "
                  "table\" ORDER BY ID"),
              ElementsAre("8'); DROP TABLE x; --00FF", "9seven6000000000"));
}

TEST_F(SqlDataSetTest, ARefusedChangeStaysInTheEditor) {
  TSqlDataSet table("test");
  table.SetTableName("the \"odd\" table");
  table.Open();
  table.Edit();
  table.SetFieldValues("a name", QVariant());
  EXPECT_THROW(table.Post(), EDataSetError);
  EXPECT_EQ(table.State(), TDataSetState::Edit);
  table.Cancel();
  EXPECT_EQ(table.FieldValues("a name"), "three");

  Run("DELETE FROM \"the \"\"odd\"\" table\"");
  table.Edit();
  table.SetFieldValues("a name", "ghost");
  EXPECT_THROW(table.Post(), EDataSetError) << "someone else deleted it";
}

TEST_F(SqlDataSetTest, AQueryTakesItsParametersAsValues) {
  TSqlDataSet query("test");
  query.SetSqlText(
      "SELECT SIZE, ':Not' AS \"x:Not\" /* :Not */ FROM \"the \"\"odd\"\" table\"\r\n"
      "WHERE \"a name\" = :Name OR ID = :Model_ID OR \"a name\" = :Name -- :Not\r\n");
  ASSERT_EQ(query.Parameters().size(), 2);
  EXPECT_EQ(query.Parameters()[1].Name, "Model_ID");
  query.SetParameter("Name", "' OR 1=1 --");
  query.Open();
  EXPECT_TRUE(query.IsEmpty());
  EXPECT_EQ(query.Fields().size(), 2);

  query.BeforeOpen = [](TDataSet& dataSet) {
    static_cast<TSqlDataSet&>(dataSet).SetParameter("Name", "seven");
  };
  query.Close();
  query.Open();
  EXPECT_EQ(query.FieldValues("size"), 5000000000LL);
  EXPECT_THROW(query.Edit(), EDataSetError);
}

TEST_F(SqlDataSetTest, SaysWhatTheDatabaseSays) {
  TSqlDataSet dataSet("test");
  dataSet.SetTableName("missing");
  EXPECT_THROW(dataSet.Open(), EDataSetError);
  dataSet.SetSqlText("SELECT x FROM nowhere");
  try {
    dataSet.Open();
    FAIL();
  } catch (const EDataSetError& error) {
    EXPECT_TRUE(error.Message().contains("nowhere")) << error.what();
  }
  EXPECT_FALSE(dataSet.Active());
  dataSet.SetConnectionName("elsewhere");
  EXPECT_THROW(dataSet.Open(), EDataSetError);
}

}  // namespace
}  // namespace orv
