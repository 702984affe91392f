#include <QTest>

#include "container/tree/tests/tree_fixture.h"

namespace orv {
namespace {

using testing::ElementsAre;

class DraggingTest : public TreeTest {
 protected:
  void SetUp() override {
    Open();
    FPlaces.Locate("NAME", "Lyon");
    FPlaces.Locate("NAME", "Japan");
    FTree.resize(300, 300);
    FTree.show();
    ASSERT_TRUE(QTest::qWaitForWindowExposed(&FTree));
  }

  enum class Where { On, Above, Below };

  QPoint At(int id, Where where = Where::On) const {
    const QRect row = FTree.visualItemRect(Node(id));
    const int y = where == Where::Above   ? row.top() + 1
                  : where == Where::Below ? row.bottom() - 1
                                          : row.center().y();
    return FTree.viewport()->mapTo(&FTree, QPoint(row.left() + 20, y));
  }

  void Drag(int id, QPoint to) {
    QWindow* const window = FTree.windowHandle();
    const QPoint from = At(id);
    FTree.WhileDragging = [=] {
      QTest::mouseMove(window, to + QPoint(1, 0));
      QTest::mouseMove(window, to);
      QTest::mouseRelease(window, Qt::LeftButton, {}, to);
    };
    QTest::mousePress(window, Qt::LeftButton, {}, from);
    QTest::mouseMove(window, from + QPoint(5, 0));
    QTest::mouseMove(window, from + QPoint(30, 0));
  }

  // Returns the parent of each record, in the order of their keys.
  static QString Parents() {
    return Run("SELECT ifnull(PARENT, '-') FROM PLACES ORDER BY ID").join(' ');
  }
};

TEST_F(DraggingTest, TheRecordsParentIsWhereTheNodeWasDropped) {
  ASSERT_EQ(Shown(), "Europe(France(Paris Lyon) Spain) Asia(Japan)");
  ASSERT_EQ(Parents(), "0 0 1 1 3 3 2");
  Drag(3, At(7));
  EXPECT_EQ(Shown(), "Europe(Spain) Asia(Japan(France(Paris Lyon)))");
  EXPECT_EQ(Parents(), "0 0 7 1 3 3 2");
  EXPECT_EQ(Selected() + Current(), "FranceFrance");

  Drag(7, At(4, Where::Above));
  EXPECT_EQ(Shown(), "Europe(Japan(France(Paris Lyon)) Spain) Asia");
  EXPECT_EQ(Parents(), "0 0 7 1 3 3 1");
  Drag(4, At(1, Where::Below));
  EXPECT_EQ(Shown(), "Europe(Japan(France(Paris Lyon))) Spain Asia");
  EXPECT_EQ(Parents(), "0 0 7 0 3 3 1");
  Drag(7, QPoint(50, 280));
  EXPECT_EQ(Shown(), "Europe Spain Asia Japan(France(Paris Lyon))");
  EXPECT_EQ(Parents(), "0 0 7 0 3 3 0");
}

TEST_F(DraggingTest, ANodeCannotBeDroppedIntoItself) {
  Drag(1, At(5));
  Drag(1, At(1));
  EXPECT_EQ(Shown(), "Europe(France(Paris Lyon) Spain) Asia(Japan)");
  EXPECT_EQ(Parents(), "0 0 1 1 3 3 2");
}

TEST_F(DraggingTest, AllSelectedNodesMoveInTheirOrder) {
  FTree.setSelectionMode(QAbstractItemView::ExtendedSelection);
  FTree.SelectNode(Node(7));
  Node(5)->setSelected(true);
  Node(4)->setSelected(true);
  Drag(4, At(2, Where::Below));
  EXPECT_EQ(Shown(), "Europe(France(Lyon)) Asia Paris Spain Japan");
  EXPECT_EQ(Parents(), "0 0 1 0 0 3 0");
}

TEST_F(DraggingTest, WhatTheDatabaseRefusesStaysInItsPlace) {
  Run("CREATE TRIGGER LOCK BEFORE UPDATE ON PLACES BEGIN SELECT RAISE(FAIL, 'locked'); END");
  FTree.setSelectionMode(QAbstractItemView::ExtendedSelection);
  FTree.SelectNode(Node(3));
  Node(4)->setSelected(true);
  EXPECT_TRUE(MessageOf([&] { Drag(4, At(7)); }).contains("locked"));
  EXPECT_EQ(Shown(), "Europe(France(Paris Lyon) Spain) Asia(Japan)");
  EXPECT_EQ(Selected(), Current()) << "though the record of another node was refused";
  EXPECT_EQ(Parents(), "0 0 1 1 3 3 2");
}

}  // namespace
}  // namespace orv

// Qt's offscreen platform does not support dragging.
const bool platformChosen = qputenv("QT_QPA_PLATFORM", "minimal:enable_fonts");
