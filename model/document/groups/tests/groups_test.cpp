#include "drawing/testing/compare_geometry.h"
#include "model/document/groups/group.h"
#include "model/document/groups/pack.h"
#include "model/testing/document_fixture.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

using GroupTest = DocumentTest;

TEST_F(GroupTest, InvisibilityReachesEveryDepth) {
  auto& group = Add<TzelGroup>();
  auto& object = Add<TSampleObject>(&Add<TzelPackPackage>(&group));
  group.SetInvisible(true);
  EXPECT_TRUE(object.GetInvisible());
}

TEST_F(GroupTest, APackTurnsAndMovesItsMembers) {
  auto& pack = Add<TzelPackPackage>();
  auto& text = Add<TSampleText>(&pack);
  pack.SetRotation(-90);
  EXPECT_EQ(pack.Rotation(), 270);
  EXPECT_EQ(text.Rotation(), 270);
  ExpectNear(pack.GetRotatedMMBounds(), {20, -5, 40, 35});

  pack.SetLeft(30);
  ExpectNear(text.GetRotatedMMBounds(), {30, -5, 50, 35});
  pack.SetRotation(370);
  EXPECT_EQ(pack.Rotation(), 10);
}

}  // namespace
}  // namespace orv::testing
