#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "drawing/changes/shape_notifier.h"
#include "drawing/changes/surface_client.h"

namespace orv {
namespace {

// Stands in for a shape. The notifiers use only its address.
class Shape : public TWatchedShape {
 public:
  Shape() : TWatchedShape(*reinterpret_cast<TZWDeShapeBase*>(this)) {}
  void Change() {
    NotifyChanging();
    NotifyChanged();
  }
  const TZWDeShapeBase* Address() const { return reinterpret_cast<const TZWDeShapeBase*>(this); }
};

TEST(ShapeNotifier, HearsOfChangesAndOfTheEnd) {
  std::string heard;
  TZWDeShapeNotifier notifier;
  auto shape = std::make_unique<Shape>();
  const TZWDeShapeBase* const address = shape->Address();
  const auto note = [&](char what) {
    return [&, what](TZWDeShapeNotifier&, TZWDeShapeBase& sender) {
      EXPECT_EQ(&sender, address);
      heard += what;
    };
  };
  notifier.OnChanging = note('c');
  notifier.OnChange = note('C');
  notifier.OnDestroy = note('D');
  notifier.RegisterShape(*shape);
  notifier.RegisterShape(*shape);
  EXPECT_EQ(notifier.Count(), 1);
  shape->Change();
  shape = nullptr;
  EXPECT_EQ(heard, "cCD");
  EXPECT_EQ(notifier.Count(), 0);
}

TEST(ShapeNotifier, MayLeaveWhileItIsTold) {
  Shape shape;
  int heard = 0;
  TZWDeShapeNotifier first;
  TZWDeShapeNotifier second;
  first.OnChange = [&](auto& sender, auto&) {
    ++heard;
    sender.UnregisterAll();
  };
  second.OnChange = [&](auto&, auto&) { ++heard; };
  first.RegisterShape(shape);
  second.RegisterShape(shape);
  shape.Change();
  shape.Change();
  EXPECT_EQ(heard, 3);
}

class SurfaceClients : public testing::Test {
 protected:
  // The notifiers use only the addresses of surfaces, so two bytes stand in for two surfaces.
  char FMemory[2];
  TZWDeSurface& FSurfaceA = reinterpret_cast<TZWDeSurface&>(FMemory[0]);
  TZWDeSurface& FSurfaceB = reinterpret_cast<TZWDeSurface&>(FMemory[1]);
};

TEST_F(SurfaceClients, FollowOneSurfaceAtATime) {
  TZWDeSurfaceClients a(FSurfaceA);
  TZWDeSurfaceClient client;
  {
    TZWDeSurfaceClients b(FSurfaceB);
    a.RegisterClient(client);
    b.RegisterClient(client);
    a.UnRegisterClient(client);
    EXPECT_EQ(a.GetClientCount(), 0);
    EXPECT_EQ(b.GetClient(0), &client);
    EXPECT_EQ(client.Sender(), &FSurfaceB);
  }
  EXPECT_EQ(client.Sender(), nullptr);
}

TEST_F(SurfaceClients, HearNothingWhileTheyAreLocked) {
  TZWDeSurfaceClients clients(FSurfaceA);
  TZWDeSurfaceClient client;
  int zooms = 0;
  client.OnZoom = [&](TZWDeSurface& sender) {
    EXPECT_EQ(&sender, &FSurfaceA);
    ++zooms;
  };
  clients.RegisterClient(client);
  const auto zoom = [&] { clients.Tell([](TZWDeSurfaceClient& each) { each.DoZoom(); }); };
  zoom();
  clients.LockClientNotify();
  clients.LockClientNotify();
  zoom();
  EXPECT_FALSE(clients.UnLockClientNotify());
  EXPECT_TRUE(clients.UnLockClientNotify());
  zoom();
  EXPECT_EQ(zooms, 2);
}

}  // namespace
}  // namespace orv
