#include <QGroupBox>
#include <QPlainTextEdit>
#include <QSignalSpy>
#include <QTableWidget>
#include <QTcpServer>

#include "common/testing/print_qt.h"
#include "model/document/database/login.h"
#include "model/document/database/testing/sample_databases.h"
#include "model/document/datasources/connections.h"
#include "model/document/values/value_text.h"
#include "model/objects/text/text.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/testing/window_review.h"
#include "plugins/tools/data_source_wizard/boxes/data_link_dialog.h"
#include "plugins/tools/data_source_wizard/query/query_builder.h"
#include "plugins/tools/data_source_wizard/tests/data_source_fixture.h"

namespace orv::dbwizard {
namespace {

using namespace testing;

TEST_F(DataSourceWizard, AConditionOnAnObjectReachesTheDocumentOnlyWithOK) {
  auto& wanted = AddObject<TzelText>(TzelLayoutObject::zelText, "Wanted");
  wanted.SetText("2");
  TzelDatasource& datasource = AddConnection({"DS1"}).Datasources().GetItem(0);
  const auto design = [&](QDialog& window) {
    Browse(window, 1, [&](QDialog& builder) {
      TickFirstTable(builder);
      Press(builder, "Add a condition");
      Choose(*Shown<QComboBox>(builder).at(3), "Wanted");
      EXPECT_EQ(builder.findChild<QPlainTextEdit*>()->toPlainText(), "SELECT * FROM items");
      Click(builder, "Use the designed query");
      builder.accept();
    });
  };
  Run({}, design);
  EXPECT_EQ(datasource.DBParameters().Count(), 0);

  Run({}, [&](QDialog& window) {
    design(window);
    window.accept();
  });
  EXPECT_TRUE(datasource.SQLText().endsWith("= :Wanted")) << qPrintable(datasource.SQLText());
  EXPECT_EQ(datasource.DBParameters().GetItem(0).ParamType, TzelDBParameterType::zeldbpNumeric);
  EXPECT_EQ(datasource.Dataset().FieldByName("name").AsString(), "It's");
  wanted.SetText("3");
  EXPECT_EQ(datasource.Dataset().FieldByName("name").AsString(), "Pear");

  Run({}, [&](QDialog& window) {
    Browse(window, 1, [&](QDialog& builder) {
      EXPECT_EQ(Shown<QComboBox>(builder).at(3)->currentText(), "Wanted");
    });
  });
}

TEST_F(DataSourceWizard, ATypedQueryFollowsItsObjectsToo) {
  auto& wanted = AddObject<TzelText>(TzelLayoutObject::zelText, "Wanted");
  wanted.SetText("24.12.31");
  TzelDatasource& datasource = AddConnection({"DS1"}).Datasources().GetItem(0);
  Run({}, [](QDialog& window) {
    QLineEdit& query = Shown<TzelButtonEdit>(window).back()->Edit();
    QTest::keyClick(&query, Qt::Key_End);
    QTest::keyClicks(&query, " WHERE packed = :Wanted");
    window.accept();
  });
  EXPECT_EQ(datasource.Dataset().FieldByName("name").AsString(), "It's");
  wanted.SetText("4.3.2031");
  EXPECT_EQ(datasource.Dataset().FieldByName("name").AsString(), "Äpfel");
}

TEST_F(DataSourceWizard, AFixedParameterKeepsItsValueWhenItsFieldIsFound) {
  TzelDatasource& datasource = AddConnection({"DS1"}).Datasources().GetItem(0);
  datasource.SetSQLText("SELECT * FROM items WHERE packed = :Day");
  TzelDBParameter& day = datasource.DBParameters().Add();
  day.Name = "Day";
  day.DefaultValue = "24.12.31";
  Run({}, [](QDialog& window) { window.accept(); });
  EXPECT_EQ(datasource.Dataset().FieldByName("name").AsString(), "It's");
}

TEST_F(DataSourceWizard, AnObjectsTextIsComparedAsTheFieldHasIt) {
  const QString fileName = Database.Path("stock.mdb");
  ASSERT_EQ(QProcess::execute("/usr/bin/python3", {ACCESS_WRITER, fileName}), 0);
  auto& sold = AddObject<TzelText>(TzelLayoutObject::zelText, "Sold");
  sold.SetText("True");
  AddObject<TzelText>(TzelLayoutObject::zelText, "Day").SetText("05.03.2031");
  TzelDBConnection& connection = AddConnection({"DS1"});
  connection.SetConnectionString("Provider=Microsoft.Jet.OLEDB.4.0;Data Source=" + fileName);
  TzelDatasource& datasource = connection.Datasources().GetItem(0);
  Run({}, [&](QDialog& window) {
    Browse(window, 1, [&](QDialog& builder) {
      builder.findChild<QPlainTextEdit*>()->setPlainText(
          "SELECT * FROM [Stock items] AS s WHERE s.sold=:Sold AND [packed] BETWEEN '2031' AND "
          ":Day");
      Click(builder, "Preview 100 records");
      const auto& preview = *builder.findChild<QTableWidget*>();
      ASSERT_EQ(preview.rowCount(), 1);
      const QDateTime packed(QDate(2031, 3, 4), QTime(12, 0));
      EXPECT_EQ(preview.item(0, 4)->text(), ValueText(packed));
      builder.accept();
    });
    window.accept();
  });
  EXPECT_EQ(datasource.Dataset().RecordCount(), 1);
  sold.SetText("False");
  EXPECT_EQ(datasource.Dataset().RecordCount(), 0);
}

TEST_F(DataSourceWizard, RowsAreDeletedRenamedAndGetFreeExportNames) {
  TzelDataSources& rows = AddConnection({"DS1", "DS2", ""}).Datasources();
  rows.GetItem(1).SetSQLLog(true);
  Run({}, [&](QDialog& window) {
    Press(window, "Delete a datasource");
    Press(window, "Add a datasource");
    QTest::keyClicks(&Shown<TzelButtonEdit>(window).back()->Edit(), "SELECT 1");
    const QList<QLabel*> labels = Shown<QLabel>(window);
    QLabel* const name = *std::ranges::find(labels, " (DS2)", &QLabel::text);
    for (const auto& [text, end] : {std::pair("Articles", Qt::Key_Return), {"x", Qt::Key_Escape}}) {
      QTest::mouseDClick(name, Qt::LeftButton);
      QTest::keyClicks(name->findChild<QLineEdit*>(), text);
      QTest::keyClick(name->findChild<QLineEdit*>(), end);
    }
    EXPECT_TRUE(window.isVisible());
    window.accept();
  });
  QStringList names;
  for (const TzelDatasource& row : rows.All()) names += row.QuillanName();
  EXPECT_EQ(names, (QStringList{"DS2", "DS3", "DS4"}));
  EXPECT_EQ(rows.GetItem(0).DatasourceName(), "Articles");
  EXPECT_FALSE(rows.GetItem(0).SQLLog());
  EXPECT_EQ(rows.GetItem(2).Summary(), "Description of the datasource");
}

TEST_F(DataSourceWizard, ADeletedConnectionGoesOnlyWithOK) {
  AddConnection({"DS1"}).Connect(true);
  for (const bool isConfirmed : {false, true}) {
    const QSignalSpy hostIsTold(&Documents(), &TzelDocuments::Changed);
    Run({}, [&](QDialog& window) {
      Answer([&] { Press(window, "Delete connection"); }, QMessageBox::Yes);
      if (isConfirmed) window.accept();
    });
    EXPECT_EQ(Connections().Count(), isConfirmed ? 0 : 1);
    EXPECT_EQ(hostIsTold.isEmpty(), !isConfirmed);
  }
}

TEST_F(DataSourceWizard, AsksBeforeClosingWithoutAQueryAndAllowsOneConnector) {
  Run({}, [&](QDialog& window) {
    auto& pages = *window.findChild<QTreeWidget*>();
    EXPECT_EQ(pages.currentItem()->text(0), "Access connection");
    const QTreeWidgetItem& connectors = SelectRow(pages, "Database connector");
    Press(window, "Add connection");
    Press(window, "Add connection");
    EXPECT_EQ(connectors.text(1), "1");
    SelectRow(pages, "OLE DB connections");
    Press(window, "Add connection");
    Answer([&] { window.reject(); }, QMessageBox::No);
    EXPECT_TRUE(window.isVisible());
    Answer([&] { window.reject(); }, QMessageBox::Yes);
  });
  EXPECT_EQ(Connections().Count(), 0);
}

TEST_F(DataSourceWizard, StoresTheLoginPromptAndAChangeOfLetterCase) {
  TzelDBConnection& connection = AddConnection({});
  connection.ConnectionProperty = TzelKindOfConnectionProperty::zelkokpAccess;
  connection.SetConnectionString("Jet OLEDB:Database Password=word;");
  bool wasAsked = false;
  SetLoginHandler([&](const TDatabasePlace&, const TLogin&) {
    wasAsked = true;
    return std::nullopt;
  });
  Run({}, [&](QDialog& window) {
    window.findChild<QGroupBox*>()->setChecked(true);
    Type(window, "Database password", "WORD");
    window.accept();
  });
  EXPECT_TRUE(wasAsked);
  EXPECT_TRUE(connection.LoginPrompt());
  EXPECT_EQ(connection.ConnectionString(), "Jet OLEDB:Database Password=WORD;");
}

TEST_F(DataSourceWizard, OKAllowsWhatTheUserRefusedWhenTheLabelWasOpened) {
  TzelDBConnection& connection = AddConnection({"DS1"});
  connection.SetConnectionString("Provider=PostgreSQL;Data Source=/nowhere");
  connection.GetADOConnection().LabelName = [] { return "a.zel"; };
  Connections().OnDBError = nullptr;
  SetReachHandler([](const TDatabasePlace&) { return false; });
  connection.Connect(false);
  EXPECT_TRUE(connection.IsRefused());
  Run({}, [](QDialog& window) { window.accept(); });
  EXPECT_FALSE(connection.IsRefused());
}

TEST_F(DataSourceWizard, OKOnAnUntouchedWindowChangesNothing) {
  AddConnection({"DS1"}).Connect(true);
  Connections().Next();
  Label().SetIsModified(false);
  Run({}, [](QDialog& window) { window.accept(); });
  EXPECT_FALSE(Document->IsModified());
  EXPECT_EQ(Connections().RecNo(), 2);

  Documents().SetActiveDocument(nullptr);
  EXPECT_TRUE(MessageOf([&] { Wizard.StartWizard(); }).contains("needs an active document"));
}

TEST_F(DataSourceWizard, TheWaitForASilentServerCanBeCancelled) {
  QTcpServer silent;
  ASSERT_TRUE(silent.listen(QHostAddress::LocalHost));
  TzelDBConnection& connection = AddConnection({"DS1"});
  connection.SetConnectionString(
      "Provider=PostgreSQL;Data Source=127.0.0.1;Connect Timeout=60;Port=" +
      QString::number(silent.serverPort()));
  int cancelled = 0;
  QTimer user;
  QObject::connect(&user, &QTimer::timeout, [&] {
    QWidget* const window = QApplication::activeModalWidget();
    if (!window || window->objectName() != "frmWait") return;
    ++cancelled;
    QTest::keyClick(window, Qt::Key_Escape);
  });
  user.start(10);

  const QDeadlineTimer beforeTheTimeout(30'000);
  Run({}, [&](QDialog& window) {
    Browse(window, 0, [](QDialog& link) { Click(link, "Test connection"); });
    Press(window, "...", 1);
    window.accept();
  });
  EXPECT_EQ(cancelled, 3);
  EXPECT_FALSE(beforeTheTimeout.hasExpired());
  EXPECT_FALSE(connection.GetADOConnection().Connected());
  EXPECT_TRUE(connection.ConnectError());
}

TEST_F(DataSourceWizard, EveryPageFitsASmallScreenAndCutsNoText) {
  AddObject<TzelText>(TzelLayoutObject::zelText, "Wanted");
  const auto lookAtQuery = [](QDialog& builder) {
    TickFirstTable(builder);
    for (int i = 0; i < 2; ++i)
      for (QAction* const add : builder.findChildren<QAction*>("actAdd")) add->trigger();
    Click(builder, "Preview 100 records");
    LookAtPages("query", builder);
  };
  const auto lookAtPage = [&](QDialog& window, const QString& name) {
    LookAt(name, window);
    QWidget& page = *window.findChild<QStackedWidget*>()->currentWidget();
    ActionOf(page, "actAddConnection").trigger();
    ActionOf(page, "actAddDatasource").trigger();
    LookAt(name + " added", window);
  };
  InEachLanguage([&] {
    Run({}, [&](QDialog& window) {
      auto& kinds = *window.findChild<QTreeWidget*>();
      for (int i = 0; i < kinds.topLevelItemCount(); ++i) {
        kinds.setCurrentItem(kinds.topLevelItem(i));
        lookAtPage(window, "database" + QString::number(i));
      }
      Answer([&] { window.reject(); }, QMessageBox::Yes);
    });
    TDataLinkDialog link(nullptr, {}, {});
    link.show();
    auto& providers = Control<QComboBox>(link, "Provider");
    for (int i = 0; i < providers.count(); ++i) {
      providers.setCurrentIndex(i);
      LookAt("link" + QString::number(i), link);
    }
  });
  AddConnection({"DS1"});
  InEachLanguage([&] { Run({}, [&](QDialog& window) { Browse(window, 1, lookAtQuery); }); });
}

TEST_F(DataSourceWizard, ANewQueryBeginsWithTheChosenTextFile) {
  const TSampleDatabase folder(TDatabaseKind::Csv);
  WriteBytes(folder.Path("another.csv"), "a;b\n1;2\n");
  Run({}, [&](QDialog& window) {
    SelectRow(*window.findChild<QTreeWidget*>(), "OLE DB connections");
    Press(window, "Add connection");
    ChooseTextFile(window, folder.Path("items.csv"));
    for (const char* const change : {"", " WHERE 1 = 0"}) {
      Browse(window, 1, [&](QDialog& builder) {
        auto& sql = *builder.findChild<QPlainTextEdit*>();
        EXPECT_TRUE(sql.toPlainText().endsWith("FROM [items.csv]"));
        sql.appendPlainText(change);
        builder.accept();
      });
    }
    window.accept();
  });
  EXPECT_TRUE(Connections().GetActiveDatasource()->SQLText().endsWith("WHERE 1 = 0"));
}

TEST_F(DataSourceWizard, AnotherTextFileReplacesThatOfBuiltAndTypedQueries) {
  const TSampleDatabase folder(TDatabaseKind::Csv);
  ASSERT_TRUE(QFile::copy(folder.Path("items.csv"), folder.Path("newer [2].csv")));
  Run({}, [&](QDialog& window) {
    SelectRow(*window.findChild<QTreeWidget*>(), "OLE DB connections");
    Press(window, "Add connection");
    ChooseTextFile(window, folder.Path("items.csv"));
    Browse(window, 1, [](QDialog& builder) { builder.accept(); });
    Press(window, "Add a datasource");
    QTest::keyClicks(&Shown<TzelButtonEdit>(window).back()->Edit(), "SELECT * FROM \"items.csv\"");
    Press(window, "Add a datasource");  // stays empty
    window.accept();
  });
  Run({}, [&](QDialog& window) {
    ChooseTextFile(window, folder.Path("newer [2].csv"));
    window.accept();
  });
  for (const int i : {0, 1}) {
    const QString sql = Connections().GetItem(0).Datasources().GetItem(i).SQLText();
    EXPECT_TRUE(sql.endsWith("FROM \"newer [2].csv\"")) << qPrintable(sql);
  }
}

TEST_F(DataSourceWizard, AnotherTextFileReplacesNamesInAnyCase) {
  const TSampleDatabase folder(TDatabaseKind::Csv);
  TzelDBConnection& connection = Label().CreateDBConnectionObject();
  connection.SetConnectionString(folder.ConnectionString());
  TzelDatasource& datasource = connection.Datasources().Add();
  // The files in the text and in the comment are not read. Empty texts may be in double quotes.
  const QString sql =
      "SELECT IIF(id = \"\", 0, id) FROM [%1] WHERE name <> \"\" "
      "UNION SELECT id FROM \"%2\" WHERE name <> '[a.csv]' -- [b.csv]";
  datasource.SetSQLText(sql.arg("LİSTE [2.csv", "lİste [2.CSV"));
  Run({}, [&](QDialog& window) {
    ChooseTextFile(window, folder.Path("items.csv"));
    window.accept();
  });
  EXPECT_EQ(datasource.SQLText(), sql.arg("items.csv", "items.csv"));
}

TEST_F(DataSourceWizard, AnotherTextFileReplacesNoneOfSeveral) {
  const TSampleDatabase folder(TDatabaseKind::Csv);
  for (const char* const file : {"groups.csv", "newer.csv"})
    ASSERT_TRUE(QFile::copy(folder.Path("items.csv"), folder.Path(file)));
  const QString sql = "SELECT i.id FROM ([items.csv] i INNER JOIN [groups.csv] g ON i.id = g.id)";
  TzelDBConnection& connection = Label().CreateDBConnectionObject();
  connection.SetConnectionString(folder.ConnectionString());
  TzelDatasource& datasource = connection.Datasources().Add();
  datasource.SetSQLText(sql);
  // The second file was added by hand.
  datasource.DatasourceTemplate = TQueryDesign{.Tables = {"items.csv"}}.Save();
  Run({}, [&](QDialog& window) {
    ChooseTextFile(window, folder.Path("groups.csv"));
    EXPECT_TRUE(MessageOf([&] {
                  ChooseTextFile(window, folder.Path("newer.csv"));
                }).contains("items.csv, groups.csv"));
    window.accept();
  });
  EXPECT_EQ(datasource.SQLText(), sql);
}

TEST_F(DataSourceWizard, AnotherTableCanReplaceOneThatIsMissing) {
  const TSampleDatabase folder(TDatabaseKind::Csv);
  TzelOQBEngineADO engine(folder.ConnectionString(), {}, false, {});
  engine.Open();
  TzelOQBuilderDialog before(nullptr, engine, {}, false);
  before.Load({}, {});
  before.BeginWith("items.csv");
  ASSERT_TRUE(QFile::rename(folder.Path("items.csv"), folder.Path("newer.csv")));

  TzelOQBEngineADO engineAfter(folder.ConnectionString(), {}, false, {});
  engineAfter.Open();
  TzelOQBuilderDialog after(nullptr, engineAfter, {}, false);
  EXPECT_TRUE(MessageOf([&] { after.Load(before.Sql(), before.Layout()); }).contains("items.csv"));
  for (const char* const table : {"items.csv", "newer.csv"}) {
    QTreeWidgetItem& row =
        *after.findChild<QTreeWidget*>()->findItems(table, Qt::MatchExactly).front();
    row.setCheckState(0, row.checkState(0) ? Qt::Unchecked : Qt::Checked);
  }
  EXPECT_TRUE(after.Sql().endsWith("FROM [newer.csv]")) << qPrintable(after.Sql());
}

TEST_F(DataSourceWizard, ANewQueryBeginsWithAWorkbooksOnlySheet) {
  const TSampleDatabase workbook(TDatabaseKind::Xlsx);
  Run({}, [&](QDialog& window) {
    SelectRow(*window.findChild<QTreeWidget*>(), "Excel connection");
    Press(window, "Add connection");
    Type(window, "Excel file", workbook.Path("items.xlsx"));
    Browse(window, 1, [&](QDialog& builder) {
      EXPECT_TRUE(builder.findChild<QPlainTextEdit*>()->toPlainText().endsWith("FROM [Items$]"));
    });
  });
}

TEST(DataLinkDialog, AServerMayListenOnAnotherPort) {
  TDataLinkDialog dialog(nullptr, {}, {});
  Choose(dialog, "Provider", "PostgreSQL");
  Type(dialog, "PortNumber", "5433");
  EXPECT_EQ(dialog.ConnectionString(), "Provider=PostgreSQL;Port=5433");
}

TEST(DataLinkDialog, ATextFileGivesItsFolder) {
  const TSampleDatabase database(TDatabaseKind::Csv);
  TDataLinkDialog link(nullptr, {}, {});
  Choose(link, "Provider", "Text files (CSV)");
  UseDialog([&] { Control(link, "Folder").findChild<QToolButton*>()->click(); },
            [&](QDialog& chooser) {
              chooser.findChild<QLineEdit*>("fileNameEdit")->setText(database.Path("items.csv"));
              chooser.accept();
            });
  const QString ofFile = link.ConnectionString();
  Type(link, "Folder", QFileInfo(database.Path("items.csv")).path());
  EXPECT_EQ(link.ConnectionString(), ofFile);
}

TEST(DataLinkDialog, KeepsForeignKeysAndTakesThePasswordOutOfTheString) {
  const TDataLinkDialog dialog(
      nullptr, "Provider=PostgreSQL;Data Source=\"a;b=\";Connect Timeout=3;User ID=me;Password=pw",
      {});
  EXPECT_EQ(dialog.ConnectionString(),
            "Provider=PostgreSQL;Data Source=\"a;b=\";Connect Timeout=3");
  EXPECT_EQ(dialog.Login().User + dialog.Login().Password, "mepw");
}

}  // namespace
}  // namespace orv::dbwizard
