#include <zip.h>

#include <QDir>
#include <QTemporaryDir>
#include <random>

#include "model/document/database/tests/records.h"
#include "model/document/table_files/table_stream.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;

// Set the environment variable ORV_MUTATIONS for longer runs.
int MutationRounds() {
  return std::max(qEnvironmentVariableIntValue("ORV_MUTATIONS"), 150);
}

QByteArray Mutated(QByteArray bytes, std::mt19937& random) {
  for (unsigned changes = 1 + random() % 4; changes > 0; --changes) {
    const qsizetype at = random() % bytes.size();
    // A digit is replaced by other digits, which keeps XML well-formed and so tests more than the
    // parser.
    const bool isDigit = bytes[at] >= '0' && bytes[at] <= '9';
    bytes.replace(at, 1,
                  isDigit ? QByteArray::number(random() >> random() % 32)
                          : QByteArray(1, static_cast<char>(random())));
  }
  return bytes;
}

void MutateArchiveEntry(const QString& fileName, std::mt19937& random) {
  zip_t* const archive = zip_open(qPrintable(fileName), 0, nullptr);
  const zip_uint64_t index = random() % zip_get_num_entries(archive, 0);
  QByteArray bytes(1 << 16, 0);
  zip_file_t* const entry = zip_fopen_index(archive, index, 0);
  bytes.resize(zip_fread(entry, bytes.data(), bytes.size()));
  zip_fclose(entry);
  bytes = Mutated(bytes, random);
  zip_file_replace(archive, index, zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
  ASSERT_EQ(zip_close(archive), 0);
}

class TableFile : public ::testing::Test {
 protected:
  QStringList Query(const QString& connectionString, const QString& statement) {
    connection.SetConnectionString(connectionString);
    return Records(connection, statement);
  }
  // Rewrites a workbook with Python. `change` is an expression that gets the `name` and `data` of
  // each part.
  void Repack(const QString& fileName, const QString& change) {
    const QString script =
        "import sys, zipfile\n"
        "parts = zipfile.ZipFile(sys.argv[1])\n"
        "parts = [%1 for name in parts.namelist() for data in [parts.read(name)]]\n"
        "with zipfile.ZipFile(sys.argv[1], 'w') as out:\n"
        "  for name, data in parts: out.writestr(name, data)";
    ASSERT_EQ(QProcess::execute("/usr/bin/python3", {"-c", script.arg(change), fileName}), 0);
  }

  const QTemporaryDir folder;
  TDatabaseConnection connection;
};

TEST_F(TableFile, CsvHasQuotesSeparatorsAndEncodings) {
  const std::pair<QByteArray, QStringList> cases[] = {
      {"a,b\n\"x,\"\"y\"\"\",\"1\r\n2\"\n\n5\" disk,", {"x,\"y\"|1\r\n2", "5\" disk|"}},
      {"\"a,,\";b\r\n1,5;\x80 \xE4", {"1,5|€ ä"}},
      {"\xEF\xBB\xBF"
       "a\tb\n00\t\xE2\x82\xAC\n1\t+1\t19.90",
       {"00|€|", "1|+1|19.90"}},
      {"a\n99999999999999999999\n\"open", {"99999999999999999999", "open"}},
      {"a,b|c\n1|2", {"1|2"}},
      {"sep=:\r\na,a:b,b\r\n1,5:2", {"1,5|2"}},
  };
  int number = 0;
  for (const auto& [bytes, records] : cases) {
    const QString name = QString("%1.csv").arg(++number);
    WriteBytes(folder.filePath(name), bytes);
    EXPECT_EQ(Query(CsvConnection(folder.path()), "SELECT * FROM [" + name + "]"), records);
  }
  EXPECT_EQ(connection.TableNames().size(), number);

  // Column names lose the characters that the query editor cannot show, such as quotes and carriage
  // returns.
  WriteBytes(folder.filePath("names.csv"), "\"Size \"\"\";\"Art\r\nno\"\n7;8");
  EXPECT_EQ(Query(CsvConnection(folder.path()), "SELECT [Size ], [Art\nno] FROM [names.csv]"),
            QStringList{"7|8"});
}

TEST_F(TableFile, CsvTextsCompareAsTheNumbersAndDatesThatTheyStandFor) {
  WriteBytes(folder.filePath("a.csv"),
             "code;price;packed;stock;least\n007;12,50;24.12.31;3;5\n7;1.039,00;04.03.32;n/a;5\n"
             "8;5,0;;20;2\n9;5,125;;2,5;2\n");
  const std::pair<const char*, QStringList> cases[] = {
      {"price > 6 ORDER BY price DESC", {"7", "007"}},
      {"price >= 5 AND price <= 5.125", {"8", "9"}},
      {"price <= '5,00'", {"8"}},
      {"5.125 < price AND NOT price > 100", {"007"}},
      {"price BETWEEN 5 AND 12.5 ORDER BY price", {"8", "9", "007"}},
      {"price not\nbetween -5 AND 5.2", {"007", "7"}},
      {"price BETWEEN least AND least * 2 + 1", {"8"}},
      // A price below 2000 is outside, although the upper bound is empty for one record.
      {"price NOT BETWEEN 2000 AND packed", {"007", "7", "8", "9"}},
      {"stock > least OR stock < least ORDER BY stock", {"7", "9", "007", "8"}},
      {"code IN (SELECT m FROM (SELECT code AS m, max(price) AS p FROM [a.csv]) WHERE p > 1000)",
       {"7"}},
      {"packed > '2031-12-31'", {"7"}},
      {"packed >= ''", {"007", "7"}},
      {"CASE WHEN price < 5.1 THEN price ELSE code END = '007'", {"007"}},
      {"code COLLATE NOCASE < '1'", {"007"}},
      {"printf('%.3f', 1 & '.' & code) = '1.007'", {"007"}}};
  for (const auto& [condition, codes] : cases)
    EXPECT_EQ(
        Query(CsvConnection(folder.path()), QString("SELECT code FROM [a.csv] WHERE ") + condition),
        codes)
        << condition;
}

TEST_F(TableFile, CsvTextsAreOnlyEqualIfTheyAreWrittenTheSame) {
  WriteBytes(folder.filePath("a.csv"), "part;name\n10.1;Nut\n10.10;Bolt\nA7;Ring");
  WriteBytes(folder.filePath("b.csv"), "part;stock\n10.10;5\na7;6\n010.1;7");
  const std::pair<const char*, QStringList> cases[] = {
      {"SELECT name FROM [a.csv] WHERE part = '10.10'", {"Bolt"}},
      {"SELECT name FROM [a.csv] WHERE part = '10.100'", {}},
      {"SELECT name FROM [a.csv] AS a WHERE a.part = 10.10 OR part IN (5, 10.100)", {"Bolt"}},
      {"SELECT name FROM [a.csv] WHERE part IN ('10.10', '007')", {"Bolt"}},
      {"SELECT name, stock FROM [a.csv] JOIN [b.csv] USING (part)", {"Bolt|5", "Ring|6"}},
      {"SELECT count(*) FROM (SELECT part FROM [a.csv] UNION SELECT part FROM [b.csv])", {"4"}},
      {"SELECT count(DISTINCT part) FROM [a.csv]", {"3"}},
  };
  for (const auto& [query, records] : cases)
    EXPECT_EQ(Query(CsvConnection(folder.path()), query), records) << query;
}

TEST_F(TableFile, QueriesCalculateWithTheNumbersInCsvTexts) {
  WriteBytes(folder.filePath("de.csv"), "price;qty;unit\n12,50;2;3 kg\n1.234,50;3;4 kg\n5;7;");
  WriteBytes(folder.filePath("en.csv"), "price\n\"1,234\"\n0.5");
  const std::pair<const char*, QStringList> cases[] = {
      {"SELECT price * 2, (price) * qty, -price, unit * 2 FROM [de.csv] WHERE price * qty > 20",
       {"25|25|-12,5|6", "2469|3703,5|-1234,5|8", "10|35|-5|"}},
      {"SELECT * FROM [de.csv] AS d WHERE d.price / 2 = 2.5", {"5|7|"}},
      {"SELECT count(*), SUM(price), avg( price ), total(DISTINCT price), max(price) FROM [de.csv]",
       {"3|1252|417,333333333333|1252|1.234,50"}},
      {"SELECT ROUND(price * 1.26, 1), abs(-1e-1 * price) FROM [de.csv] WHERE price = '5'",
       {"6,3|0,5"}},
      {"SELECT printf('%s: %.2f', unit, price), cast(price AS INTEGER), floor(price) FROM [de.csv] "
       "WHERE qty < 5 AND[price]<2000",
       {"3 kg: 12.50|12|12", "4 kg: 1234.50|1234|1234"}},
      // Queries from before may translate the notation themselves.
      {"SELECT replace('2,125', ',', '.') * 2 FROM [de.csv] LIMIT 1", {"4,25"}},
      {"SELECT price + 1 FROM [en.csv] WHERE price BETWEEN -5 AND 5000", {"1235", "1,5"}},
  };
  for (const auto& [query, records] : cases)
    EXPECT_EQ(Query(CsvConnection(folder.path()), query), records) << query;

  // Labels find a calculated field by its expression.
  TDatabaseDataSet prices(connection);
  prices.SetSqlText("SELECT price * 2, price/qty < 5, qty = 7.0 FROM [de.csv]");
  prices.Open();
  EXPECT_EQ(prices.Fields()[0].Name(), "price * 2");
  EXPECT_EQ(prices.Fields()[1].Name(), "price/qty < 5");
  EXPECT_EQ(prices.Fields()[2].Name(), "qty = 7.0");
}

TEST_F(TableFile, QueriesOtherwiseMeanWhatTheyMeanInSqlite) {
  WriteBytes(folder.filePath("a.csv"), "No;code;price\n3;A1;5\n17;b2;12,50\n18;C3;1,25");
  const std::pair<const char*, QStringList> cases[] = {
      {"SELECT No / 10, count(*) FROM [a.csv] GROUP BY No / 10", {"0|1", "1|2"}},
      {"SELECT price - No / 10 FROM [a.csv]", {"5", "11,5", "0,25"}},
      {"SELECT SUM(CASE WHEN price > 2 THEN No END) / 10 FROM [a.csv]", {"2"}},
      {"SELECT (No * 2) || ' pcs' FROM [a.csv] WHERE code > x'' OR No < 5", {"6 pcs"}},
      {"SELECT No FROM (SELECT No * 2 AS No FROM [a.csv]) WHERE No = 34", {"34"}},
      {"SELECT s FROM (SELECT substr(code, 1, 1) AS s FROM [a.csv]) WHERE s > 'B'", {"b", "C"}},
      {"SELECT sum(No) OVER (ORDER BY No) < price, sum(No) FILTER (WHERE No > 5) OVER () > No "
       "FROM [a.csv]",
       {"1|1", "0|1", "0|1"}},
  };
  for (const auto& [query, records] : cases)
    EXPECT_EQ(Query(CsvConnection(folder.path()), query), records) << query;

  // Prompts for numbers give reals, others the text as it was typed.
  TDatabaseDataSet half(connection);
  half.SetSqlText(
      "SELECT :Number / 2, n / 2 FROM (SELECT No, :Text AS n FROM [a.csv]) WHERE No = :Number");
  half.SetParameter("Number", 3.0);
  half.SetParameter("Text", "4,5");
  half.Open();
  ASSERT_EQ(half.RecordCount(), 1);
  EXPECT_EQ(half.Fields()[0].Value(), 1.5);
  EXPECT_EQ(half.Fields()[1].Value(), 2.25);
}

TEST_F(TableFile, QueriesKnowWhatTheirNamesStandFor) {
  WriteBytes(folder.filePath("a.csv"),
             "No;price;weight;€\n1;5;2,125;1,5\n17;1.250;0,5;2\n18;12,50;1;2,5");
  WriteBytes(folder.filePath("b.csv"), "No;weight\n1;10\n17;25\n18;7");
  const std::pair<const char*, QStringList> cases[] = {
      {"SELECT € * 2 AS sum€ FROM [a.csv] WHERE € > 2 OR sum€ < 4", {"3", "5"}},
      {"SELECT weight AS 'kg', No / 10 FROM [a.csv]", {"2,125|0", "0,5|1", "1|1"}},
      {"SELECT p * 2 FROM (SELECT price 'p' FROM [a.csv]) WHERE p > 5", {"2500", "25"}},
      {"SELECT weight * 2 FROM (SELECT replace(weight, ',', '.') AS weight FROM [a.csv])",
       {"4,25", "1", "2"}},
      {"SELECT w * 2, w > 0.75 FROM (SELECT replace(weight, ' kg', '') AS w FROM [a.csv])",
       {"4,25|1", "1|0", "2|1"}},
      {"SELECT No FROM (SELECT No, replace(weight, ',', '.') AS w FROM [a.csv]) WHERE w / 2 < 1 "
       "AND w < 2.5 ORDER BY w",
       {"17", "18"}},
      {"WITH c(w) AS (SELECT replace(weight, ',', '.') FROM [a.csv]) SELECT sum(w) FROM c",
       {"3,625"}},
      {"SELECT a.weight / 2, b.weight / 2 FROM ([a.csv] a LEFT JOIN [b.csv] AS b ON a.No = b.No)",
       {"1,0625|5", "0,25|12", "0,5|3"}},
      {"SELECT a.weight * 2 FROM [b.csv] b JOIN [a.csv] a ON a.No = b.No AND a.No GLOB '1?'",
       {"1", "2"}},
      {"SELECT weight * 2 AS window FROM [a.csv]", {"4,25", "1", "2"}},
      {"WITH RECURSIVE c(n, w) AS (SELECT No, weight FROM [a.csv] WHERE No = 1 "
       "UNION ALL SELECT n + 1, w * 2 FROM c WHERE n < 3) SELECT w FROM c",
       {"2,125", "4,25", "8,5"}},
      {"SELECT min(price) AS p FROM [a.csv] GROUP BY No ORDER BY p", {"5", "12,50", "1.250"}},
      {"SELECT max(CASE WHEN No > 1 THEN price END) FROM [a.csv]", {"1.250"}},
      {"SELECT CASE No WHEN 1 THEN price / 2 ELSE price END FROM [a.csv]",
       {"2,5", "1.250", "12,50"}},
  };
  for (const auto& [query, records] : cases)
    EXPECT_EQ(Query(CsvConnection(folder.path()), query), records) << query;
}

TEST_F(TableFile, AQueryWithTooManyColumnsIsRefusedAtOnce) {
  WriteBytes(folder.filePath("a.csv"), "price\n1,5");
  // Each query has twice the columns of the one before.
  QString query = "WITH c0 AS (SELECT * FROM [a.csv])";
  for (int i = 0; i < 40; ++i)
    query += QString(", c%2 AS (SELECT * FROM c%1, c%1 AS again)").arg(i).arg(i + 1);
  EXPECT_THROW(Query(CsvConnection(folder.path()), query + " SELECT * FROM c40"), EDataSetError);
}

TEST_F(TableFile, AFilterTellsCodesApartButComparesTheirValues) {
  WriteBytes(folder.filePath("a.csv"), "code\n7\nA1\na1\n10.10\n10.1");
  connection.SetConnectionString(CsvConnection(folder.path()));
  TDatabaseDataSet codes(connection);
  codes.SetSqlText("SELECT * FROM [a.csv]");
  codes.Open();
  codes.SetFiltered(true);
  for (const auto& [filter, count] : {std::pair{"code = a1", 1},
                                      {"code = 10.10", 1},
                                      {"code = 10.100", 0},
                                      {"code <> 10.10", 4},
                                      {"code >= 10.100", 2},
                                      {"code < 10.10", 1}}) {
    codes.SetFilter(filter);
    EXPECT_EQ(codes.RecordCount(), count) << filter;
  }
}

TEST_F(TableFile, QueriesJoinTextsWithAnAmpersand) {
  const QString fileName = folder.filePath("joins.xlsx");
  WriteWorkbook(fileName, "[['code', 'R&D', 'price'], ['A', None, 1.5], ['It', 'b', 2]]");
  const std::pair<const char*, QStringList> cases[] = {
      {"SELECT code & [R&D] & ' & ' & price * 2 AS line FROM [Items$]", {"A & 3", "Itb & 4"}},
      {"SELECT (code & '-') & price total, -price & '' FROM [Items$]", {"A-1.5|-1.5", "It-2|-2"}},
      {"SELECT CASE WHEN code & '' = 'A' THEN 1 & '' ELSE upper([R&D] & 'x') END & '.' -- 'all\n"
       "FROM [Items$] WHERE code LIKE '%' & 't' OR code IN ('A' & '')",
       {"1.", "BX."}},
  };
  for (const auto& [query, records] : cases)
    EXPECT_EQ(Query(WorkbookConnection(fileName), query), records) << query;
}

TEST_F(TableFile, IsReadAgainWhenItHasChanged) {
  const QString fileName = folder.filePath("n.csv");
  const auto query = [&] {
    return Query(CsvConnection(folder.path(), "HDR=No"), "SELECT F1 FROM [n.csv] ORDER BY F1");
  };
  WriteBytes(fileName, "10\n9");
  EXPECT_THAT(query(), ElementsAre("9", "10"));
  WriteBytes(fileName, "b\nA\nC");
  EXPECT_THAT(query(), ElementsAre("A", "b", "C"));
  QFile::remove(fileName);
  EXPECT_THAT(ErrorOf(query), HasSubstr("not found"));
}

TEST_F(TableFile, WorkbookCellsKeepTheirKind) {
  for (const char* name : {"kinds.xlsx", "kinds.xls"}) {
    const QString fileName = folder.filePath(name);
    WriteWorkbook(
        fileName,
        "[[], [None, 'when', 'at', 'mixed', 'Mixed', None, 'long'],"
        " [None, datetime(2031, 3, 4, 17, 5, 9), time(6, 30), '007', 1.5, 1, 4006381333931],"
        " [], [None, date(1999, 12, 31), None, 8, 2]]");
    EXPECT_THAT(
        Query(WorkbookConnection(fileName), "SELECT * FROM [Items$]"),
        ElementsAre("04.03.31 17:05:09|06:30:00|007|1,5|1|4006381333931", "31.12.99||8|2||"));
    EXPECT_THAT(connection.FieldNames("Items$"),
                ElementsAre("when", "at", "mixed", "Mixed1", "F5", "long"));
    EXPECT_THAT(Records(connection, "SELECT mixed FROM [Items$] WHERE [when] < '2000-01-01'"),
                ElementsAre("8"));
    EXPECT_EQ(Query(WorkbookConnection(fileName, "HDR=NO"), "SELECT F3 FROM [Items$]").size(), 3);
  }
}

TEST_F(TableFile, FormulasOfAnOldWorkbookGiveTheirResults) {
  const QString fileName = folder.filePath("sums.xls");
  WriteWorkbook(fileName,
                "[['plain', ('sum',), 'text', 'until', 'sold'],"
                " [1, (19.99,), ('007 \\u20ac',), (date(2031, 3, 4),), (True,)],"
                " [-2, (3,), ('',), None, False]]");
  EXPECT_THAT(Query(WorkbookConnection(fileName), "SELECT * FROM [Items$] WHERE sum > 2"),
              ElementsAre("1|19,99|007 €|04.03.31|True", "-2|3|||False"));
}

TEST_F(TableFile, TellsWhatItCannotRead) {
  const QString fileName = folder.filePath("book.xlsx");
  WriteWorkbook(fileName, "[['a']]");
  Repack(fileName, "(name.replace('workbook.xml', 'workbook.bin'), data)");
  EXPECT_THAT(OpeningError(WorkbookConnection(fileName)), HasSubstr(".xlsb"));
  EXPECT_THAT(OpeningError("Provider=Microsoft.ACE.OLEDB.12.0;Data Source=" + fileName),
              HasSubstr("of another kind"));
}

TEST_F(TableFile, AccessColumnsKeepTheirKind) {
  const QString fileName = folder.filePath("stock.mdb");
  const QString connectionString =
      "Provider=Microsoft.Jet.OLEDB.4.0;Data Source=" + fileName + ";Persist Security Info=False;";
  ASSERT_EQ(QProcess::execute("/usr/bin/python3", {ACCESS_WRITER, fileName}), 0);
  EXPECT_THAT(Query(connectionString, "SELECT * FROM [Stock items]"),
              ElementsAre("1|007 Ä|19,99|0,25|04.03.31 12:00:00|True", "2|||||False"));
  EXPECT_THAT(Query(connectionString, "SELECT * FROM Pallets"),
              ElementsAre("376104250021234569|200|9,99|06:00:00|Keep\r\ndry €|PNG"));

  const QByteArray original = ReadBytes(fileName);
  std::mt19937 random(1);
  for (int round = 0; round < MutationRounds(); ++round) {
    // Most of the file is padding, so the changes are made near the start of a page.
    constexpr qsizetype kPage = 4096, kUsed = 256;
    const qsizetype page = random() % (original.size() / kPage) * kPage;
    const QByteArray changed = Mutated(original.mid(page, kUsed), random).left(kUsed);
    WriteBytes(fileName, QByteArray(original).replace(page, kUsed, changed));
    OpeningError(connectionString);
  }
  ASSERT_EQ(QProcess::execute("/usr/bin/python3", {ACCESS_WRITER, fileName, "encrypted"}), 0);
  EXPECT_THAT(OpeningError(connectionString), HasSubstr("Encrypted"));
}

TEST_F(TableFile, AWorkbookThatShowsOneLongTextInManyCellsIsRefused) {
  const QString fileName = folder.filePath("book.xlsx");
  WriteWorkbook(fileName, "[['a'] * 200] * 100");
  Repack(fileName,
         "('xl/sharedStrings.xml', b'<sst><si><t>' + b'x' * 30000 + b'</t></si></sst>') "
         "if 'theme' in name else "
         "(name, data.replace(b'inlineStr', b's').replace(b'<is><t>a</t></is>', b'<v>0</v>'))");
  EXPECT_THAT(OpeningError(WorkbookConnection(fileName)), HasSubstr("too large"));
}

TFileTables Received(const QByteArray& bytes) {
  QDataStream stream(bytes);
  return ReadTables(stream, "a.xls");
}

TEST(TableStream, KeepsTheKindsOfCellsAndBelievesNothingElse) {
  const QDate day(2031, 3, 4);
  const QVariantList row{1LL,
                         1.5,
                         true,
                         "a",
                         QByteArray("b"),
                         QTime(6, 30),
                         {},
                         day.startOfDay(),
                         day.startOfDay(Qt::UTC)};
  const QStringList names{"1", "2", "3", "4", "5", "6", "7", "8", "9"};
  QByteArray bytes;
  QDataStream out(&bytes, QIODevice::WriteOnly);
  WriteTables(out, {{.Name = "a", .Columns = names, .Rows = {row}}, {.Name = "b"}});
  const TFileTables tables = Received(bytes);
  ASSERT_EQ(tables.size(), 2);
  EXPECT_EQ(tables[0].Columns, names);
  EXPECT_EQ(tables[0].Rows.value(0), row);

  for (const QByteArray& endless : {QByteArray(100'000'000, 1), bytes.chopped(1)})
    EXPECT_THROW(Received(endless), EDataSetError);
  std::mt19937 random(1);
  for (int round = 0; round < 10'000; ++round) {
    QByteArray changed = bytes;
    for (int i = 0; i < 3; ++i) changed[random() % changed.size()] = static_cast<char>(random());
    ErrorOf([&] { Received(changed); });
  }
}

TEST_F(TableFile, DamagedWorkbooksGiveAnErrorOrRecords) {
  const int rounds = MutationRounds();
  std::mt19937 random(1);
  for (const auto kind : {TDatabaseKind::Xlsx, TDatabaseKind::Xls}) {
    const TSampleDatabase sample(kind);
    const QString fileName = sample.Path(kind == TDatabaseKind::Xls ? "items.xls" : "items.xlsx");
    const QByteArray original = ReadBytes(fileName);
    int opened = 0;
    for (int round = 0; round < rounds; ++round) {
      WriteBytes(fileName, original);
      // Changed bytes in the archive itself would fail its checksums, so most rounds change an
      // unpacked entry.
      if (kind == TDatabaseKind::Xlsx && round % 4 != 0)
        MutateArchiveEntry(fileName, random);
      else
        WriteBytes(fileName, Mutated(original, random));
      connection.Close();
      opened +=
          ErrorOf([&] { Query(sample.ConnectionString(), "SELECT * FROM [Items$]"); }).empty();
    }
    EXPECT_GT(opened, 0);
    EXPECT_LT(opened, rounds);
    EXPECT_EQ(QDir(sample.Path("")).entryList(QDir::Files).size(), 1);
  }
}

}  // namespace
}  // namespace orv::testing
