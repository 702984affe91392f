// Tests the package in a test host. The real host loads it under another file name.
#include <Qsci/qsciscintilla.h>

#include <QHeaderView>
#include <QMenu>
#include <QPushButton>
#include <QTableView>
#include <QToolButton>

#include "base/safe_file.h"
#include "common/computer/system_folders.h"
#include "common/files/host_path.h"
#include "model/document/database/database_data_set.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/grid_layout_manager/layout_window.h"
#include "plugins/tools/wizard_parts/testing/wizard_fixture.h"

namespace orv::testing {
namespace {

using ::testing::ElementsAre;
using ::testing::StartsWith;

enum TColumn { kID, kName, kKind, kProgram, kInUse };
const QByteArray kLogo = "; logo\r\nd IMG;logo\r\n\x1B.\x01\xFF\x1B.\r\nJ\r\nA 1\r\n";

class LayoutWindow : public HostTest {
 protected:
  LayoutWindow() {
    TzelPfPluginManager& manager = Host->PluginManager();
    std::filesystem::copy(HostPath(manager.PluginsFolder) / "GridLayoutManager.bpl",
                          Root / "Layouts.bpl");
    manager.PluginsFolder = FromHostPath(Root / "");
    AddPackage("Layouts.bpl");

    const std::string link = "Provider=SQLite;Data Source=" + (Root / "layouts.db").string();
    base::WriteFileSafely(Root / "layouts.db", "");
    Configure("GridLayoutManager.udl", "[oledb]\n" + link + '\n');
    Database.SetConnectionString(QString::fromStdString(link));
    Database.Execute(
        "CREATE TABLE Layouts (ID INTEGER PRIMARY KEY, Name TEXT UNIQUE, Kind TEXT, Program BLOB, "
        "InUse BOOLEAN)");
    Database.Execute(
        "INSERT INTO Layouts (ID, Name, Kind, Program) VALUES (3, 'Tea', 'food', NULL), (1, "
        "'Logo', 'sign', ?), "
        "(2, 'Jam', 'food', NULL)",
        {kLogo});
    UseTable("Layouts");
  }

  static void Configure(const char* file, const std::string& content) {
    base::WriteFileSafely(HostPath(TzelSystemFolders().GetPluginCommonIniFilePath()) / file,
                          content);
  }
  static void UseTable(const std::string& name) {
    Configure("GridLayoutManager.ini", "[Database]\nLayoutTable=" + name + '\n');
  }

  TfrmDock& Window() { return *Host->findChild<TfrmDock*>("frmGridLayoutManager"); }
  QTableView& Grid() { return *Window().findChild<QTableView*>(); }
  void StartAndShow() {
    Start();
    Window().BringToFront();
  }
  void Trigger(const char* action) { ActionOf(Window(), action).trigger(); }
  void GoTo(int row, int column) {
    Grid().setCurrentIndex(Grid().model()->index(row, column));
    QCoreApplication::processEvents();
  }
  QWidget* OpenEditor(int row, int column) {
    GoTo(row, column);
    Trigger("actEdit");
    return Grid().indexWidget(Grid().currentIndex());
  }
  void Enter(int row, int column, const char* text) {
    QWidget* const editor = OpenEditor(row, column);
    QTest::keyClicks(editor, text);
    QTest::keyClick(editor, Qt::Key_Return);
    QCoreApplication::processEvents();
  }

  QStringList ShownNames() {
    QStringList names;
    for (int row = 0; row < Grid().model()->rowCount(); ++row)
      names += Grid().model()->index(row, kName).data().toString();
    return names;
  }
  QVariant Stored(const QString& expression) {
    TDatabaseDataSet query(Database);
    query.SetSqlText("SELECT " + expression + " FROM Layouts");
    query.Open();
    return query.Fields()[0].Value();
  }

  TDatabaseConnection Database{TDatabaseConnection::TMode::ReadWrite};
};

TEST(LayoutTableName, OnlyWhatIsNoNameInSqlIsQuoted) {
  for (const char* const name :
       {"Layouts", "main.Größen_2", "[My layouts]", "dbo.\"a\"\"b\"", "`a b`"})
    EXPECT_TRUE(layouts::IsSqlName(name)) << name;
  for (const char* const name : {"My layouts", "a; DROP TABLE b", "[a] --]", "a.", "2go", "a\n"})
    EXPECT_FALSE(layouts::IsSqlName(name)) << name;
}

TEST_F(LayoutWindow, WarnsWhenNoTableIsConfigured) {
  UseTable("");
  EXPECT_EQ(MessageOf([&] { Start(); }), "No layout table configured");
  EXPECT_EQ(Grid().model()->columnCount(), 0);
}

TEST_F(LayoutWindow, ReportsADatabaseThatCannotBeOpenedAndTriesAgainOnAMessage) {
  std::filesystem::rename(Root / "layouts.db", Root / "away.db");
  EXPECT_THAT(MessageOf([&] { Start(); }).toStdString(),
              StartsWith("Error while opening database: "));
  EXPECT_TRUE(ActionOf(Window(), "actDBOpen").isEnabled());

  std::filesystem::rename(Root / "away.db", Root / "layouts.db");
  SendMessage(&Window(), layouts::WMOpenDatabase);
  EXPECT_THAT(ShownNames(), ElementsAre("Logo", "Jam", "Tea"));
  EXPECT_FALSE(ActionOf(Window(), "actDBOpen").isEnabled());
  Database.Execute("DELETE FROM Layouts WHERE ID = 2");
  Trigger("actdbRefresh");
  EXPECT_THAT(ShownNames(), ElementsAre("Logo", "Tea"));
  Trigger("actDBClose");
  EXPECT_EQ(Grid().model()->rowCount(), 0);
}

TEST_F(LayoutWindow, ATableWithAnOddNameIsQuotedAndItsAmbiguousRecordsStay) {
  Database.Execute("CREATE TABLE \"Layouts WHERE 0\" AS SELECT 1 AS ID, Name FROM Layouts");
  UseTable("Layouts WHERE 0");
  StartAndShow();
  ASSERT_EQ(Grid().model()->rowCount(), 3);
  Enter(0, kName, "All");
  EXPECT_THAT(MessageOf([&] { Trigger("actPost"); }).toStdString(),
              ::testing::HasSubstr("not unique"));
}

TEST_F(LayoutWindow, ARecordIsStoredWhenItIsLeft) {
  StartAndShow();
  Enter(1, kName, "Honey");
  EXPECT_EQ(Stored("count(*) FILTER (WHERE Name = 'Honey')"), 0);
  const QRect box = Grid().visualRect(Grid().model()->index(2, kInUse));
  QTest::mouseClick(Grid().viewport(), Qt::LeftButton, {}, {box.left() + 8, box.center().y()});
  EXPECT_EQ(Stored("count(*) FILTER (WHERE Name = 'Honey')"), 1);
  EXPECT_EQ(Grid().currentIndex().data(Qt::CheckStateRole), Qt::Checked);

  Enter(2, kName, "Logo");
  EXPECT_THAT(MessageOf([&] { GoTo(0, kName); }).toStdString(), ::testing::HasSubstr("UNIQUE"));
  EXPECT_EQ(Grid().currentIndex().row(), 2);
  // Esc must reach the grid even though the host's window has a command on the same key.
  Host->addAction("", Qt::Key_Escape);
  Host->activateWindow();
  Grid().setFocus();
  QTest::keyClick(&Grid(), Qt::Key_Escape);
  EXPECT_EQ(ShownNames()[2], "Tea");
  EXPECT_THAT(MessageOf([&] { Enter(2, kID, "x"); }).toStdString(),
              StartsWith("\"x\" is no valid"));

  QTest::keyClick(&Grid(), Qt::Key_Down);
  Enter(3, kName, "Salt");
  Trigger("actPost");
  EXPECT_THAT(ShownNames(), ElementsAre("Logo", "Honey", "Tea", "Salt"));
  EXPECT_EQ(Grid().currentIndex().siblingAtColumn(kID).data(), "4");

  QTest::keyClick(&Grid(), Qt::Key_Up, Qt::ShiftModifier);
  UseDialog(
      [&] { Trigger("actDelete"); },
      [](QDialog& box) { dynamic_cast<QMessageBox&>(box).button(QMessageBox::Yes)->click(); });
  EXPECT_EQ(Stored("count(*) || ' up to ' || max(ID)"), "2 up to 2");
}

TEST_F(LayoutWindow, StaysWholeWhileABusyDatabaseIsAwaited) {
  StartAndShow();
  int waits = 0;
  QTimer user;
  QObject::connect(&user, &QTimer::timeout, [&] {
    QWidget* const window = QApplication::activeModalWidget();
    if (!window || window->objectName() != "frmWait") return;
    user.stop();
    ++waits;
    EXPECT_FALSE(window->close());
    Grid().viewport()->repaint();
    Database.Execute("COMMIT");
  });
  const auto whileBusy = [&](const std::function<void()>& change) {
    Database.Execute("BEGIN EXCLUSIVE");
    user.start(10);
    change();
  };
  Enter(1, kName, "Honey");
  whileBusy([&] { Trigger("actPost"); });
  EXPECT_THAT(ShownNames(), ElementsAre("Logo", "Honey", "Tea"));

  QTest::keyClick(&Grid(), Qt::Key_Down);
  Trigger("actAppend");
  Enter(3, kName, "Salt");
  Grid().selectAll();
  whileBusy([&] {
    UseDialog(
        [&] { Trigger("actDelete"); },
        [](QDialog& box) { dynamic_cast<QMessageBox&>(box).button(QMessageBox::Yes)->click(); });
  });
  EXPECT_EQ(waits, 2);
  EXPECT_EQ(Grid().model()->rowCount(), 0);
  EXPECT_EQ(Stored("count(*)"), 0);
}

TEST_F(LayoutWindow, AProgramIsWrittenBackOnlyWhenItWasChanged) {
  StartAndShow();
  const auto edit = [&](const char* typed) {
    UseDialog([&] { qobject_cast<QPushButton*>(OpenEditor(0, kProgram))->click(); },
              [&](QDialog& editor) {
                auto* const layout = editor.findChild<QsciScintilla*>("LayoutEditor");
                QTest::keyClick(layout, Qt::Key_End, Qt::ControlModifier);
                QTest::keyClicks(layout, typed);
                editor.accept();
              });
  };
  edit("");
  EXPECT_FALSE(ActionOf(Window(), "actPost").isEnabled());
  edit("0");
  Trigger("actDBClose");
  EXPECT_EQ(Stored("max(Program)"), QByteArray(kLogo).replace("A 1", "A 10"));
}

TEST_F(LayoutWindow, SortsWithinGroupsThatCollapse) {
  StartAndShow();
  Trigger("actGrouping");
  QMenu& fields = *Control<QToolButton>(Window(), "Group by").menu();
  emit fields.aboutToShow();
  fields.actions()[kKind]->trigger();
  Grid().horizontalHeader()->setSortIndicator(kName, Qt::DescendingOrder);
  EXPECT_THAT(ShownNames(), ElementsAre("", "Tea", "Jam", "", "Logo"));
  GoTo(0, kName);
  QTest::keyClick(&Grid(), Qt::Key_Space);
  EXPECT_THAT(ShownNames(), ElementsAre("", "", "Logo"));
}

TEST_F(LayoutWindow, EveryWindowFitsASmallScreenAndCutsNoText) {
  StartAndShow();
  Trigger("actGrouping");
  Trigger("actShowIndicator");
  InEachLanguage([&] {
    GoTo(0, kName);
    LookAt("layouts", Window());
    UseDialog([&] { qobject_cast<QPushButton*>(OpenEditor(0, kProgram))->click(); },
              [](QDialog& editor) {
                LookAt("program", editor);
                for (const char* const name : {"FindDialog", "ReplaceDialog"}) {
                  auto& search = *editor.findChild<QDialog*>(name);
                  search.show();
                  LookAt(name, search);
                }
              });
  });
}

}  // namespace
}  // namespace orv::testing
