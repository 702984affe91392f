#include <gmock/gmock.h>

#include <QDir>
#include <QListWidget>
#include <QTest>
#include <QToolButton>

#include "common/files/host_path.h"
#include "common/testing/print_qt.h"
#include "model/document/database/testing/sample_databases.h"
#include "packages/aux/core/file_list/file_list_form.h"
#include "packages/framework/testing/window_review.h"

namespace orv::testing {
namespace {

class FileListTest : public ::testing::Test {
 protected:
  FileListTest() {
    // The files are not created in alphabetical order, and the pauses are longer than the
    // resolution of file times.
    for (const char* name : {"c.txt", "A.TXT", "other.bin", "b.txt"}) {
      WriteBytes(Dir.filePath(name), "x");
      QTest::qSleep(15);
    }
    Dir.mkdir("folder.txt");
    Form.SetFileFilter("*.txt");
    Form.SetDirectory(Dir.path());
    Form.SetDirWatchEnabled(true);
  }

  QStringList Shown() const {
    QStringList names;
    for (int i = 0; i < List.count(); ++i) names += List.item(i)->text();
    return names;
  }
  bool Shows(const QStringList& names) const {
    return QTest::qWaitFor([&] { return Shown() == names; });
  }
  QString Footer() const { return Form.findChild<QLabel*>("laFiles")->text(); }

  const base::testing::TemporaryFolder Folder;
  QDir Dir{FromHostPath(Folder / "")};
  TfrmFileList Form{nullptr};
  QListWidget& List = Form.FileListFrame().ListBox();
};

TEST_F(FileListTest, ListsOldestFirstAndFollowsTheFolder) {
  EXPECT_EQ(Shown(), (QStringList{"c.txt", "A.TXT", "b.txt"}));
  EXPECT_EQ(Form.FirstFileFromList(), Dir.filePath("c.txt"));
  EXPECT_EQ(Footer(), "3 files");
  List.setCurrentRow(2);

  Dir.rename("c.txt", "d.txt");
  Dir.rename("A.TXT", "a.bak");
  Dir.mkdir("second.txt");
  WriteBytes(Dir.filePath("folder.txt/inner.txt"), "x");
  WriteBytes(Dir.filePath("new.txt"), "x");
  EXPECT_TRUE(Shows({"b.txt", "d.txt", "new.txt"}));
  EXPECT_EQ(List.selectedItems().value(0), List.item(0));

  std::filesystem::rename(Folder / "other.bin", Folder / "b.txt");
  EXPECT_TRUE(Shows({"d.txt", "new.txt", "b.txt"}));
}

TEST_F(FileListTest, ForgetsAFileThatGoesWhileAnotherIsPrinted) {
  bool isPrinting = false;
  Form.OnFileChange = [&] {
    if (std::exchange(isPrinting, true)) return;
    Dir.remove("second.txt");
    QTest::qWait(50);
  };
  WriteBytes(Dir.filePath("first.txt"), "x");
  WriteBytes(Dir.filePath("second.txt"), "x");
  EXPECT_TRUE(QTest::qWaitFor([&] { return isPrinting; }));
  EXPECT_EQ(Shown(), (QStringList{"c.txt", "A.TXT", "b.txt", "first.txt"}));
}

TEST_F(FileListTest, DeletesFromTheDiskByButtonAndKey) {
  List.item(0)->setSelected(true);
  List.item(2)->setSelected(true);
  Form.findChild<QToolButton*>("btnDelete")->click();
  EXPECT_TRUE(Shows({"A.TXT"}));
  List.setCurrentRow(0);
  QTest::keyClick(&List, Qt::Key_Delete);
  EXPECT_EQ(Dir.entryList(QDir::Files), QStringList{"other.bin"});
}

TEST_F(FileListTest, TimerFindsFilesThatTheListLacks) {
  Form.DeleteFileFromList(0);
  EXPECT_EQ(Form.FirstFileFromList(), Dir.filePath("A.TXT"));
  Form.SetSurvInterval(10);
  Form.SetForceUseTimer(true);
  EXPECT_TRUE(QTest::qWaitFor([&] { return Form.FirstFileFromList() == Dir.filePath("c.txt"); }));
}

TEST_F(FileListTest, TellsOfAFolderThatIsGone) {
  Dir.removeRecursively();
  EXPECT_TRUE(QTest::qWaitFor([&] { return !Form.DirWatchEnabled(); }));
  EXPECT_TRUE(Footer().startsWith(Dir.path())) << Footer().toStdString();
  EXPECT_EQ(Form.FirstFileFromList(), "");
}

TEST_F(FileListTest, FitsASmallScreenAndCutsNoText) {
  InEachLanguage([this] {
    TfrmFileList window(nullptr);
    window.SetFileFilter("*.txt");
    window.SetDirectory(Dir.path());
    window.SetDirWatchEnabled(true);
    window.show();
    LookAt("files", window);
  });
}

}  // namespace
}  // namespace orv::testing
