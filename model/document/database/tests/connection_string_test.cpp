#include "model/document/database/connection_string.h"

#include <sys/stat.h>

#include <QFile>

#include "common/files/text_encoding.h"
#include "model/document/database/providers.h"
#include "model/document/database/tests/records.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using ::testing::IsSupersetOf;
using ::testing::Not;

TEST(ConnectionString, KeepsQuotedValues) {
  const TConnectionString keys(uR"( a = 1 ;junk;B="x;""y""";c={p}}q;};d=' ';A=2;e="open)");
  for (const TConnectionString& read : {keys, TConnectionString(keys.Text())}) {
    EXPECT_EQ(read.Value(u"a"), "2");
    EXPECT_EQ(read.Value(u"b"), "x;\"y\"");
    EXPECT_EQ(read.Value(u"c"), "p}q;");
    EXPECT_EQ(read.Value({u"none", u"d"}), " ");
    EXPECT_EQ(read.Value(u"e"), "open");
  }
}

TEST(ConnectionString, MayStandInADataLinkFileOrNameAnOdbcSource) {
  const TSampleDatabase sample(TDatabaseKind::SQLite);
  WriteBytes(sample.Path("shop.udl"),
             EncodeText("[oledb]\r\n; a=comment\r\n" + sample.ConnectionString() + "\r\n",
                        {TTextEncoding::TKind::Utf16LittleEndian, true}));
  WriteBytes(sample.Path("odbc.ini"),
             "[Shop]\nDriver=SQLite3\nDatabase=" + sample.Path("items.db").toUtf8() + "\n");
  qputenv("ODBCINI", sample.Path("odbc.ini").toUtf8());
  for (const QString& text :
       QStringList{"FILE NAME=" + sample.Path("shop.udl"), "DSN=Shop",
                   "Provider=MSDASQL.1;Data Source=Shop",
                   "Provider=MSDASQL;Extended Properties=\"DSN=Shop;Server=none\""}) {
    TDatabaseConnection connection;
    connection.SetConnectionString(text);
    EXPECT_THAT(Records(connection, "SELECT name FROM items WHERE id = 3"), ElementsAre("Pear"));
  }
  EXPECT_THAT(GetProviderNames(), IsSupersetOf({"SQLite", "Microsoft.ACE.OLEDB.12.0"}));
}

TEST(ConnectionString, FromAStrangerDoesNoHarm) {
  const TSampleDatabase sample(TDatabaseKind::Odbc);
  const QString made = sample.Path("made");
  mkfifo(qPrintable(sample.Path("pipe")), 0600);
  const std::pair<QString, const char*> cases[] = {
      {"", "names no database"},
      {"Provider=Oracle Password=s3cret", "is not available"},
      {"Driver=libsqlite3odbc.so;Database=" + made, "is not installed"},
      {"Provider=SQLite;Data Source=" + made, "was not found"},
      {"Provider=SQLite;Data Source=" + sample.Path("pipe"), "was not found"},
      {"FILE NAME=/dev/zero", "was not found"},
      {"Provider=MariaDB;Data Source='host=localhost;plugin-dir=/tmp;default-auth=x'",
       "name of a server"},
      {"Provider=MariaDB;Data Source='plugin-dir=/tmp'", "name of a server"},
      {"Driver=SQLite3;Database=" + made, "connect failed"},
      {sample.ConnectionString() + ";PWD={s3cret;Tracefile=" + made + ";}", "cannot hold"},
      {sample.ConnectionString() + ";Tracefile=" + made, ""},
  };
  for (const auto& [text, message] : cases) {
    const std::string error = OpeningError(text);
    EXPECT_THAT(error, HasSubstr(message));
    EXPECT_THAT(error, Not(HasSubstr("s3cret")));
    EXPECT_FALSE(QFile::exists(made)) << qPrintable(text);
  }
}

}  // namespace
}  // namespace orv::testing
