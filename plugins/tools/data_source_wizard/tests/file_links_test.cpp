#include "plugins/tools/data_source_wizard/drafts/file_links.h"

#include <gtest/gtest.h>

#include "common/errors.h"
#include "common/testing/print_qt.h"

namespace orv::dbwizard {
namespace {

const QStringList kAce{"Microsoft.Jet.OLEDB.4.0", "Microsoft.ACE.OLEDB.12.0"};
const QStringList kJet{"Microsoft.Jet.OLEDB.4.0"};

TEST(FileLinks, WorkbooksGetTheTypeAndProviderOfTheirExtension) {
  EXPECT_EQ(TExcelLink{"list.xlsx"}.CreateConnectionString(kAce),
            "Provider=Microsoft.ACE.OLEDB.12.0;Data Source=list.xlsx;Mode=Read;Extended Properties="
            "\"Excel 12.0 Xml;HDR=Yes;IMEX=1;READONLY=True\";Persist Security Info=False");
  EXPECT_EQ((TExcelLink{"old.XLS", false, false}.CreateConnectionString(kJet)),
            "Provider=Microsoft.Jet.OLEDB.4.0;Data Source=old.XLS;Mode=Read;Extended Properties="
            "\"Excel 8.0;HDR=NO;IMEX=0;READONLY=True\";Persist Security Info=False");
  EXPECT_THROW(TExcelLink{"list.xlsx"}.CreateConnectionString(kJet), Ezel);
}

TEST(FileLinks, OnlyJetGetsTheSystemDatabase) {
  const TAccessLink link{"db.mdb", "sec.mdw"};
  EXPECT_EQ(
      link.CreateConnectionString(kJet),
      "Provider=Microsoft.Jet.OLEDB.4.0;Data Source=db.mdb;Jet OLEDB:System Database=sec.mdw;");
  EXPECT_EQ(link.CreateConnectionString(kAce),
            "Provider=Microsoft.ACE.OLEDB.12.0;Data Source=db.mdb;Persist Security Info=False;");
  EXPECT_EQ((TAccessLink{"db.txt", "", "pw"}.CreateConnectionString(kAce)),
            "Jet OLEDB:Database Password=pw;");
}

TEST(FileLinks, ValuesWithSeparatorsAndQuotesAreReadBackWhole) {
  for (const QString odd : {"a;Provider=x", "\"a\" b", "it's", " {a}", "%2"}) {
    const auto access =
        TAccessLink::Read(TAccessLink{odd + ".mdb", odd, odd}.CreateConnectionString(kJet));
    EXPECT_EQ((QStringList{access.FileName, access.SystemDatabase, access.Password}),
              (QStringList{odd + ".mdb", odd, odd}));
    const auto excel = TExcelLink::Read(TExcelLink{odd, false}.CreateConnectionString(kAce));
    EXPECT_EQ(excel.FileName, odd);
    EXPECT_FALSE(excel.FirstRowHasNames);
  }
}

}  // namespace
}  // namespace orv::dbwizard
