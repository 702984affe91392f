#include "model/objects/printer_code/ruvo.h"

#include "model/objects/testing/rendering.h"
#include "model/testing/document_fixture.h"

namespace orv::testing {
namespace {

using Ruvo = DocumentTest;

TEST_F(Ruvo, KeepsItsSizeAndItsCode) {
  auto& block = dynamic_cast<TzelRuvo&>(*Document.AddObject(TzelLayoutObject::zelRuvo));
  block.SetBounds({10, 20, 50, 60});
  EXPECT_EQ(block.GetBounds(), TRectF(10, 20, 28, 38));
  block.GetPoint(2)->SetValue({90, 90});
  EXPECT_EQ(block.GetBounds(), TRectF(10, 20, 28, 38));
  EXPECT_TRUE(block.PointOnShape({19, 29}, -1, false));
  EXPECT_EQ(InkBox(Render(block, {.Zoom = 4})), QRect(40, 80, 72, 72));
  EXPECT_TRUE(IsInked(Render(block, {.Zoom = 4}), 100, 140));

  block.SetLines({"10 PRINT \"<ä>\"", "", " 20 END"});
  block.SetRuvoCodePosition(TRuvoCodePosition::zelruvoAtEnd);
  const auto loaded = Reload();
  const auto& copy = Named<TzelRuvo>(*loaded, "Ruvo1");
  EXPECT_EQ(copy.Lines(), block.Lines());
  EXPECT_EQ(XmlOf(copy), XmlOf(block));
  EXPECT_TRUE(XmlOf(copy).contains("<CodePosition>4<"));
}

}  // namespace
}  // namespace orv::testing
