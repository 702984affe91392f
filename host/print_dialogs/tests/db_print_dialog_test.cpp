#include "host/print_dialogs/db_print_dialog.h"

#include <QMenu>

#include "host/print_dialogs/record_grid/column_filter.h"
#include "host/print_dialogs/record_grid/record_table_view.h"
#include "host/print_dialogs/tests/dialogs_fixture.h"

namespace orv {
namespace {

enum { kId = kFirstFieldColumn, kCode, kName, kPrice };

class DBPrintDialogTest : public PrintDialogsFixture {
 protected:
  void Use(const std::function<void(QDialog&, TRecordTableView&)>& use) {
    UseDialog([&] { ShowDBPrintDialog(FOwner, FSettings, FDocument, FQty); },
              [&](QDialog& dialog) { use(dialog, *dialog.findChild<TRecordTableView*>()); });
  }

  // Returns a column's texts. A group row is represented by its caption.
  static QStringList Column(const TRecordTableView& view, int column) {
    const auto& model = dynamic_cast<const TRecordModel&>(*view.model());
    QStringList texts;
    for (int row = 0; row < model.rowCount(); ++row) {
      const auto* const group = model.GroupAt(row);
      texts += group ? group->Caption : model.index(row, column).data().toString();
    }
    return texts;
  }
  static void ClickCell(TRecordTableView& view, int row, int column) {
    const QRect cell = view.visualRect(view.model()->index(row, column));
    QTest::mouseClick(view.viewport(), Qt::LeftButton, {}, cell.center());
  }
  static void ClickHeader(TRecordTableView& view, int column) {
    QTest::mouseClick(view.Header().viewport(), Qt::LeftButton, {},
                      {view.columnViewportPosition(column) + 20, 5});
  }
  static void Filter(TRecordTableView& view, int column, const QString& text) {
    QLineEdit* const edit = view.Header().findChildren<QLineEdit*>()[column - kFirstFieldColumn];
    QTest::keyClicks(edit, text);
    QTest::keyClick(edit, Qt::Key_Return);
  }

  TzelPrintQty FQty{.Quantity = 4};
};

TEST_F(DBPrintDialogTest, TicksAndQuantitiesBelongToRecordsWhateverTheOrder) {
  Connect();
  Use([&](QDialog& dialog, TRecordTableView& view) {
    ClickHeader(view, kPrice);
    ASSERT_EQ(Column(view, kName), (QStringList{"Pear", "Äpfel", "It's"}));
    ClickCell(view, 0, kQuantityColumn);
    auto* const editor = view.findChild<QSpinBox*>();
    editor->selectAll();
    QTest::keyClicks(editor, "25");
    QTest::keyClick(editor, Qt::Key_Tab);
    EXPECT_EQ(view.currentIndex().row(), 1);
    ClickCell(view, 2, kSelectColumn);
    EXPECT_EQ(Named<QLabel>(dialog, "laFooter").text(), "2");
    EXPECT_EQ(FLabel.GetDBConnections().RecNo(), 2);
    QTest::keyClick(&view, Qt::Key_Return);
  });
  EXPECT_TRUE(FQty.UseRecordQtyList);
  EXPECT_EQ(FQty.RecordQtyList, (TzelRecordQtyList{{1, 4}, {2, 25}}));
}

TEST_F(DBPrintDialogTest, WithoutTicksEveryRecordGetsTheQuantityOfItsField) {
  Connect("SELECT 2000000 AS n UNION ALL SELECT -1 UNION ALL SELECT NULL UNION ALL SELECT 'x'")
      .DBConnection()
      .SetQtyFieldName("N");
  FQty.UseRecordQtyList = true;
  Use([](QDialog& dialog, auto&) { dialog.accept(); });
  EXPECT_FALSE(FQty.UseRecordQtyList);
  EXPECT_EQ(FQty.RecordQtyList, (TzelRecordQtyList{{0, 999999}, {1, 0}, {2, 4}, {3, 0}}));
}

TEST_F(DBPrintDialogTest, FilteredRecordsArePrintedInTheOrderShown) {
  Connect();
  Use([&](QDialog& dialog, TRecordTableView& view) {
    Named<QAction>(dialog, "actSelectAll").trigger();
    ClickHeader(view, kPrice);
    Filter(view, kPrice, "< 100");
    EXPECT_EQ(Column(view, kId), (QStringList{"3", "1"}));
    dialog.accept();
  });
  EXPECT_EQ(FQty.RecordQtyList, (TzelRecordQtyList{{2, 4}, {0, 4}}));
}

TEST_F(DBPrintDialogTest, GroupsAndColumnsComeBackWithTheDocument) {
  TzelDatasource& source = Connect("SELECT id, code, name, qty > 1 AS many FROM items");
  source.DataGridConfig = "\x01 written by another program";
  const QStringList grouped{"many: 0 (1)", "2", "many: 1 (2)", "1", "3"};
  Use([&](QDialog& dialog, TRecordTableView& view) {
    Named<QAction>(dialog, "actShowGroupPanel").trigger();
    auto& fields = Named<QMenu>(dialog, "mnuGroupBy");
    emit fields.aboutToShow();
    fields.actions().back()->trigger();
    EXPECT_EQ(Column(view, kId), grouped);
    ClickCell(view, 2, kCode);
    EXPECT_EQ(Column(view, kId), grouped.first(3));
    view.hideColumn(kCode);
    view.Header().moveSection(kName, kId);
  });
  EXPECT_TRUE(FQty.RecordQtyList.empty());

  qDeleteAll(FOwner.findChildren<QDialog*>());
  Use([&](QDialog& dialog, TRecordTableView& view) {
    EXPECT_TRUE(Named<QAction>(dialog, "actShowGroupPanel").isChecked());
    EXPECT_TRUE(view.isColumnHidden(kCode));
    EXPECT_EQ(view.Header().logicalIndex(kFirstFieldColumn), kName);
    Named<QAction>(dialog, "actRefresh").trigger();
    EXPECT_EQ(Column(view, kId), grouped);
    Named<QAction>(dialog, "actRestoreDefault").trigger();
    EXPECT_EQ(Column(view, kId), (QStringList{"1", "2", "3"}));
    EXPECT_FALSE(view.isColumnHidden(kCode));
  });
}

TEST_F(DBPrintDialogTest, RefreshKeepsTheLabelAtItsRecordAndTellsThatTheTicksAreGone) {
  Connect();
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(FDatabase.ConnectionString());
  Use([&](QDialog& dialog, TRecordTableView&) {
    TDataSet& records = *FLabel.GetDBConnections().GetActiveDataset();
    records.SetRecNo(2);
    Named<QAction>(dialog, "actSelectAll").trigger();
    writer.Execute("INSERT INTO items (id, code) VALUES (0, 'new')");
    Named<QAction>(dialog, "actRefresh").trigger();
    EXPECT_EQ(records.FieldByName("code").AsString(), "0815");
    const QList<QLabel*> labels = dialog.findChildren<QLabel*>();
    EXPECT_TRUE(std::ranges::any_of(
        labels, [](const QLabel* label) { return label->text().contains("none is selected"); }));
  });
}

TEST_F(DBPrintDialogTest, RefreshReturnsToTheLabelsRecordAfterItHasFailed) {
  TzelDatasource& source = Connect();
  source.Dataset().SetRecNo(2);
  TDatabaseConnection writer(TDatabaseConnection::TMode::ReadWrite);
  writer.SetConnectionString(FDatabase.ConnectionString());
  Use([&](QDialog& dialog, TRecordTableView& view) {
    writer.Execute("ALTER TABLE items RENAME TO away");
    Named<QAction>(dialog, "actRefresh").trigger();
    EXPECT_FALSE(source.Dataset().Active());
    writer.Execute("ALTER TABLE away RENAME TO items");
    Named<QAction>(dialog, "actRefresh").trigger();
    EXPECT_EQ(source.Dataset().RecNo(), 2);
    EXPECT_EQ(view.currentIndex().row(), 1);
  });
}

TEST_F(DBPrintDialogTest, ResultViewHasNoSelectionAndClosesWithItsDocument) {
  auto document = std::make_unique<TzelDocument>();
  Connect();
  document->ObjectsDB().Assign(FLabel, false);
  document->ObjectsDB().GetDBConnections().Connect(true);
  ShowDBPrintDialogResults(FOwner, FSettings, *document);
  const auto& view = *FOwner.findChild<TRecordTableView*>();
  EXPECT_EQ(view.model()->rowCount(), 3);
  EXPECT_TRUE(view.isColumnHidden(kSelectColumn));
  EXPECT_TRUE(view.isVisible());
  document.reset();
  EXPECT_FALSE(view.isVisible());
}

TEST(ColumnFilterTest, ComparesByTheKindOfValue) {
  const struct {
    const char* Filter;
    QVariant Value;
    bool Matches;
  } cases[] = {{"PF", "Äpfel", true},     {"x", "Äpfel", false},
               {"=äpfel", "Äpfel", true}, {"=7", "007", false},
               {"=7", 7.0, true},         {"> 9", "10", true},
               {"<5", QVariant(), false}, {"<>5", QVariant(), true},
               {"=", QVariant(), true},   {">=2031-03-04", QDate(2031, 3, 3), false}};
  for (const auto& [filter, value, matches] : cases)
    EXPECT_EQ(TColumnFilter(filter).Matches(value), matches) << filter;
  // In text files, 10.1 and 10.10 have the same value, but may be two articles.
  for (const auto& [filter, matches] :
       {std::pair{"=10.10", false}, {"<>10.10", true}, {"<=10.10", true}, {"<10.10", false}})
    EXPECT_EQ(TColumnFilter(filter, &TextOrders().front()).Matches("10.1"), matches) << filter;
}

}  // namespace
}  // namespace orv
