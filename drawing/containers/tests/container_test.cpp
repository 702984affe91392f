// Tests which shapes a container holds, in which order, and how it finds them.
#include <gtest/gtest.h>

#include "drawing/containers/group.h"
#include "drawing/containers/package.h"
#include "drawing/containers/shape_enumerator.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;

class Container : public ::testing::Test {
 protected:
  TSampleBox& Named(TZWDeContainer& container, const char* name, TRectF r = {0, 0, 10, 10}) {
    auto box = MakeShape<TSampleBox>(r);
    TSampleBox& added = *box;
    box->SetName(name);
    container.Add(std::move(box));
    return added;
  }
  QString Order(const TZWDeContainer& container) {
    QString names;
    for (const ShapePtr& item : container.Items()) names += item->Name();
    return names;
  }

  testing::TRecordingSurface Surface;
  TZWDeLayer& Layer = Surface.Layer();
};

TEST_F(Container, RefusesWhatCannotLieInIt) {
  auto& outer = Put<TZWDeGroup>(Layer);
  auto& inner = Put<TZWDeGroup>(outer);
  EXPECT_FALSE(inner.Add(outer));
  EXPECT_FALSE(inner.Add(inner));
  EXPECT_FALSE(outer.Add(inner));
  ShapePtr layer = MakeShape<TZWDeLayer>();
  EXPECT_FALSE(outer.Add(std::move(layer)));
  ASSERT_TRUE(layer);
  EXPECT_FALSE(outer.Insert(2, MakeShape<TSampleBox>()));
  TSampleBox& box = Named(Layer, "box");
  EXPECT_FALSE(outer.Insert(2, box));
  EXPECT_EQ(box.GetOwner(), &Layer);
  EXPECT_TRUE(outer.Insert(0, box));
  EXPECT_EQ(box.GetIndex(), 0);
  // A group without an owner must not be added to a group inside it.
  ShapePtr alone = Layer.Extract(outer);
  EXPECT_FALSE(inner.Add(std::move(alone)));
  EXPECT_EQ(alone.get(), &outer);
}

TEST_F(Container, ReportsWhatComesAndGoes) {
  ShapePtr box = MakeShape<TSampleBox>(TRectF(0, 0, 10, 10));
  box->SetName("a");
  const TSkipDefaults skip(Layer);
  Surface.Taken();
  TZWDeShapeBase& a = *box;
  Layer.Add(std::move(box));
  EXPECT_EQ(Surface.Taken(), "start:/8 undo:/8 end:/8 start:/9 inserted:a layer undo:a/9 end:/9");
  EXPECT_EQ(a.GetSurface(), &Surface);
  auto& group = Put<TZWDeGroup>(Layer);
  Surface.Taken();
  EXPECT_TRUE(group.Add(a));
  const QString log = Surface.Taken();
  EXPECT_TRUE(log.startsWith("start:/10 undo:/10 undo:a/11 end:/10 start:a/11 removed:a"));
  EXPECT_EQ(a.GetLayer(), &Layer);
  group.Clear();
  EXPECT_EQ(Surface.Taken().count("undo"), 1);
  group.Clear();
  EXPECT_EQ(Surface.Taken(), "");
}

TEST_F(Container, MayThrowOutWhatComes) {
  struct Guarded : TZWDeLayer {
    void ShapeInserted(TZWDeShapeBase& shape) override { shape.Destroy(); }
  };
  const auto layer = MakeShape<Guarded>();
  layer->Add(MakeShape<TSampleBox>());
  EXPECT_EQ(layer->ItemCount(), 0);
}

TEST_F(Container, IsStacked) {
  for (const char* const name : {"a", "b", "c", "d", "e"}) Named(Layer, name);
  const struct {
    void (TZWDeContainer::*Operation)(TZWDeShapeBase&);
    int Index;
    const char* Order;
    const char* Action;
  } cases[] = {
      {&TZWDeContainer::BringToFront, 1, "acdeb", "undo:b/20"},
      {&TZWDeContainer::SendToBack, 2, "daceb", "undo:d/18"},
      {&TZWDeContainer::BringForward, 0, "adceb", "undo:d/21"},
      {&TZWDeContainer::SendBackward, 4, "adcbe", "undo:b/19"},
      {&TZWDeContainer::BringToFront, 4, "adcbe", nullptr},
      {&TZWDeContainer::SendBackward, 0, "adcbe", nullptr},
  };
  for (const auto& c : cases) {
    Surface.Taken();
    std::invoke(c.Operation, Layer, *Layer.GetItem(c.Index));
    EXPECT_EQ(Order(Layer), c.Order);
    const QString log = Surface.Taken();
    EXPECT_TRUE(c.Action ? log.contains(c.Action) : log.isEmpty()) << log.toStdString();
  }
  Layer.ReorderShape(2, 99);
  EXPECT_EQ(Order(Layer), "adbec");
  EXPECT_EQ(Surface.Taken(),
            "start:c/22 undo:c/22/2;4 end:c/22 start:c/23 reordered:2-4 layer end:c/23");
  for (int i = 0; i < 5; ++i) EXPECT_EQ(Layer.GetItem(i)->GetIndex(), i);
}

TEST_F(Container, FindsItsShapes) {
  Named(Layer, "first");
  auto& group = Put<TZWDeGroup>(Layer);
  auto& pack = Put<TZWDePackage>(group);
  TSampleBox& grouped = Named(group, "grouped");
  TSampleBox& packed = Named(pack, "packed");
  Named(Layer, "last");
  EXPECT_EQ(Layer.ShapeByName("grouped"), &grouped);
  EXPECT_EQ(Layer.ShapeByName("packed"), nullptr);
  EXPECT_EQ(Layer.ShapeByName(""), nullptr);
  EXPECT_EQ(Layer.ShapeByID(packed.ID()), &packed);
  EXPECT_TRUE(Layer.Exists(&packed));
  EXPECT_FALSE(pack.Exists(&grouped));

  const auto walk = [&](bool subLevels, const TZWDeShapeBase* last) {
    QString names;
    for (TShapeEnumerator shapes(Layer, subLevels); shapes.MoveNext();) {
      names += shapes.Current()->Name() + ',';
      shapes.Break = shapes.Current() == last;
    }
    return names;
  };
  EXPECT_EQ(walk(true, nullptr), "first,,,grouped,last,");
  EXPECT_EQ(walk(false, nullptr), "first,,last,");
  EXPECT_EQ(walk(true, &grouped), "first,,,grouped,");
}

TEST_F(Container, FindsTheRearmostShapeAtAPoint) {
  TSampleBox& back = Named(Layer, "back", {0, 0, 50, 50});
  TSampleBox& front = Named(Layer, "front", {20, 20, 60, 60});
  EXPECT_EQ(Layer.ShapeAtPos({30, 30}, 0, true), &back);
  back.SetVisible(false);
  EXPECT_EQ(Layer.ShapeAtPos({30, 30}, 0, true), &front);
  // The search uses the new position before the change is reported.
  const TShapeUpdate update(front);
  front.MoveBy(200, 0);
  EXPECT_EQ(Layer.ShapeAtPos({230, 30}, 0, true), &front);
  EXPECT_EQ(Layer.ShapeAtPos({30, 30}, 0, true), nullptr);
}

TEST_F(Container, KeepsItsCornerWhenItIsEmpty) {
  auto& group = Put<TZWDeGroup>(Layer);
  TSampleBox& box = Named(group, "", {10, 20, 30, 40});
  EXPECT_EQ(group.GetBounds(), TRectF(10, 20, 30, 40));
  group.Remove(box);
  EXPECT_EQ(group.GetBounds(), TRectF(10, 20, 10, 20));
}

}  // namespace
}  // namespace orv
