// Tests opening, saving and closing documents, in the window and from the command line.
#include <QFileDialog>
#include <QTcpServer>
#include <QTimer>

#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "common/testing/dialog_driver.h"
#include "host/alerts/desktop_alert.h"
#include "host/start/first_start.h"
#include "host/tests/sample_plugins.h"
#include "model/document/datasources/connections.h"
#include "model/document/settings/layout_properties.h"
#include "model/testing/label_objects.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using namespace std::chrono_literals;

class DocumentsTest : public HostWithLabelsTest {
 protected:
  DocumentsTest() { Start(); }

  void RunCommandLine(const QStringList& arguments) {
    Host->CheckCommandLine(arguments);
    QTest::qWait(50);
  }
  void SaveThroughDialog(int fileType, const QString& name) {
    UseDialog([&] { Host->Action("actSaveAs").trigger(); },
              [&](QDialog& dialog) {
                for (int i = 0; i < fileType; ++i)
                  QTest::keyClick(dialog.findChild<QComboBox*>("fileTypeCombo"), Qt::Key_Down);
                dialog.findChild<QLineEdit*>("fileNameEdit")->setText(PathOf(name));
                dialog.accept();
              });
  }

  TSampleEditor& Editor = Add<TSampleEditor>();
  TSampleImport& Import = Add<TSampleImport>();
  TSampleExport& Export = Add<TSampleExport>();
};

TEST_F(DocumentsTest, AFileIsOpenOnceAndClosesWithItsLastPlugin) {
  TzelDocument* const document = Documents().LoadDocument(MakeLabel("a.zel"));
  EXPECT_EQ(Documents().LoadDocument(PathOf("./a.zel")), document);
  Editor.Refuses = true;
  EXPECT_FALSE(Documents().CloseQuery(*document));
  Documents().Register(*document, Import);
  Documents().Unregister(*document, Editor);
  EXPECT_EQ(Documents().ActiveDocument(), document);
  Documents().Unregister(*document, Import);
  EXPECT_EQ(Documents().ActiveDocument(), nullptr);
  EXPECT_THAT(Editor.Heard, ElementsAre("again a.zel", "closed a.zel"));
  EXPECT_FALSE(Host->Action("actSaveAs").isEnabled());
}

TEST_F(DocumentsTest, AnOpenedLabelKnowsItsStock) {
  TzelDocument saved;
  saved.ObjectsDB().LayoutProperties().Media().SetLabelID(1062);
  saved.SaveAs(PathOf("stock.zel"));
  TzelDocument& opened = *Documents().LoadDocument(PathOf("stock.zel"));
  EXPECT_EQ(opened.ObjectsDB().LayoutProperties().Media().GetLabelName(), "40 x 30 mm (2 across)");
}

TEST_F(DocumentsTest, MissingFontsAndColumnsAreNamedWhenALabelOpens) {
  TzelDocument saved;
  TzelObjectsDB& label = saved.ObjectsDB();
  label.CreateNewLayer();
  TzelText& text = AddCsvRecords(label, Root.Path(), "Name\nNut\n");
  text.DataLink().SetFieldName("Price");
  text.Font().SetName("No such font");
  saved.SaveAs(PathOf("old.zel"));
  const QString message = MessageOf([&] { Documents().LoadDocument(PathOf("old.zel")); });
  EXPECT_THAT(message.toStdString(), HasSubstr("No such font"));
  EXPECT_THAT(message.toStdString(), HasSubstr("Price (" + text.Name().toStdString() + ")"));
}

TEST_F(DocumentsTest, ALabelIsNotSavedOverOneThatIsOpen) {
  const QString path = MakeLabel("a.zel");
  Documents().LoadDocument(path);
  const TzelDocument& added = Documents().NewDocument();
  TDialogAnswers answers;
  answers.Add([&](QDialog& dialog) {
    answers.Press("Yes");  // replaces the existing file
    answers.Press("OK");
    dialog.findChild<QLineEdit*>("fileNameEdit")->setText(path);
    dialog.accept();
  });
  Host->Action("actSaveAs").trigger();
  EXPECT_FALSE(added.HasFile());
}

TEST_F(DocumentsTest, AFileThatCannotBeUsedIsToldOfAndOpensNothing) {
  base::WriteFileSafely(Folder / "junk.zel", "junk");
  TzelDocument future;
  future.ObjectsDB().Host().HostVerMaj = 99;
  future.SaveAs(PathOf("future.zel"));
  for (const auto& [name, told] : {std::pair{"missing.zel", "doesn't exist"},
                                   {"junk.zel", "Unable to open the file"},
                                   {"future.zel", "newer version (version 99.0)"}}) {
    const QString path = PathOf(name);
    EXPECT_THAT(MessageOf([&] { EXPECT_FALSE(Documents().LoadDocument(path)); }).toStdString(),
                HasSubstr(told));
  }
  EXPECT_EQ(Documents().Count() + Documents().MRUFiles().Count(), 0);
}

TEST_F(DocumentsTest, ALabelOpensWhenTheUserStopsWaitingForItsDatabase) {
  QTcpServer silent;
  ASSERT_TRUE(silent.listen(QHostAddress::LocalHost));
  QFile(PathOf("items.db")).open(QIODevice::WriteOnly);
  const QString databases[] = {
      "Provider=PostgreSQL;Data Source=127.0.0.1;Connect Timeout=60;Port=" +
          QString::number(silent.serverPort()),
      "Provider=SQLite;Command Timeout=3;Data Source=" + PathOf("items.db")};
  SetReachHandler([](const TDatabasePlace&) { return true; });
  QStringList shown;
  QTimer user;
  QObject::connect(&user, &QTimer::timeout, [&] {
    QWidget* const window = QApplication::activeModalWidget();
    if (!window) return;
    shown += window->objectName();
    window->close();
  });
  user.start(10);
  for (const QString& database : databases) {
    TzelDocument saved;
    TzelDBConnection& connection = saved.ObjectsDB().CreateDBConnectionObject();
    connection.SetConnectionString(database);
    for (const char* column : {"min(i)", "max(i)"}) {
      connection.Datasources().Add().SetSQLText(
          QString(
              "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT %1 FROM n")
              .arg(column));
    }
    const QString fileName = PathOf(QString::number(Documents().Count()) + ".zel");
    saved.SaveAs(fileName);
    shown.clear();
    TzelDocument* const document = Documents().LoadDocument(fileName);
    EXPECT_EQ(shown.count("frmWait"), 1) << qPrintable(database);
    ASSERT_TRUE(document);
    for (const TzelDBConnection& failed : document->ObjectsDB().GetDBConnections().All())
      EXPECT_TRUE(failed.ConnectError());
  }
}

TEST_F(DocumentsTest, NothingClosesALabelWhileAFileIsWritten) {
  TzelDocument& document = *Documents().LoadDocument(MakeLabel("a.zel"));
  std::promise<void> disk;
  QTimer user;
  QObject::connect(&user, &QTimer::timeout, [&] {
    QWidget* const window = QApplication::activeModalWidget();
    if (!window) return;
    user.stop();
    QTest::keyClick(window, Qt::Key_Escape);
    EXPECT_FALSE(window->close());
    EXPECT_FALSE(Host->close());
    PostMessage(Host.get(), {WM_HOSTCLOSEDOCUMENT, &document});
    QCoreApplication::sendPostedEvents();
    EXPECT_THAT(OpenNames(), ElementsAre("a.zel"));
    disk.set_value();
  });
  user.start(10);
  AwaitWorker(kWritingFile, [done = disk.get_future().share()] { done.wait(); }).get();
  EXPECT_FALSE(user.isActive());
}

TEST_F(DocumentsTest, ATypedNameIsImportedByItsExtension) {
  base::WriteFileSafely(Folder / "old.smp", "");
  UseDialog([&] { Host->Action("actFileOpen").trigger(); },
            [&](QDialog& dialog) {
              dialog.findChild<QLineEdit*>("fileNameEdit")->setText(PathOf("old.smp"));
              dialog.accept();
            });
  EXPECT_THAT(OpenNames(), ElementsAre("old.zel"));
}

TEST_F(DocumentsTest, TheExtensionFollowsTheFileTypeAndAnExportSavesNothing) {
  TzelDocument& document = Documents().NewDocument();
  SaveThroughDialog(1, "out");
  EXPECT_THAT(Export.Exported, ElementsAre("out.smp"));
  EXPECT_FALSE(document.HasFile());
  SaveThroughDialog(0, "out 2.5");
  EXPECT_EQ(document.GetFilename(), PathOf("out 2.5.zel"));
  EXPECT_FALSE(Host->Action("actSave").isEnabled());
}

TEST_F(DocumentsTest, ASampleIsSavedAmongTheUsersLabels) {
  InstallMissingFiles();
  const TzelSystemFolders folders;
  const QString sample = folders.GetZelSamplePath() + "Counter.zel";
  const std::string content = base::ReadWholeFile(HostPath(sample));
  TzelDocument& document = *Documents().LoadDocument(sample);
  document.ObjectsDB().LayoutProperties().SetDescription("mine");
  UseDialog([&] { Host->Action("actSave").trigger(); },
            [&](QDialog& dialog) {
              const auto& files = dynamic_cast<QFileDialog&>(dialog);
              EXPECT_EQ(files.directory(), QDir(folders.GetZelUserDocPath()));
              dialog.accept();
            });
  EXPECT_EQ(document.GetFilename(), folders.GetZelUserDocPath() + "Counter.zel");
  EXPECT_EQ(base::ReadWholeFile(HostPath(sample)), content);

  // A label of the user's own is saved without a question, even if it lies among the samples.
  ASSERT_TRUE(document.SaveAs(folders.GetZelSamplePath() + "mine.zel"));
  document.ObjectsDB().LayoutProperties().SetDescription("again");
  Host->Action("actSave").trigger();
  EXPECT_FALSE(document.IsModified());
}

TEST_F(DocumentsTest, AnExportReadsAChangedFileAndAsksWhereTheRecordHasBecomeAnother) {
  const TzelText& name =
      AddCsvRecords(Documents().NewDocument().ObjectsDB(), Folder.Path(), "Name\nBread\nRoll\n");
  base::WriteFileSafely(Folder.Path() / "records.csv", "Name\nCroissant\nRoll\n");
  TDialogAnswers answers;
  answers.Press("Cancel");
  SaveThroughDialog(1, "refused");
  answers.Press("OK");
  SaveThroughDialog(1, "out");
  EXPECT_THAT(Export.Exported, ElementsAre("out.smp"));
  EXPECT_EQ(name.GetText(), "Croissant");
}

TEST_F(DocumentsTest, AFailedSaveLeavesTheDocumentItsNameAndItsChanges) {
  TzelDocument& document = *Documents().LoadDocument(MakeLabel("a.zel"));
  document.ObjectsDB().LayoutProperties().SetStandaloneName("MINE");
  EXPECT_THAT(
      MessageOf([&] { EXPECT_FALSE(document.SaveAs(PathOf("a.zel/b.zel"))); }).toStdString(),
      HasSubstr("could not be saved"));
  EXPECT_EQ(document.GetFilename(), PathOf("a.zel"));
  EXPECT_EQ(document.ObjectsDB().LayoutProperties().StandaloneName(), "MINE");
  EXPECT_TRUE(Host->Action("actSave").isEnabled());
}

TEST_F(DocumentsTest, SavingAsksBeforeItReplacesWhatAnotherProgramSaved) {
  TzelDocument& document = *Documents().LoadDocument(MakeLabel("a.zel"));
  const auto moveTime = [this](std::chrono::seconds seconds) {
    last_write_time(Folder / "a.zel", last_write_time(Folder / "a.zel") + seconds);
  };
  EXPECT_TRUE(document.Save() && document.Save());
  moveTime(-1s);  // some drives round the time of a file
  EXPECT_TRUE(document.Save());
  MakeLabel("a.zel");
  moveTime(1min);
  const std::string others = base::ReadWholeFile(Folder / "a.zel");
  UseDialog([&] { EXPECT_FALSE(document.Save()); },
            [](QDialog& question) {
              EXPECT_TRUE(dynamic_cast<QMessageBox&>(question).text().contains("another program"));
              QTest::keyClick(&question, Qt::Key_Return);
            });
  EXPECT_EQ(base::ReadWholeFile(Folder / "a.zel"), others);
  std::filesystem::remove(Folder / "a.zel");
  EXPECT_TRUE(document.Save());
}

// An import names the label like its program, beside which the original may lie.
TEST_F(DocumentsTest, TheFirstSaveOfAnImportedLabelAsksBeforeItReplacesAnother) {
  const QString original = MakeLabel("a.zel");
  const std::string content = base::ReadWholeFile(Folder / "a.zel");
  TzelDocument& imported =
      Documents().NewDocument([&](TzelObjectsDB& label) { label.SetFileName(original); });
  UseDialog([&] { EXPECT_FALSE(imported.Save()); },
            [](QDialog& question) { QTest::keyClick(&question, Qt::Key_Return); });
  EXPECT_EQ(base::ReadWholeFile(Folder / "a.zel"), content);
}

TEST_F(DocumentsTest, ANewLabelStartsInTheUnitOfTheLast) {
  for (const char* const expected : {"zelmuMM", "zelmuINCH"}) {
    UseDialog([&] { Host->Action("actNewDoc").trigger(); },
              [&](QDialog& wizard) {
                Click(wizard, "Next");
                EXPECT_EQ(Control<QComboBox>(wizard, "Unit").currentText(), Tr(expected));
                Choose(wizard, "Unit", "zelmuINCH");
                Click(wizard, "Next");
              });
  }
  EXPECT_EQ(Documents().ActiveDocument()->ObjectsDB().UserSettings().MeasuringUnit(),
            TzelMeasuringUnit::zelmuINCH);
}

TEST_F(DocumentsTest, TheRecentListKeepsTwentyAndEveryPinnedOne) {
  TzelMRUFiles& files = Documents().MRUFiles();
  for (int i = 0; i < 30; ++i) {
    files.Add(QString::number(i), {});
    if (i < 2) files.Update(QString::number(i), true);
  }
  files.Add("0", "again");
  ASSERT_EQ(files.Count(), 22);
  EXPECT_TRUE(files.Items()[0] == (TzelMRUFile{"0", "again", true}));
  EXPECT_EQ(files.Items()[2].Filename, "29");
  EXPECT_EQ(files.Items().back().Filename, "10");
}

TEST_F(DocumentsTest, OptionsOpenLabelsAndTemplates) {
  RunCommandLine({MakeLabel("bare.zel"), "/OPEN", "notes.txt", "xopen", MakeLabel("a.ZEL"), "-open",
                  PathOf("missing.zel")});
  EXPECT_THAT(OpenNames(), ElementsAre("a.ZEL"));
  RunCommandLine({"-new", PathOf("a.ZEL"), "-new", PathOf("a.ZEL")});
  EXPECT_THAT(OpenNames(), ElementsAre("a.ZEL", "Label1.zel"));
  EXPECT_FALSE(Documents().ActiveDocument()->HasFile());
}

TEST_F(DocumentsTest, AMissingFileIsToldAndTheNextOneOpened) {
  RunCommandLine({"-open", MakeLabel("a.zel")});
  RunCommandLine({"-open", PathOf("missing.zel"), "-open", MakeLabel("b.zel")});
  EXPECT_THAT(OpenNames(), ElementsAre("a.zel", "b.zel"));
  ASSERT_TRUE(Host->findChild<TDesktopAlert*>());
  EXPECT_TRUE(Host->findChild<TDesktopAlert*>()->Text().contains(PathOf("missing.zel")));
}

TEST_F(DocumentsTest, ACommandFileImportsGoesOnAfterAnErrorAndClosesTheProgram) {
  QStringList lines;
  for (const char* const name : {"first.smp", "odd.xyz", "last.SMP"}) {
    base::WriteFileSafely(Folder / name, "");
    lines += name;  // relative to the folder of the list
  }
  base::WriteFileSafely(Folder / "list.txt", lines.join("\r\n").toStdString());
  QStringList openAtTheEnd;
  QObject::connect(Host.get(), &TfrmMain::Closing, [&] { openAtTheEnd = OpenNames(); });
  EXPECT_EQ(MessageOf([&] {
              RunCommandLine({"/AUTOCLOSE", "/OPENFILE", PathOf("list.txt")});
            }),
            "No plugin registered for this filter (" + PathOf("odd.xyz") + ")!");
  ASSERT_TRUE(QTest::qWaitFor([&] { return !Host->isVisible(); }));
  EXPECT_THAT(openAtTheEnd, ElementsAre("last.zel"));
  EXPECT_TRUE(Host->EndsInFailure());
}

TEST_F(DocumentsTest, AUserWhoKeepsTheProgramOpenCanOpenFurtherFiles) {
  base::WriteFileSafely(Folder / "list.txt", MakeLabel("a.zel").toStdString());
  Editor.Refuses = true;
  RunCommandLine({"/OPENFILE", PathOf("list.txt"), "/AUTOCLOSE"});
  EXPECT_TRUE(QTest::qWaitFor([&] { return Editor.CloseQueries > 0; }));
  EXPECT_TRUE(Host->isVisible());
  Editor.Refuses = false;
  RunCommandLine({"-open", MakeLabel("b.zel")});
  EXPECT_TRUE(Host->isVisible());
  EXPECT_THAT(OpenNames(), ElementsAre("a.zel", "b.zel"));
}

TEST_F(DocumentsTest, TheProgramClosesByItselfOnlyAfterTheWarningsOfTheLastFile) {
  base::WriteFileSafely(Folder / "list.txt", MakeLabel("a.zel").toStdString());
  Documents().OnDocumentLoaded = [&](TzelDocument& document) {
    Documents().OnLoadObjectError(document, nullptr, "odd");
  };
  UseDialog(
      [&] {
        RunCommandLine({"/AUTOCLOSE", "/OPENFILE", PathOf("list.txt")});
      },
      [&](QDialog& warning) {
        // Shown after the label has been opened.
        EXPECT_EQ(warning.windowTitle(), "Database error");
        QTest::qWait(100);
        EXPECT_TRUE(Host->isVisible());
      });
  EXPECT_TRUE(QTest::qWaitFor([&] { return !Host->isVisible(); }));
  EXPECT_FALSE(Host->EndsInFailure());
}

}  // namespace
}  // namespace orv::testing
