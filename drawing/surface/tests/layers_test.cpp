// Tests the layers of a surface, its notifications, and the grouping of shapes.
#include <gtest/gtest.h>

#include "common/testing/print_qt.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/surface/tests/surface_fixture.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;

// A surface that records the notifications, its own hooks first.
class ListeningSurface : public TZWDeSurface {
 public:
  void StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString&) override {
    Write("start", shape, action);
  }
  void EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString&) override {
    Write("end", shape, action);
  }
  void NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString&) override {
    Write("undo", shape, action);
  }
  void DoLayerInserted(TZWDeLayer& layer) override { Log += "hook+" + layer.Name(); }
  void DoLayerRemoved(TZWDeLayer& layer) override { Log += "hook-" + layer.Name(); }

  QString Taken() { return std::exchange(Log, {}).join(' '); }
  QStringList Log;

 private:
  void Write(const char* what, const TZWDeShapeBase& shape, TZWDeAction action) {
    Log += QString("%1:%2/%3").arg(what, shape.ClassName()).arg(static_cast<int>(action));
  }
};

class SurfaceLayers : public SurfaceFixture<ListeningSurface> {
 protected:
  TZWDeLayer& AddLayer(const QString& name) {
    auto layer = MakeShape<TZWDeLayer>();
    layer->SetName(name);
    layer->SkipDefaultProperty();
    return *Window.Add(std::move(layer));
  }
  QString Order() const {
    QString names;
    for (int i = 0; i < Window.GetLayerCount(); ++i) names += Window.GetLayer(i)->Name();
    return names;
  }
};

TEST_F(SurfaceLayers, ChoosesALayerThatCanBeUsed) {
  EXPECT_EQ(Window.GetActiveLayer(), nullptr);
  TZWDeLayer& a = AddLayer("a");
  TZWDeLayer& b = AddLayer("b");
  TZWDeLayer& c = AddLayer("c");
  EXPECT_EQ(Window.GetActiveLayer(), &a);
  a.SetLocked(true);
  EXPECT_EQ(Window.GetActiveLayer(), &b);
  b.SetVisible(false);
  EXPECT_EQ(Window.GetActiveLayer(), &c);
  Window.SetActiveLayer(&a);
  EXPECT_EQ(Window.GetActiveLayer(), &c);
  int changes = 0;
  Window.OnActiveLayerChange = [&](auto&) { ++changes; };
  Window.Remove(c);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(Window.GetActiveLayer(), &a);
  Window.Clear();
  EXPECT_EQ(Window.GetActiveLayer(), nullptr);
  EXPECT_NE(Window.HandleActiveLayer(), nullptr);
  EXPECT_EQ(Window.GetLayerCount(), 1);
}

TEST_F(SurfaceLayers, TellsItsHookThenItsClientsThenItsEvent) {
  TZWDeSurfaceClient client;
  Window.RegisterClient(client);
  const auto note = [&](const char* what) {
    return [this, what](auto&, TZWDeShapeBase& layer) { Window.Log += what + layer.Name(); };
  };
  client.OnInsertLayer = note("client+");
  client.OnRemoveLayer = note("client-");
  Window.OnInsertLayer = note("event+");
  Window.OnRemoveLayer = note("event-");
  AddLayer("a");
  EXPECT_EQ(Window.Taken(), "hook+a client+a event+a");
  auto second = MakeShape<TZWDeLayer>();
  second->SetName("b");
  TZWDeLayer& b = *Window.Insert(0, std::move(second));
  EXPECT_EQ(Window.Taken(), "hook+b client+b event+b");
  EXPECT_EQ(Order(), "ba");

  client.OnReorderLayer = [&](auto&, auto&, int from, int to) {
    Window.Log += QString("%1>%2").arg(from).arg(to);
  };
  Window.SendToBack(b);
  Window.SendBackward(b);
  EXPECT_EQ(Window.Taken(), "");
  Window.BringForward(b);
  Window.BringToFront(b);
  EXPECT_EQ(Window.Taken(), "0>1");
  EXPECT_EQ(Order(), "ab");

  // A layer can be moved to another surface, and any code may destroy a layer.
  TZWDeSurface other;
  other.Add(Window.Extract(b));
  EXPECT_EQ(b.GetSurface(), &other);
  EXPECT_EQ(Window.Taken(), "hook-b client-b event-b");
  Window.GetLayer(0)->Destroy();
  EXPECT_EQ(Window.Taken(), "hook-a client-a event-a");
  EXPECT_EQ(Window.GetLayerCount(), 0);
}

TEST_F(SurfaceLayers, HoldsItsClientsBack) {
  TZWDeLayer& layer = AddLayer("a");
  TZWDeSurfaceClient client;
  Window.RegisterClient(client);
  int zooms = 0;
  QStringList changed;
  client.OnZoom = [&](auto&) { changed += "zoom"; };
  client.OnLayerChange = [&](auto&, TZWDeShapeBase& shape) { changed += shape.Name(); };
  Window.OnZoom = [&](auto&) { ++zooms; };
  Window.LockClientNotify();
  Window.SetZoom(50);
  EXPECT_EQ(zooms, 1);
  const TSurfaceUpdate update(Window);
  Put<TSampleBox>(layer, TRectF(0, 0, 10, 10));
  EXPECT_TRUE(changed.isEmpty());
  Window.UnLockClientNotify();
  EXPECT_EQ(changed.join(' '), "a");
}

TEST_F(SurfaceLayers, ShowsTheListOfADocument) {
  AddLayer("own");
  TZWDeLayer* layer = nullptr;
  {
    TZWDeLayerList document;
    auto added = MakeShape<TZWDeLayer>();
    layer = added.get();
    layer->SetName("d");
    document.Add(std::move(added));
    {
      TZWDeSurface other;
      other.SetLayersList(&document);
      EXPECT_EQ(layer->GetSurface(), &other);
      bool hasLost = false;
      other.OnActiveLayerChange = [&](auto&) { hasLost = !other.GetActiveLayer(); };
      Window.SetLayersList(&document);
      EXPECT_EQ(layer->GetSurface(), &Window);
      EXPECT_EQ(other.GetLayerCount(), 0);
      EXPECT_TRUE(hasLost);
      other.SetLayersList(&document);
    }
    // The surface no longer exists, but the document keeps its layer.
    EXPECT_EQ(document.At(0), layer);
    EXPECT_EQ(layer->GetSurface(), nullptr);
    Window.SetLayersList(&document);
    Window.Taken();
    EXPECT_EQ(Window.GetActiveLayer(), layer);
    EXPECT_EQ(Order(), "d");
  }
  // The document was destroyed while the surface showed its layers.
  EXPECT_EQ(Window.Taken(), "hook-d");
  EXPECT_EQ(Order(), "own");
  EXPECT_EQ(Window.GetActiveLayer(), Window.GetLayer(0));
}

TEST_F(SurfaceLayers, PacksAndGroupsShapesAsOneAction) {
  TZWDeLayer& a = AddLayer("a");
  TZWDeLayer& b = AddLayer("b");
  auto& first = Put<TSampleBox>(b, TRectF(0, 0, 10, 10));
  auto& second = Put<TSampleBox>(a, TRectF(20, 0, 30, 10));
  auto& third = Put<TSampleBox>(b, TRectF(40, 0, 50, 10));
  first.Pen().SetColor(clRed);
  Window.Taken();
  TZWDeShapeBase* const nothing[] = {nullptr, &a};
  EXPECT_EQ(Window.Pack(nothing), nullptr);
  EXPECT_EQ(Window.Group({}), nullptr);
  EXPECT_EQ(Window.Taken(), "");

  TZWDeShapeBase* const two[] = {&first, &second, &first};
  TZWDePackage* const package = Window.Pack(two);
  ASSERT_NE(package, nullptr);
  EXPECT_EQ(Window.Taken(),
            "start:TZWDePackage/13 undo:TZWDePackage/13 end:TZWDePackage/13 "
            "start:TZWDePackage/15 undo:TZWDePackage/15 end:TZWDePackage/15");
  EXPECT_EQ(b.GetItem(1), package);
  EXPECT_EQ(package->GetItem(1), &second);
  EXPECT_TRUE(Window.Exists(&second));

  Window.Unpack(*package);
  // The package still exists while its end is reported.
  EXPECT_EQ(Window.Taken(), "start:TZWDePackage/17 undo:TZWDePackage/17 end:TZWDePackage/17");
  EXPECT_EQ(b.ItemCount(), 3);
  EXPECT_EQ(b.GetItem(0), &third);
  EXPECT_EQ(b.GetItem(2), &second);
  EXPECT_EQ(first.Pen().Color(), clRed);

  TZWDeShapeBase* const all[] = {&second, &third};
  TZWDeGroup* const group = Window.Group(all);
  EXPECT_EQ(group->GetBounds(), TRectF(20, 0, 50, 10));
  EXPECT_EQ(Window.Taken().count("undo"), 2);
  TZWDeSurface other;
  other.Ungroup(*group);
  EXPECT_EQ(group->ItemCount(), 2);
  Window.Ungroup(*group);
  EXPECT_EQ(b.ItemCount(), 3);
}

}  // namespace
}  // namespace orv
