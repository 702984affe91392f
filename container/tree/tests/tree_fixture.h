// A tree over a table of an SQLite database, with functions that use it like a user.
#pragma once

#include <QApplication>
#include <QLineEdit>
#include <QMessageBox>
#include <QTest>
#include <QTimer>

#include "container/datasets/client_data_set.h"
#include "container/datasets/sql_data_set.h"
#include "container/datasets/tests/sqlite_fixture.h"
#include "container/tree/db_tree_view.h"

namespace orv {

class TSqlTree : public TDTDBTreeView {
 public:
  using TDTDBTreeView::TDTDBTreeView;

  // Simulates the mouse during a drag, which runs its own event loop.
  std::function<void()> WhileDragging;

 protected:
  void startDrag(Qt::DropActions actions) override {
    QTimer::singleShot(0, WhileDragging);
    TDTDBTreeView::startDrag(actions);
  }

  void CreateCloneDataSet() override {
    auto clone = std::make_unique<TClientDataSet>();
    clone->CloneCursor(*DataSource()->DataSet());
    FCloneDataSet = std::move(clone);
  }
};

class TreeTest : public SqliteTest {
 protected:
  TreeTest() {
    Run("CREATE TABLE PLACES (ID INTEGER PRIMARY KEY, PARENT INTEGER, NAME TEXT NOT NULL)");
    Run("INSERT INTO PLACES VALUES (1, 0, 'Europe'), (2, 0, 'Asia'), (3, 1, 'France'), "
        "(4, 1, 'Spain'), (5, 3, 'Paris'), (6, 3, 'Lyon'), (7, 2, 'Japan')");
    FPlaces.SetTableName("PLACES");
    FSource.SetDataSet(&FPlaces);
  }

  void Open() {
    FTree.SetDBTreeFields({.KeyFieldName = "ID",
                           .ParentFieldName = "PARENT",
                           .ParentOfRootValue = "0",
                           .ListFieldName = "NAME"});
    FTree.SetDataSource(&FSource);
    FPlaces.Open();
  }

  // Returns the nodes created so far, such as "Europe(France Spain) Asia".
  QString Shown(const QTreeWidgetItem* node = nullptr) const {
    if (!node) node = FTree.invisibleRootItem();
    QStringList children;
    for (int i = 0; i < node->childCount(); ++i) {
      const QTreeWidgetItem* const child = node->child(i);
      const QString below = Shown(child);
      children << child->text(0) + (below.isEmpty() ? below : '(' + below + ')');
    }
    return children.join(' ');
  }

  QTreeWidgetItem* Node(int id) const { return FTree.GetNodeByID(QString::number(id)); }
  QString Selected() const {
    return FTree.currentItem() && FTree.currentItem()->isSelected() ? FTree.currentItem()->text(0)
                                                                    : QString();
  }
  QString Current() const { return FPlaces.FieldValues("NAME").toString(); }

  // Types the text into the node's editor.
  void Rename(QTreeWidgetItem* node, int column, const QString& text) {
    FTree.editItem(node, column);
    auto* const editor = FTree.findChild<QLineEdit*>();
    ASSERT_NE(editor, nullptr);
    editor->selectAll();
    QTest::keyClicks(editor, text);
    QTest::keyClick(editor, Qt::Key_Return);
    // The tree writes the text only after the editor has closed.
    QTest::qWait(1);
  }

  // Closes the message box that the action shows, and gives its text.
  template <typename F>
  static QString MessageOf(F action) {
    QString text;
    QTimer closer;
    QObject::connect(&closer, &QTimer::timeout, [&] {
      if (auto* const box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
        text = box->text();
        box->close();
      }
    });
    closer.start(0);
    action();
    return text;
  }

  TSqlDataSet FPlaces{"test"};
  TDataSource FSource;
  TSqlTree FTree;
};

}  // namespace orv
