#include "drawing/shapes/registry/shape_registry.h"

#include <gtest/gtest.h>

#include <set>

#include "drawing/shapes/registry/shape_id.h"

namespace orv {
namespace {

constexpr TZWDeShapeClass kBox{"TBox", nullptr};
constexpr TZWDeShapeClass kArrow{"TArrow", nullptr};

TEST(ShapeRegistry, FindsClassesByTheirStoredName) {
  TZWDeRegister::RegisterShape(kBox, "Box", "A box");
  TZWDeRegister::RegisterShape(kBox, "Other");
  TZWDeRegister::RegisterShape(kArrow);
  EXPECT_EQ(TZWDeRegister::FindShape("tbox"), &kBox);
  EXPECT_EQ(TZWDeRegister::FindShapeDisplayName("TBox"), "Box");
  EXPECT_EQ(TZWDeRegister::FindShapeDescription("TBox"), "A box");
  EXPECT_EQ(TZWDeRegister::FindShapeDisplayName("TArrow"), "");
  EXPECT_EQ(TZWDeRegister::ShapeNames(), QStringList({"TArrow", "TBox"}));

  EXPECT_TRUE(TZWDeRegister::RegisterShapeEditor(kBox, [](QWidget&, TZWDeShapeBase&) {}));
  EXPECT_TRUE(TZWDeRegister::FindShapeEditor("TBox"));
  TZWDeRegister::UnRegisterShape(kArrow);
  EXPECT_EQ(TZWDeRegister::FindShape("TArrow"), nullptr);
  EXPECT_FALSE(TZWDeRegister::RegisterShapeEditor(kArrow, {}));

  TZWDeRegister::ClearShapeList();
  EXPECT_EQ(TZWDeRegister::FindShape("TBox"), nullptr);
  EXPECT_TRUE(TZWDeRegister::ShapeNames().isEmpty());
}

TEST(ShapeIds, NeverRepeat) {
  std::set<uint32_t> ids;
  for (int i = 0; i < 100000; ++i) ids.insert(TZWDeUtils::GenerateGlobalUniqueID());
  EXPECT_EQ(ids.size(), 100000u);
}

}  // namespace
}  // namespace orv
