// Tests guides, rulers and everything else that the editor draws over the shapes.
#include <QBackingStore>

#include "drawing/editor/tests/editor_fixture.h"
#include "drawing/geometry/convert.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using enum TZWDeGuideType;

TEST(GuidesTest, AreStoredAndReplaceThoseOfAListInOneChange) {
  TZWDeGuides guides;
  guides.Add(zwgtVertical, 12.5);
  guides.Add();
  pugi::xml_document document;
  guides.SaveToXML(document);
  EXPECT_TRUE(xml::ToText(document).startsWith(
      R"(<o Class="TZWDeGuide"><GuidPosition>12.5</GuidPosition><GuideType>1</GuideType></o>)"));

  TZWDeGuides loaded;
  loaded.Add();
  std::vector<TZWDeGuide*> changes;
  loaded.OnChange = [&](TZWDeGuide* guide) { changes.push_back(guide); };
  loaded.LoadFromXML(document);
  ASSERT_EQ(loaded.Count(), 2);
  loaded.Items(0)->SetPosition(12.5);
  loaded.Items(1)->SetPosition(3);
  EXPECT_EQ(changes, (std::vector<TZWDeGuide*>{nullptr, loaded.Items(1)}));
}

class OverlayTest : public EditorFixture {
 protected:
  OverlayTest() {
    Editor.BorderProps().SetBorder(TZWDeBorder::zwdcbNone);
    Editor.Grid().SetGridType(TZWDeGridType::zwgtNone);
  }
  // Returns the window's content, where only areas marked for painting have been repainted.
  QImage Shown() {
    QCoreApplication::processEvents();
    return static_cast<QImage*>(Editor.backingStore()->paintDevice())->copy();
  }
  QColor ColorAt(TPointF p) {
    return Shown().pixelColor(TZWDeUtils::Point(Editor.PageToClient(p)).ToQt());
  }
  // Returns the length of the top ruler's mark at this position.
  int MarkAt(int x) {
    const QImage shown = Shown();
    int length = 0;
    while (length < 25 && shown.pixelColor(x, 24 - length) == Qt::black) ++length;
    return length;
  }
};

TEST_F(OverlayTest, RulersTakeRoomAndCountFromThePagesCornerOrCentre) {
  Editor.Rulers().SetShowNumbers(false);
  const int left = Editor.PageOnScreen().Left;
  EXPECT_EQ(left, 26 + (574 - 400) / 2);
  // Marks at 0, 5 mm to either side, 10 mm and 50 mm, and a position without a mark.
  for (const auto& [x, length] : {std::pair(0, 16), {19, 4}, {-19, 4}, {38, 6}, {189, 10}, {5, 0}})
    EXPECT_EQ(MarkAt(left + x), length) << x;
  Editor.Rulers().SetRulersOrigin(TZWDeRulersOrigin::zwrulOrigCenter);
  EXPECT_EQ(MarkAt(left + 200), 16);
  Editor.Rulers().SetVisible(false);
  EXPECT_EQ(Editor.PageOnScreen().Left, 100);
}

TEST_F(OverlayTest, GuidesHandlesAndTheHotShapeShow) {
  auto& box = Place({100, 100, 150, 150});
  Editor.Guides().Add(zwgtVertical, 30);
  EXPECT_EQ(ColorAt({30, 200}), Qt::blue);
  Switch(zwdoShowGuides, false);
  EXPECT_EQ(ColorAt({30, 200}), Qt::white);
  User.MoveTo({120, 120});
  EXPECT_EQ(ColorAt({100, 100}), Qt::red);
  Editor.Select(&box);
  EXPECT_EQ(ColorAt({100, 100}), Qt::white);
  EXPECT_EQ(ColorAt({120, 100}), QColor(0, 168, 255));
}

TEST_F(OverlayTest, NoGestureLeavesTraces) {
  Switch(zwdoShowCursorGuide, true);
  Editor.SetZoom(150);
  Place({100, 100, 150, 150}).SetRotation(30);
  const TPointF points[] = {{200, 100}, {260, 140}};
  Place<TEditableCurve>(std::span(points))
      .GetPoint(0)
      ->SetControl_1(std::make_unique<TZWDePointControl>(TPointF(-20, -60)));
  const auto expectClean = [&](const char* what) {
    const QImage shown = Shown();
    EXPECT_TRUE(shown == Editor.grab().toImage().convertToFormat(shown.format())) << what;
  };
  const std::tuple<const char*, TPointF, TPointF> drags[] = {{"move", {125, 125}, {140, 200}},
                                                             {"select", {20, 20}, {280, 60}},
                                                             {"curve", {230, 120}, {230, 150}},
                                                             {"size", {260, 170}, {300, 220}},
                                                             {"guide", {100, -20}, {100, 30}}};
  for (const auto& [what, from, to] : drags) {
    User.MoveTo(from);
    expectClean(what);
    User.Press(from);
    for (const TPointF p : {to + TPointF(25, 15), to}) {
      User.MoveTo(p);
      expectClean(what);
    }
    EXPECT_NE(Editor.EditState(), zwesNone) << what;
    User.Release(to);
    expectClean(what);
  }
}

}  // namespace
}  // namespace orv
