#include "drawing/shapes/shape_guards.h"
#include "drawing/surface/surface.h"
#include "model/base/errors.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

using LayersTest = DocumentTest;

TEST_F(LayersTest, NewObjectsGetTheSmallestFreeNumber) {
  auto& first = Add<TzelPackage>();
  auto& second = Add<TzelPackage>();
  Document.SetActiveLayer(Document.GetLayer(Document.CreateNewLayer()));
  EXPECT_EQ(Add<TzelPackage>(&Add<TzelGroup>()).Name(), "Package3");
  second.Destroy();
  EXPECT_EQ(Add<TzelPackage>().Name(), "Package2");
  first.SetName("Package4");
  EXPECT_EQ(Add<TzelPackage>().Name(), "Package1");
  EXPECT_EQ(Add<TzelPackage>().GetQuillanName(), "Package5");
  EXPECT_EQ(Add<TSampleObject>().Name(), "");
}

TEST_F(LayersTest, TakenExportNamesGetANumberWithinThirtyTwoCharacters) {
  const QString name(32, 'n');
  const auto addNamed = [&] {
    auto object = MakeShape<TSampleObject>();
    object->SetName(name);
    TSampleObject& added = *object;
    Document.GetActiveLayer()->Add(std::move(object));
    return added.GetQuillanName();
  };
  EXPECT_EQ(addNamed(), name);
  for (int k = 1; k < 10; ++k) EXPECT_EQ(addNamed(), name.left(31) + QString::number(k));
  EXPECT_EQ(addNamed(), name.left(30) + "10");
}

TEST_F(LayersTest, TheWidgetListFollowsGroupsToEveryDepth) {
  TZWDeSurface surface;
  Document.CreateNewLayer();
  Document.SetSurface(&surface);
  TZWDeShapeBase* const widgets[] = {&Add<TSampleWidget>(), &Add<TSampleText>()};
  TZWDeShapeBase* const pack[] = {surface.Pack(widgets)};
  TZWDeGroup& group = *surface.Group(pack);
  EXPECT_EQ(Document.WidgetList().Count(), 2);
  {
    const TShapeUpdate update(group);
    Add<TSampleWidget>(&group);
  }
  // The parts of a text are not objects of the label, so they are not listed.
  Add<TSampleWidget>(static_cast<TSampleText*>(widgets[1]));
  EXPECT_EQ(Document.WidgetList().Count(), 3);

  group.Destroy();
  EXPECT_EQ(Document.WidgetList().Count(), 0);
}

TEST_F(LayersTest, LayersAreNamedByTheirCountAndTakeTheUsersDefaults) {
  Document.UserSettings().DefaultBrush.SetColor(clBlue);
  Document.UserSettings().ColorManagementProperties.SetSplitColor(clLime);
  auto& object = Add<TSampleObject>();
  EXPECT_EQ(object.GetBrushColor(), clBlue);
  EXPECT_EQ(object.GetColorManagementProperties().SplitColor(), clLime);

  Document.CreateNewLayer();
  Document.DeleteLayer(Document.GetLayerByName("LAYER1"));
  EXPECT_EQ(Document.GetActiveLayer()->Name(), "Layer2");
  EXPECT_EQ(Document.GetLayer(Document.CreateNewLayer())->Name(), "Layer2");
}

TEST_F(LayersTest, ASurfaceSharesTheLayersAndTellsOfChanges) {
  QStringList events;
  Document.OnNewLayer = [&](auto&, auto&) { events += "layer"; };
  Document.OnShapeCreate = [&](auto&, auto& shape) { events += "+" + shape.Name(); };
  Document.OnShapeDestroy = [&](auto&, auto& shape) { events += "-" + shape.Name(); };
  {
    TZWDeSurface surface;
    Document.SetSurface(&surface);
    EXPECT_THROW(Document.AddObject(TzelLayoutObject::zelText), EzelException);
    surface.HandleActiveLayer();
    EXPECT_EQ(Document.AddObject(TzelLayoutObject::zelBarCode), nullptr);
    Add<TzelPackage>().Destroy();
    EXPECT_EQ(events.join(' '), "layer +Package1 -Package1");

    auto& widget = Add<TSampleWidget>();
    Document.SetIsModified(false);
    widget.SetSummary("changed");
    EXPECT_TRUE(Document.IsModified());

    LayerPtr taken = surface.Extract(*surface.GetLayer(0));
    EXPECT_EQ(Document.WidgetList().Count(), 0);
    surface.Add(std::move(taken));
    EXPECT_EQ(TzelObjectsDB::GetObjectsDB(&widget), &Document);
  }
  EXPECT_EQ(Document.GetSurface(), nullptr);
  EXPECT_EQ(Document.WidgetList().Count(), 1);
}

TEST_F(LayersTest, AWaitingObjectEndsWithTheNextChangeThatIsNotItsOwn) {
  auto& waiting = Add<TSampleWidget>();
  auto& pardoned = Add<TSampleWidget>();
  Document.PushToTheDeleteWaitingList(waiting);
  Document.PushToTheDeleteWaitingList(pardoned);
  Document.RemoveFromDeleteWaitingList(pardoned);
  waiting.Changed();
  EXPECT_EQ(Document.GetObjectDBCount(), 2);
  pardoned.Changed();
  EXPECT_EQ(Document.GetObjectDBCount(), 1);
  EXPECT_EQ(&Document.WidgetList().GetItem(0), &pardoned);
}

TEST_F(LayersTest, ObjectsAreFoundByPlaceAndTurnedTogether) {
  auto& object = Add<TSampleObject>();
  const TRectF inside = object.GetBounds().Grown(-5);
  EXPECT_TRUE(Document.ShapeIn(inside, true));
  EXPECT_FALSE(Document.ShapeIn(inside.Moved(10, 0), true));
  EXPECT_TRUE(Document.ShapeIn(inside.Moved(10, 0), false));
  object.SetLocked(true);
  EXPECT_FALSE(Document.ShapeIn(inside, true));

  Document.LayoutProperties().SetLayoutOrientation(TzelLayoutOrientation::zelLayLandscape);
  Document.RotateAllObjects(90, {}, {0, Document.GetBounds().Height()});
  EXPECT_NEAR(object.GetRotatedMMBounds().Top, 50, 0.01);
  EXPECT_NEAR(object.GetRotatedMMBounds().Left, 5, 0.01);
}

}  // namespace
}  // namespace orv::testing
