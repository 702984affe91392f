#include <QTemporaryDir>
#include <csignal>
#include <thread>

#include "container/datasets/error.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/database/users_filter.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/testing/widget_fixture.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using enum TzelDBParameterType;
using namespace std::chrono_literals;

class Printing : public WidgetTest, public ::testing::WithParamInterface<TDatabaseKind> {
 protected:
  TzelPrompt& AddParameter(TzelDatasource& items, const QString& name, TzelDBParameterType type) {
    auto& prompt = Add<TzelPrompt>();
    prompt.SetName(name);
    TzelDBParameter& parameter = items.DBParameters().Add();
    parameter.Name = name;
    parameter.ParamType = type;
    return prompt;
  }

  TSampleDatabase sample{GetParam()};
};

TEST_P(Printing, WalksTheRecordsThatThePromptsSelect) {
  TzelDatasource& items = AddDatasource(
      sample.ConnectionString(),
      "SELECT * FROM " + sample.Table() + " WHERE id >= :First OR name = :Name ORDER BY id");
  items.DBConnection().SetQtyFieldName("qty");
  AddParameter(items, "First", zeldbpNumeric).SetText("1");
  AddParameter(items, "Name", zeldbpString);
  auto& step =
      AddStep(Add<TzelFormula>(), TzelOperationType::optConcat, {"", " ", "", " ", "", " ", ""});
  LinkOf(step, 0).SetVariable(&Add<TzelCounter>());
  LinkToField(LinkOf(step, 2), items, "code");
  LinkToField(LinkOf(step, 4), items, "name");
  LinkToField(LinkOf(step, 6), items, "packed");
  Document.GetDBConnections().CheckForDependencies();

  const auto loaded = Reload();
  loaded->SetFormatSettings(Document.LocaleFormatSettings());
  TzelDBConnections& connections = loaded->GetDBConnections();
  const auto& label = Named<TzelFormula>(*loaded, "Formula1");
  ASSERT_EQ(connections.RecordCount(), 3);
  connections.Last();
  EXPECT_EQ(connections.GetQtyValue(), 2);
  connections.First();
  EXPECT_THAT(Print(*loaded, label, 3),
              ElementsAre("0 007 Äpfel 04.03.31", "1 0815 It's 24.12.31", "2 A-1 Pear "));
  EXPECT_TRUE(connections.Eof());

  for (const char* attack : {"' OR 1=1 --", "\\' OR 1=1 -- ", "0 OR 1=1"}) {
    loaded->SetShapeTextByName("First", attack, false);
    loaded->SetShapeTextByName("Name", attack, false);
    EXPECT_EQ(connections.RecordCount(), 0);
  }
  loaded->SetShapeTextByName("Name", "It's", false);
  EXPECT_EQ(label.GetText(), "3 0815 It's 24.12.31");
  EXPECT_THAT(Errors, IsEmpty());
}

TEST_P(Printing, FindsADateHoweverItIsTyped) {
  const QString all = "SELECT * FROM " + sample.Table();
  TzelDatasource& items = AddDatasource(sample.ConnectionString(), all);
  items.Open();
  const QMetaType type = items.Dataset().FieldByName("packed").DataType();
  items.Close();
  items.SetSQLText(all + " WHERE packed = :Day");
  items.DBParameters().Assign({{"Day", QVariant(type)}});
  Add<TzelPrompt>().SetName("Day");
  Document.GetDBConnections().CheckForDependencies();
  const auto found = [&](const char* text) {
    Document.SetShapeTextByName("Day", text, false);
    return items.Dataset().IsEmpty() ? "" : items.Dataset().FieldByName("code").AsString();
  };
  EXPECT_EQ(found("24.12.31"), "0815");
  EXPECT_EQ(found("some day"), "");
  // Text files have no dates, so equal is only what is written the same.
  EXPECT_EQ(found(GetParam() == TDatabaseKind::Csv ? "04.03.31" : "4.3.2031"), "007");
  EXPECT_THAT(Errors, IsEmpty());
}

TEST_P(Printing, FiltersByWhatTheLabelShows) {
  TzelDatasource& items =
      AddDatasource(sample.ConnectionString(), "SELECT * FROM " + sample.Table());
  items.Open();
  TDataSet& records = items.Dataset();
  records.SetFiltered(true);
  const std::pair<const char*, const char*> cases[] = {{"price = 19,99", "007"},
                                                       {"packed > 24.11.31", "0815"},
                                                       {"packed = 24.12.31", "0815"},
                                                       {"price < 10,5 AND name LIKE P*", "A-1"},
                                                       {"(qty=2 OR qty=1) AND id<3", "0815"}};
  for (const auto& [filter, code] : cases) {
    records.SetFilter(StoredFilter(records, filter));
    ASSERT_EQ(records.RecordCount(), 1) << filter;
    EXPECT_EQ(records.FieldByName("code").AsString(), code);
  }
}

INSTANTIATE_TEST_SUITE_P(From, Printing, ::testing::ValuesIn(kDatabaseKinds),
                         ::testing::PrintToStringParamName());

class Datasource : public WidgetTest {
 protected:
  const TSampleDatabase sample{TDatabaseKind::SQLite};
  TzelDatasource& items = AddDatasource(sample.ConnectionString(), "SELECT * FROM items");
  TzelDBConnection& connection = items.DBConnection();
  TzelDBConnections& connections = Document.GetDBConnections();
};

TEST_F(Datasource, TheFirstThatOpensIsActive) {
  TzelDatasource& broken = connection.Datasources().Add();
  broken.SetDatasourceName("Broken");
  broken.SetSQLText("SELECT * FROM nowhere");
  broken.SetIndex(0);
  TzelDatasource& log = connection.Datasources().Add();
  log.SetSQLText("INSERT INTO items (id) VALUES (9)");
  log.SetSQLLog(true);
  connection.Datasources().Add().SetIndex(0);  // a datasource without a query yet
  items.SetEnabled(false);
  EXPECT_TRUE(connections.Eof());

  EXPECT_TRUE(connection.Connect(true));
  EXPECT_TRUE(connection.ConnectError());
  EXPECT_THAT(Errors, ElementsAre("Error in database connection Shop\r\nBroken\r\nno such table: "
                                  "nowhere"));
  EXPECT_EQ(connections.GetActiveDatasource(), &items);
  EXPECT_THAT(connection.GetQtyFieldNamesCandidates(),
              ElementsAre("id", "code", "name", "price", "qty"));
  EXPECT_EQ(items.GetQtyValue("code"), 7);
  EXPECT_EQ(items.GetQtyValue("price"), -1);
  EXPECT_EQ(items.GetFaultyQty("qty"), "");
  EXPECT_EQ(items.GetFaultyQty("name"), "Äpfel");

  qputenv("ORV_SHOP", sample.Path("").toUtf8());
  connection.SetConnectionString("Provider=SQLite;Data Source=%ORV_SHOP%/items.db");
  EXPECT_TRUE(connection.GetADOConnection().Connected());
  EXPECT_FALSE(connections.IsADatasourceActive());
}

TEST_F(Datasource, KeepsItsRecordThroughAFileAndThroughEditsOfAParameter) {
  auto& prompt = Add<TzelPrompt>();
  items.SetSQLText("SELECT * FROM items WHERE name <> :Prompt1");
  items.DBParameters().Assign({{"Prompt1", "x"}});
  Showing(items, "price").SetName("Price");
  connection.Connect(true);
  int scrolls = 0;
  connections.OnAfterScroll = [&](TDataSet&) { ++scrolls; };
  connections.SetRecNo(2);
  EXPECT_EQ(scrolls, 1);
  EXPECT_TRUE(Document.GetDBState().IsEmpty());

  connections.CheckForDependencies();
  connections.SetRecNo(2);
  prompt.SetPrompt("Which not?");
  EXPECT_EQ(connections.RecNo(), 2);

  items.DBParameters().Clear();
  const auto loaded = Reload();
  EXPECT_FALSE(loaded->GetDBConnections().IsADatasourceActive());
  loaded->GetDBConnections().Connect(true);
  EXPECT_EQ(Named<TSampleText>(*loaded, "Price").GetText(), "1000000");
}

TEST_F(Datasource, LookupsKeepTheirRecordThroughNewQueriesAndAFile) {
  Add<TzelPrompt>().SetName("Above");
  Add<TzelPrompt>().SetName("Below");
  auto& article = Add<TzelPrompt>();
  items.SetSQLText("SELECT * FROM items WHERE id > :Above AND id < :Below");
  items.DBParameters().Assign({{"Above", 0}, {"Below", 0}});
  Showing(items, "name").SetName("Name");
  Document.SetShapeTextByName("Above", "0", false);
  Document.SetShapeTextByName("Below", "9", false);
  connection.Connect(true);
  connections.CheckForDependencies();
  article.GetLookupDataLink().SetZelDatasource(&items);
  article.GetLookupDataLink().SetKeyField("code");
  article.SetText("A-1");
  Document.SetShapeTextByName("Above", "1", false);
  EXPECT_EQ(Document.ShapeByName("Name")->GetText(), "Pear");

  const auto loaded = Reload();
  loaded->GetDBConnections().Connect(true);
  EXPECT_EQ(loaded->ShapeByName("Name")->GetText(), "Pear");
}

TEST_F(Datasource, OldLinksFindAColumnWhoseHeaderHasACR) {
  const QTemporaryDir folder;
  WriteBytes(folder.filePath("a.csv"), "\"Art\r\nno\"\n7");
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  const TSampleText& text = Showing(file, "Art\r\nno");
  file.DBConnection().Connect(true);
  EXPECT_EQ(text.GetText(), "7");
}

TEST_F(Datasource, FindsItsRecordAgainInAFileThatHasChanged) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  const QByteArray header = "No;Code;Price\n";
  const std::pair<QByteArray, const char*> cases[] = {
      {"1;A;5\n2;B;5\n3;C;7\n", "B"},         // as it was
      {"1;Z;5\n2;A;5\n3;B;5\n4;C;7\n", "A"},  // an inserted record, so that No 2 is another one
      {"1;A;5\n2;B;8\n3;C;7\n", "B"},         // another price
      {"1;A;5\n3;C;7\n", "C"},                // the record is gone
      {"1;A;5\n2;C;7\n", "C"}};               // the record is gone, and the next one has its place
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  for (const auto& [records, code] : cases) {
    WriteBytes(fileName, header + cases[0].first);
    file.Requery();
    file.Dataset().SetRecNo(2);
    EXPECT_FALSE(file.HasChangedFile());
    std::this_thread::sleep_for(20ms);  // longer than the resolution of file times
    WriteBytes(fileName, header + records);
    EXPECT_TRUE(file.HasChangedFile());
    file.ReadAgain();
    EXPECT_EQ(file.Dataset().FieldByName("Code").AsString(), code);
  }
  QFile::remove(fileName);
  EXPECT_TRUE(file.HasChangedFile());
  EXPECT_THROW(file.ReadAgain(), EDataSetError);
  EXPECT_EQ(file.Dataset().RecordCount(), 2) << "the records are all that is left of it";
}

TEST_F(Datasource, FindsItsRecordAgainWhenItsFileCouldNotBeReadForAWhile) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  WriteBytes(fileName, "Code\nA\nB\n");
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  file.Requery();
  file.Dataset().SetRecNo(2);
  WriteBytes(fileName, "");
  EXPECT_TRUE(file.HasChangedFile());
  EXPECT_THROW(file.ReadAgain(), EDataSetError);
  WriteBytes(fileName, "Code\nZ\nA\n");  // as far as it was written by then
  file.ReadAgain();
  EXPECT_TRUE(file.IsDoubtful());
  WriteBytes(fileName, "Code\nZ\nA\nB\n");
  file.ReadAgain();
  EXPECT_EQ(file.Dataset().FieldByName("Code").AsString(), "B");
}

TEST_F(Datasource, KeepsItsRecordInALabelThatIsSavedWhileItsFileIsAway) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  WriteBytes(fileName, "Code\nA\nB\nC\n");
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  Showing(file, "Code").SetName("Code");
  auto& prompt = Add<TzelPrompt>();
  prompt.GetLookupDataLink().SetZelDatasource(&file);
  prompt.GetLookupDataLink().SetKeyField("Code");
  prompt.SetText("B");
  file.Requery();
  file.Dataset().SetRecNo(3);
  WriteBytes(fileName, "");
  EXPECT_THROW(file.ReadAgain(), EDataSetError);
  const auto opened = Reload();
  opened->SetFileName(PathOf("again.zel"));
  opened->Save(false);
  WriteBytes(fileName, "Code\nA\nB\nC\n");
  for (const char* const name : {"label.zel", "again.zel"}) {
    const auto label = NewDocument();
    label->SetFileName(PathOf(name));
    label->Load();
    label->GetDBConnections().Connect(true);
    EXPECT_EQ(label->ShapeByName("Code")->GetText(), "C") << name;
  }
}

TEST_F(Datasource, APromptFindsItsRecordAgainUnlessTheUserHasLeftIt) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  Showing(file, "Code").SetName("Code");
  auto& prompt = Add<TzelPrompt>();
  prompt.GetLookupDataLink().SetZelDatasource(&file);
  prompt.GetLookupDataLink().SetKeyField("Code");
  prompt.SetText("B");
  for (const auto& [record, code] : {std::pair(2, "B"), {3, "C"}}) {
    WriteBytes(fileName, "No;Code;Price\n1;A;4\n2;B;5\n3;C;7\n");
    file.Requery();
    file.Dataset().SetRecNo(record);
    Document.SetFileName(PathOf("label.zel"));
    Document.Save(false);
    WriteBytes(fileName, "No;Code;Price\n2;X;5\n9;B;6\n3;C;8\n4;D;1\n");
    file.ReadAgain();
    EXPECT_EQ(file.Dataset().FieldByName("Code").AsString(), code);
    EXPECT_EQ(file.IsDoubtful(), record == 3);
    for (const bool wasAway : {false, true}) {
      const auto opened = NewDocument();
      opened->SetFileName(Document.FileName());
      opened->Load();
      if (wasAway)
        dynamic_cast<TzelDatasource&>(*opened->FindDatasourceByID(file.ID())).ReadAgain();
      else
        opened->GetDBConnections().Connect(true);
      EXPECT_EQ(opened->ShapeByName("Code")->GetText(), code) << wasAway;
    }
  }
  file.Close();
  const auto opened = Reload();
  opened->GetDBConnections().Connect(true);
  EXPECT_EQ(opened->ShapeByName("Code")->GetText(), "B") << "saved without a record number";
}

TEST_F(Datasource, ATypedEntryThatTheTableLacksIsFoundInTheOpenedLabelOnceTheTableHasIt) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  WriteBytes(fileName, "Code;Name\nA;Nut\nB;Bolt\n");
  TzelDatasource& file = AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv]");
  Showing(file, "Name").SetName("Name");
  file.Requery();
  const auto add = [&](const char* name, const char* key, const char* entry) {
    auto& prompt = Add<TzelPrompt>();
    prompt.SetName(name);
    prompt.GetLookupDataLink().SetZelDatasource(&file);
    prompt.GetLookupDataLink().SetKeyField(key);
    Document.SetShapeTextByName(name, entry, true);
  };
  const auto opened = [&] {
    const auto label = Reload();
    label->GetDBConnections().Connect(true);
    return label->ShapeByName("Name")->GetText();
  };
  add("Code", "Code", "C");
  EXPECT_EQ(opened(), "Nut");
  WriteBytes(fileName, "Code;Name\nA;Nut\nB;Bolt\nC;Pin\n");
  EXPECT_EQ(opened(), "Pin");
  // The records have moved, and another prompt still lacks its entry.
  Document.SetShapeTextByName("Code", "B", true);
  add("Name2", "Name", "Washer");
  WriteBytes(fileName, "Code;Name\nC;Pin\nA;Nut\nB;Bolt\n");
  EXPECT_EQ(opened(), "Bolt");
  // The user goes to another record.
  file.Requery();
  file.Dataset().SetRecNo(2);
  EXPECT_EQ(opened(), "Nut");
}

TEST_F(Datasource, AQueryForOneArticleReturnsTheWantedRecordFirst) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  WriteBytes(fileName, "Code;Price\nA;4\nB;5\n");
  TzelDatasource& prices =
      AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv] WHERE Code = :Article");
  prices.DBParameters().Assign({{"Article", "A"}});
  prices.DBParameters().GetItem(0).DefaultValue = "A";
  prices.Open();
  WriteBytes(fileName, "Code;Price\nA;6\nA;4\nB;5\n");
  prices.ReadAgain();
  EXPECT_EQ(prices.Dataset().FieldByName("Price").AsString(), "6");
  EXPECT_TRUE(prices.IsDoubtful());
}

TEST_F(Datasource, ALabelRemembersThatItsDataBelongsToAnotherEntry) {
  Add<TzelPrompt>().SetName("Article");
  const QTemporaryDir folder;
  WriteBytes(folder.filePath("a.csv"), "Code\nA\nB\n");
  TzelDatasource& file =
      AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv] WHERE Code = :Article");
  file.DBParameters().Assign({{"Article", "A"}});
  file.Open();
  connections.CheckForDependencies();
  EXPECT_FALSE(file.IsOutdated());
  QFile::rename(folder.filePath("a.csv"), folder.filePath("away"));
  Document.SetShapeTextByName("Article", "B", true);

  const auto loaded = Reload();
  TzelDatasource& opened = loaded->GetDBConnections().GetItem(1).Datasources().GetItem(0);
  EXPECT_TRUE(opened.IsOutdated());
  QFile::rename(folder.filePath("away"), folder.filePath("a.csv"));
  loaded->GetDBConnections().Connect(true);
  EXPECT_FALSE(opened.IsOutdated());
  EXPECT_EQ(opened.Dataset().FieldByName("Code").AsString(), "B");
}

TEST_F(Datasource, ReadsAnSqliteFileThatAnotherHasReplaced) {
  const TSampleDatabase before(TDatabaseKind::SQLite), after(TDatabaseKind::SQLite);
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(after.ConnectionString());
  writer.Execute("UPDATE items SET name = 'Plum'");
  writer.Close();
  TzelDatasource& file = AddDatasource(before.ConnectionString(), "SELECT * FROM items");
  file.Requery();
  std::filesystem::rename(after.Path("items.db").toStdString(),
                          before.Path("items.db").toStdString());
  EXPECT_TRUE(file.HasChangedFile());
  file.ReadAgain();
  EXPECT_EQ(file.Dataset().FieldByName("name").AsString(), "Plum");
}

TEST_F(Datasource, AParameterMayFollowItsOwnQuery) {
  Showing(items, "id").SetName("Last");
  items.SetSQLText("SELECT * FROM items WHERE id > coalesce(:Last, 0)");
  items.DBParameters().Assign({{"Last", 0}});
  connections.CheckForDependencies();
  connections.Next();
  EXPECT_TRUE(Document.GetDBState().IsEmpty());
  EXPECT_TRUE(connections.IsADatasourceActive());
}

TEST_F(Datasource, FindsEachRecordOnceWhileResultsAreKept) {
  const QTemporaryDir folder;
  const QString fileName = folder.filePath("a.csv");
  WriteBytes(fileName, "Code;Price\nA;4\nB;5\n");
  TzelDatasource& prices =
      AddDatasource(CsvConnection(folder.path()), "SELECT * FROM [a.csv] WHERE Code = :Article");
  prices.DBParameters().Assign({{"Article", "A"}});
  const auto& price = Showing(prices, "Price");
  auto& article = Add<TzelPrompt>();
  article.SetName("Article");
  connections.CheckForDependencies();
  const auto priceOf = [&](const char* code) {
    article.SetText(code);
    return price.GetText();
  };

  connections.KeepResults(true);
  EXPECT_EQ(priceOf("A") + priceOf("B") + priceOf("C"), "45");
  WriteBytes(fileName, "Code;Price\nA;7\nB;8\nC;9\n");
  EXPECT_EQ(priceOf("A") + priceOf("B") + priceOf("C"), "459");
  connections.KeepResults(false);
  EXPECT_EQ(priceOf("A") + priceOf("B") + priceOf("C"), "789");
}

TEST_F(Datasource, StopsThePrintWhenAQueryFailsForALabel) {
  Showing(items, "qty").SetName("Qty");
  TzelDatasource& prices = connection.Datasources().Add();
  prices.SetSQLText("SELECT CASE :Qty WHEN 1 THEN json('') ELSE 5 END");
  prices.DBParameters().Assign({{"Qty", 3}});
  connection.Connect(true);
  connections.CheckForDependencies();
  EXPECT_THAT(Errors, IsEmpty());

  Document.SetDBState(DBState::odbInPrinting);
  Document.PrepareForPrinting(1);
  EXPECT_THROW(Document.ComputeNextValue(-1, 1, 1, 0), EDataSetError);
  EXPECT_EQ(Errors.size(), 1);
  Document.AfterPrinting();
  EXPECT_TRUE(Document.GetDBState().IsEmpty());
  connections.Next();
  EXPECT_TRUE(prices.Dataset().Active());
}

using DatabaseServer = WidgetTest;

TEST_F(DatabaseServer, ThatTheUserRefusesIsAskedForOnceAndNotTried) {
  Add<TzelPrompt>().SetName("Name");
  AddDatasource("Provider=PostgreSQL;Data Source=/nowhere", "SELECT :Name")
      .DBParameters()
      .Assign({{"Name", "x"}});
  QStringList labels;
  SetReachHandler([&](const TDatabasePlace& place) {
    labels += place.Label;
    return false;
  });
  const auto loaded = Reload();
  TzelDBConnections& connections = loaded->GetDBConnections();
  for (const char* name : {"y", "z"}) {
    connections.Connect(true);
    loaded->SetShapeTextByName("Name", name, false);
  }
  SetReachHandler(nullptr);
  EXPECT_THAT(labels, ElementsAre(Document.FileName()));
  EXPECT_TRUE(connections.GetItem(0).IsRefused());
  EXPECT_TRUE(connections.GetItem(0).ConnectError());
}

TEST_F(DatabaseServer, NullAndBitsAreNumbersForFormulas) {
  const TSampleDatabase sample(TDatabaseKind::MariaDB);
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(sample.ConnectionString());
  writer.Execute("CREATE TABLE offers (price DECIMAL(9,2), sold BIT(1))");
  writer.Execute("INSERT INTO offers VALUES (NULL, 1)");
  TzelDatasource& offers = AddDatasource(sample.ConnectionString(), "SELECT * FROM offers");
  offers.Open();
  for (const auto& [field, result] : {std::pair("price", "0"), {"sold", "2"}}) {
    auto& formula = Add<TzelFormula>();
    LinkToField(LinkOf(AddStep(formula, TzelOperationType::optMultiplication, {"", 2}), 0), offers,
                field);
    EXPECT_EQ(Showing(formula).GetText(), result);
  }
  EXPECT_NO_THROW(CheckFormulas(Document.WidgetList()));
}

TEST_F(DatabaseServer, FailuresAreReportedWithoutThePassword) {
  TSampleDatabase sample(TDatabaseKind::PostgreSQL);
  TzelDatasource& items = AddDatasource(sample.ConnectionString(), "SELECT * FROM items");
  // The server's error message contains the user's name, which is the same as the password here.
  items.DBConnection().SetUser("wr0ng");
  items.DBConnection().SetPassword("wr0ng");
  EXPECT_FALSE(items.DBConnection().Connect(true));
  ASSERT_EQ(Errors.size(), 1);
  EXPECT_FALSE(Errors[0].contains("wr0ng"));

  items.DBConnection().SetUser("");
  items.DBConnection().SetPassword("");
  EXPECT_TRUE(items.DBConnection().Connect(true));
  sample.SignalServer(SIGKILL);
  EXPECT_THAT(Print(Document, Showing(items, "id"), 3), ElementsAre("1", "2", "3"));
  items.Requery();
  EXPECT_TRUE(items.DBConnection().ConnectError());
  EXPECT_EQ(Errors.size(), 2);
}

}  // namespace
}  // namespace orv::testing
