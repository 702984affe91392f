#include <ctime>

#include "container/tree/client_tree.h"
#include "container/tree/tests/tree_fixture.h"

namespace orv {
namespace {

using testing::ElementsAre;

TEST_F(TreeTest, MakesNodesAsTheyAreExpanded) {
  Open();
  EXPECT_EQ(Shown(), "Europe Asia");
  EXPECT_EQ(Selected(), "Europe");
  Node(1)->setExpanded(true);
  EXPECT_EQ(Shown(), "Europe(France Spain) Asia");
  const auto hasIndicator = [&](int id) {
    return Node(id)->childIndicatorPolicy() == QTreeWidgetItem::ShowIndicator;
  };
  EXPECT_TRUE(hasIndicator(3));
  EXPECT_FALSE(hasIndicator(4));
  FPlaces.Close();
  EXPECT_EQ(Shown(), "");
}

TEST_F(TreeTest, FollowsTheDatasetAndLeadsIt) {
  Open();
  FPlaces.Locate("NAME", "Lyon");
  EXPECT_EQ(Selected(), "Lyon");
  EXPECT_EQ(Shown(), "Europe(France(Paris Lyon) Spain) Asia");
  FTree.SelectNode(Node(2));
  EXPECT_EQ(Current(), "Asia");
}

TEST_F(TreeTest, ShowsWhatIsInsertedDeletedAndEdited) {
  Open();
  const auto add = [&](int parent, const QString& name) {
    FPlaces.Append();
    FPlaces.SetFieldValues("PARENT;NAME", QVariantList{parent, name});
    FPlaces.Post();
  };
  add(1, "Italy");
  EXPECT_EQ(Shown(), "Europe(France Spain Italy) Asia") << "under a node never expanded";
  add(1, "Malta");
  add(0, "Africa");
  EXPECT_EQ(Shown(), "Europe(France Spain Italy Malta) Asia Africa");
  EXPECT_EQ(Selected(), "Africa");

  FPlaces.Delete();
  EXPECT_EQ(Selected(), "Asia") << "the node before, as there is none after";
  EXPECT_EQ(Current(), "Asia");

  FPlaces.Locate("NAME", "Malta");
  FPlaces.Edit();
  FPlaces.SetFieldValues("name", "Crete");
  FPlaces.SetFieldValues("parent", 2);
  EXPECT_EQ(Shown(), "Europe(France Spain Italy) Asia(Japan Crete)");
  FPlaces.Cancel();
  EXPECT_EQ(Shown(), "Europe(France Spain Italy Malta) Asia(Japan)");
  FPlaces.Edit();
  FPlaces.SetFieldValues("PARENT", 0);
  FPlaces.Post();
  EXPECT_EQ(Shown(), "Europe(France Spain Italy) Asia(Japan) Malta");
}

TEST_F(TreeTest, ARecordMovesToAParentWithoutANode) {
  Open();
  FPlaces.Edit();
  FPlaces.SetFieldValues("PARENT", 7);
  FPlaces.Post();
  EXPECT_EQ(Shown(), "Asia(Japan(Europe))");
  EXPECT_EQ(Selected(), "Europe");
}

TEST_F(TreeTest, RenamingANodeWritesToItsRecord) {
  Open();
  Rename(Node(2), 0, "Orient");
  EXPECT_THAT(Run("SELECT NAME FROM PLACES WHERE PARENT = 0"), ElementsAre("Europe", "Orient"));
  EXPECT_EQ(Node(2)->text(0), "Orient");

  FTree.SetColumns({{"Name", "NAME"}, {"Key", "ID"}, {"Parent", "PARENT"}, {"Empty", ""}});
  EXPECT_EQ(Node(1)->text(0) + Node(1)->text(1) + Node(1)->text(2) + Node(1)->text(3), "Europe10");
  Rename(Node(1), 1, "9");
  EXPECT_EQ(Node(1), nullptr);
  EXPECT_EQ(Node(9)->text(0), "Europe");
  Rename(Node(9), 2, "2");
  EXPECT_EQ(Shown(), "Orient(Japan Europe)");

  Rename(Node(9), 3, "no field, no change");
  EXPECT_EQ(Node(9)->text(0), "Europe");

  Run("CREATE TRIGGER LOCK BEFORE UPDATE ON PLACES BEGIN SELECT RAISE(FAIL, 'locked'); END");
  EXPECT_TRUE(MessageOf([&] { Rename(Node(9), 0, "x"); }).contains("locked"));
  EXPECT_EQ(Node(9)->text(0), "Europe");
  EXPECT_EQ(FPlaces.State(), TDataSetState::Browse);
}

TEST_F(TreeTest, TellsOfRecordsWithoutAWayToTheTop) {
  Run("INSERT INTO PLACES VALUES (20, 99, 'Lost'), (30, 31, 'Hen'), (31, 30, 'Egg')");
  Open();
  EXPECT_EQ(MessageOf([&] { FPlaces.Locate("ID", 20); }),
            "Can not find parent (ID=99). Wrong database.");
  EXPECT_TRUE(MessageOf([&] { FPlaces.Locate("ID", 30); }).startsWith("Can not find parent (ID=3"))
      << "each is the other's parent";
  EXPECT_EQ(Current(), "Hen");
}

TEST_F(TreeTest, TwoRecordsWithOneKeyAreRefused) {
  FTree.SetDBTreeFields({.KeyFieldName = "PARENT",
                         .ParentFieldName = "PARENT",
                         .ParentOfRootValue = "1",
                         .ListFieldName = "NAME"});
  FTree.SetDataSource(&FSource);
  try {
    FPlaces.Open();
    FAIL();
  } catch (const std::exception& error) {
    EXPECT_STREQ(error.what(), "Duplicate list Key 1");
  }
}

// These tests run with both ways to find a node's children, and with unusual characters in the
// keys.
class CompositeKeyTest : public TreeTest, public testing::WithParamInterface<bool> {};

TEST_P(CompositeKeyTest, SeveralFieldsMakeAKey) {
  Run("CREATE TABLE PARTS (KIND TEXT, NO INTEGER, UPKIND TEXT, UPNO INTEGER, NAME TEXT, "
      "PRIMARY KEY (KIND, NO))");
  Run("INSERT INTO PARTS VALUES ('it''s)', 1, NULL, NULL, 'car'), ('b c', 1, 'it''s)', 1, 'door'), "
      "('b c', 2, 'it''s)', 1, 'wheel'), ('d', 1, 'b c', 2, 'tyre'), ('e', 1, NULL, NULL, 'bus')");
  FPlaces.SetTableName("PARTS");
  FTree.SetUseFilter(GetParam());
  FTree.SetDBTreeFields(
      {.KeyFieldName = "KIND;NO", .ParentFieldName = "UPKIND;UPNO", .ListFieldName = "NAME"});
  FTree.SetDataSource(&FSource);
  FPlaces.Open();
  FPlaces.Locate("NAME", "tyre");
  EXPECT_EQ(Shown(), "bus car(door wheel(tyre))");
  EXPECT_EQ(FTree.GetListNode(FTree.currentItem())->Key, "d;1");
}

INSTANTIATE_TEST_SUITE_P(UseFilter, CompositeKeyTest, testing::Bool());

TEST_F(TreeTest, ShowsOnlyWhatTheDatasetsFilterLetsThrough) {
  Run("ALTER TABLE PLACES ADD SHOWN TEXT DEFAULT 'y'");
  Run("UPDATE PLACES SET SHOWN = 'n' WHERE NAME IN ('Asia', 'Spain')");
  Open();
  FPlaces.SetFilter("SHOWN='y'");
  for (const bool useFilter : {true, false}) {
    FTree.SetUseFilter(useFilter);
    FPlaces.SetFiltered(true);
    Node(1)->setExpanded(true);
    EXPECT_EQ(Shown(), "Europe(France)");
    FPlaces.SetFiltered(false);
    EXPECT_EQ(Shown(), "Europe Asia");
  }
}

TEST_F(TreeTest, ShowsAllThatCameWhileControlsWereDisabled) {
  Open();
  FPlaces.DisableControls();
  for (const char* name : {"Africa", "America", "Australia"}) {
    FPlaces.Append();
    FPlaces.SetFieldValues("PARENT;NAME", QVariantList{0, name});
    FPlaces.Post();
  }
  EXPECT_EQ(Shown(), "Europe Asia");
  FPlaces.EnableControls();
  EXPECT_EQ(Shown(), "Europe Asia Africa America Australia");
}

TEST_F(TreeTest, WalksAllRecordsInTheOrderOfTheTree) {
  Open();
  QStringList walked;
  for (FTree.GoTop(); !FTree.EndOfTree(); FTree.Next()) walked << Current();
  EXPECT_THAT(walked, ElementsAre("Europe", "France", "Paris", "Lyon", "Spain", "Asia", "Japan"));
  FTree.Next();
  EXPECT_EQ(Current(), "Japan");
  EXPECT_EQ(Selected(), "Japan");
  FTree.GoUp();
  EXPECT_EQ(Current(), "Asia");
  EXPECT_FALSE(FTree.CanGoUp() || FTree.EndOfTree());
  FTree.GoDown();
  EXPECT_EQ(Current(), "Japan");
  EXPECT_FALSE(FTree.CanGoDown());
}

TEST_F(TreeTest, HandlersDecideOnChildrenAndPictures) {
  FTree.OnGetHasChildren = [](TDataSet& dataSet, bool& hasChildren) {
    hasChildren = dataSet.FieldValues("ID") == 2;
  };
  FTree.OnDBTreeCreateNode = [](TDTDBTreeView& tree, QTreeWidgetItem* node, TDataSet& dataSet) {
    tree.GetListNode(node)->Param = dataSet.FieldValues("NAME").toString().size();
  };
  Open();
  QPixmap red(16, 16);
  red.fill(Qt::red);
  QPixmap blue(16, 16);
  blue.fill(Qt::blue);
  FTree.SetImages({QIcon(red), QIcon(blue)});
  FTree.SetDBTreeImages({.HasChildrenImageIndex = 0, .NoChildrenSelectedIndex = 1});
  const auto colour = [&](int id) {
    const QIcon icon = Node(id)->icon(0);
    return icon.isNull() ? QColor() : icon.pixmap(16).toImage().pixelColor(8, 8);
  };
  EXPECT_EQ(colour(1), QColor(Qt::blue));
  EXPECT_EQ(colour(2), QColor(Qt::red));
  FTree.SelectNode(Node(2));
  EXPECT_FALSE(colour(1).isValid() || colour(2).isValid());
  EXPECT_EQ(FTree.GetListNode(Node(1))->Param, 6);
}

TEST_F(TreeTest, TenThousandNodesOpenAtOnce) {
  Run("WITH RECURSIVE N(I) AS (SELECT 100 UNION ALL SELECT I + 1 FROM N WHERE I < 10099) "
      "INSERT INTO PLACES SELECT I, 0, 'Place ' || I FROM N");
  const std::clock_t before = std::clock();
  Open();
  FPlaces.Last();
  EXPECT_EQ(FTree.topLevelItemCount(), 10002);
  EXPECT_LT(std::clock() - before, 2 * CLOCKS_PER_SEC);
}

TEST_F(TreeTest, TheClientTreeTakesOnlyClientDatasets) {
  TDTClientTree tree;
  tree.SetDBTreeFields({.KeyFieldName = "Key",
                        .ParentFieldName = "Parent",
                        .ParentOfRootValue = "0",
                        .ListFieldName = "Topic"});
  TClientDataSet topics;
  topics.CreateDataSet({{"Key", QMetaType::fromType<int>()},
                        {"Parent", QMetaType::fromType<int>()},
                        {"Topic", QMetaType::fromType<QString>()}});
  topics.Append();
  topics.SetFieldValues("Key;Parent;Topic", QVariantList{1, 0, "Folder"});
  topics.Post();
  FSource.SetDataSet(&topics);
  tree.SetDataSource(&FSource);
  ASSERT_EQ(tree.topLevelItemCount(), 1);
  tree.topLevelItem(0)->setData(0, Qt::EditRole, "Renamed");
  QCoreApplication::processEvents();
  EXPECT_EQ(topics.FieldValues("Topic"), "Renamed");

  FPlaces.Open();
  tree.SetDBTreeFields(
      {.KeyFieldName = "ID", .ParentFieldName = "PARENT", .ListFieldName = "NAME"});
  try {
    FSource.SetDataSet(&FPlaces);
    FAIL();
  } catch (const std::exception& error) {
    EXPECT_STREQ(error.what(), "DataSource Dataset is not TCustomClientDataSet");
  }
}

}  // namespace
}  // namespace orv
