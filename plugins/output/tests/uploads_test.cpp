// Tests the other kinds of output: to a memory card, a file and a database.
#include <sys/resource.h>

#include <csignal>

#include "model/document/database/testing/sample_databases.h"
#include "packages/framework/interfaces/filter_interfaces.h"
#include "plugins/output/testing/native_fixture.h"

namespace orv::testing {
namespace {

using enum TzelFileEncoding;
using enum TzelOutputMode;
using ::testing::HasSubstr;
using ::testing::Not;

class UploadTest : public NativePrintingTest {
 protected:
  UploadTest()
      : NativePrintingTest(
            {"QuillanCommKernel", "QuillanSpooler", "QuillanDriver", "LegacyLabelImport"}) {
    create_directory(FFolder);
  }

  TzelPrintQty Request(TzelOutputMode mode, const QString& name = "BOXES") const {
    return {.OutputMode = mode, .OutputFolder = FromHostPath(FFolder), .OutputFileName = name};
  }
  std::string Written(const char* name) const { return base::ReadWholeFile(FFolder / name); }

  // Adds a text in one of the printer's own fonts, which is sent as characters and not as a
  // picture.
  TzelText& AddPrinterText(const QString& content) {
    TzelText& text = AddText(Label(), content);
    text.TextFont().SetName(FDevice->GetInternalFontList().last().section('=', 0, 0));
    return text;
  }

  const std::filesystem::path FFolder = Root / "target";
};

TEST_F(UploadTest, AFileHasItsCommandsInTheChosenEncoding) {
  AddPrinterText("Maß Ω");
  const struct {
    TzelFileEncoding Encoding;
    std::string Text;
    bool Warns;
  } cases[] = {{zelencdDefault, "Ma\xC3\x9F \xCE\xA9", false},
               {zelencdUnicode, {"M\0a\0\xDF\0 \0\xA9\x03", 10}, false},
               {zelencdANSI, "Ma\xDF ?", true},
               {zelencdASCII, "Ma? ?", true}};
  for (const auto& [encoding, text, warns] : cases) {
    TzelPrintQty request = Request(File, "Boxes.zel");
    request.FileEncoding = encoding;
    ASSERT_EQ(Print(request), kTranslated) << FQty.ErrorMessage.toStdString();
    EXPECT_THAT(Written("Boxes.lbl"), HasSubstr(text));
    EXPECT_EQ(FQty.Messages.join(' ').contains("\"?\""), warns);
  }
  EXPECT_THAT(platform::SpoolerJobs(), ::testing::IsEmpty());
}

TEST_F(UploadTest, AFileIsMarkedOnlyWhenNothingPrecedesItsCommands) {
  AddHalfBlackPicture(Label(), {5, 5, 10, 10});
  ASSERT_EQ(Print(Request(File)), kTranslated);
  EXPECT_EQ(Written("BOXES.lbl"), Exported());
}

TEST_F(UploadTest, WhatWasWrittenCanBeImported) {
  const TPointF place = AddPrinterText("Maß").RefPoint();
  AddHalfBlackPicture(Label(), {30, 20, 10, 10});
  const struct {
    TzelOutputMode Mode;
    TzelFileEncoding Encoding;
    const char* File;
  } outputs[] = {{File, zelencdDefault, "BOXES.lbl"},
                 {File, zelencdUnicode, "BOXES.lbl"},
                 {CardFolder, zelencdDefault, "LABELS/BOXES.lbl"}};
  for (const auto& [mode, encoding, file] : outputs) {
    SCOPED_TRACE(file);
    TzelPrintQty request = Request(mode);
    request.FileEncoding = encoding;
    ASSERT_EQ(Print(request), kTranslated);
    bool autoClose = false;
    TzelDocument* const imported =
        Documents().ImportDocument(*Host->PluginManager().All<IZelImportFilterPlugin>().at(0),
                                   FromHostPath(FFolder / file), true, autoClose);
    ASSERT_TRUE(imported);
    TzelObjectsDB& label = imported->ObjectsDB();
    EXPECT_EQ(label.LayoutProperties().Width(), 60);
    const TzelText* const text = label.WidgetList().Find<TzelText>();
    ASSERT_TRUE(text);
    EXPECT_EQ(text->GetText(), "Maß");
    EXPECT_NEAR(text->RefPoint().x, place.x, 1);
    EXPECT_EQ(std::ranges::count_if(label.GetLayer(0)->Items(), &TZWDeShapeBase::HasPicture), 1);
  }
}

TEST_F(UploadTest, TheReplaceTemplateIsAFileOfItsOwn) {
  AddPrinterText("Fixed");
  TzelPrintQty request = Request(StoreInPrinter);
  request.MemoryDevice = TzelDeviceMemory::zelmDefault;
  request.GenerateReplaceTemplate = true;
  ASSERT_EQ(Print(request), kTranslated);
  ASSERT_TRUE(JobsHaveEnded(1));
  const std::string replacing = Written("BOXES_R.txt");
  EXPECT_THAT(replacing, HasSubstr("BOXES"));
  EXPECT_THAT(Received().at(0), HasSubstr("Fixed"));
  EXPECT_THAT(Received().at(0), Not(HasSubstr(replacing.substr(0, replacing.find('\r')))));
}

TEST_F(UploadTest, FormattingACardEmptiesItsFoldersAndFollowsNoLink) {
  AddPrinterText("Card");
  create_directories(Root / "elsewhere");
  base::WriteFileSafely(Root / "elsewhere/kept", "");
  create_directory_symlink(Root / "elsewhere", FFolder / "FONTS");
  create_directory(FFolder / "MISC");
  base::WriteFileSafely(FFolder / "MISC/old", "");
  TzelPrintQty request = Request(CardFolder);
  request.FormatCard = true;
  ASSERT_EQ(Print(request), kTranslated);
  EXPECT_TRUE(exists(Root / "elsewhere/kept") && is_empty(FFolder / "MISC"));
  EXPECT_TRUE(is_directory(FFolder / "IMAGES") && !is_symlink(FFolder / "FONTS"));
  EXPECT_TRUE(Written("LABELS/BOXES.lbl").starts_with("\xFF\xFE"));
  EXPECT_THAT(Written("LABELS/BOXES.lbl"), HasSubstr(std::string("C\0a\0r\0d\0", 8)));

  request.OutputFolder = FromHostPath(Root / "elsewhere/kept");
  EXPECT_EQ(Print(request), 9);
  request.OutputFolder.clear();
  EXPECT_EQ(Print(request), kTranslationFailed);
}

TEST_F(UploadTest, ANameWithAFolderOrAFullDiskDamagesNothing) {
  for (const char* const name : {"../BOXES", "sub\\BOXES", ""}) {
    EXPECT_EQ(Print(Request(File, name)), kTranslationFailed) << name;
    EXPECT_THAT(FQty.ErrorMessage.toStdString(), HasSubstr("name of a file"));
  }
  base::WriteFileSafely(FFolder / "BOXES.lbl", "old");
  rlimit unlimited{};
  getrlimit(RLIMIT_FSIZE, &unlimited);
  const rlimit full{10, unlimited.rlim_max};
  signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &full);
  const int result = Print(Request(File));
  setrlimit(RLIMIT_FSIZE, &unlimited);
  EXPECT_EQ(result, kTranslationFailed);
  EXPECT_THAT(FQty.ErrorMessage.toStdString(), HasSubstr("BOXES.lbl cannot be written"));
  EXPECT_EQ(Written("BOXES.lbl"), "old");
}

class TableTest : public UploadTest, public ::testing::WithParamInterface<TDatabaseKind> {};
INSTANTIATE_TEST_SUITE_P(, TableTest,
                         ::testing::Values(TDatabaseKind::SQLite, TDatabaseKind::PostgreSQL,
                                           TDatabaseKind::MariaDB),
                         ::testing::PrintToStringParamName());

TEST_P(TableTest, ALabelIsStoredOnceUnderAnyName) {
  EXPECT_EQ(Print(Request(Database)), kTranslationFailed);
  const TSampleDatabase sample(GetParam());
  TDatabaseConnection database(TDatabaseConnection::TMode::ReadWrite);
  database.SetConnectionString(sample.ConnectionString());
  const QString table = database.QuotedTable("my labels");
  const char* const blob = GetParam() == TDatabaseKind::PostgreSQL ? "BYTEA" : "BLOB";
  database.Execute(
      QString("CREATE TABLE %1 (name VARCHAR(80), code %2, n INTEGER)").arg(table, blob));
  AddRecords(Label(), sample.ConnectionString(), "SELECT * FROM " + sample.Table(), "code");
  AddHalfBlackPicture(Label(), {5, 5, 10, 10});
  TzelDBLabelStorage& storage = Label().GetDBConnections().GetItem(0).LabelStorage();
  storage.SetTableName("my labels");
  storage.SetNameField("name");
  storage.SetLabelField("code");
  const auto stored = [&] {
    TDatabaseDataSet records(database);
    records.SetSqlText("SELECT code FROM " + table);
    records.Open();
    EXPECT_EQ(records.RecordCount(), 1);
    return records.Fields()[0].Value().toByteArray().toStdString();
  };

  const TzelPrintQty request = Request(Database, "x' OR 'a/'='a/");
  ASSERT_EQ(Print(request), kTranslated) << FQty.ErrorMessage.toStdString();
  const std::string whole = stored();
  EXPECT_EQ(whole, Exported());
  storage.SetSendPictures(false);
  ASSERT_EQ(Print(request), kTranslated);
  EXPECT_LT(stored().size(), whole.size());

  storage.SetLabelField("n");
  EXPECT_EQ(Print(Request(Database, "other")), kTranslationFailed);
  EXPECT_EQ(FQty.ErrorMessage, "3 kind of datafield not supported");
  stored();
}

}  // namespace
}  // namespace orv::testing
