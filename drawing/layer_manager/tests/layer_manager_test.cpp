#include "drawing/layer_manager/layer_manager.h"

#include <gtest/gtest.h>

#include <QApplication>
#include <QLineEdit>
#include <QTest>

#include "common/testing/print_qt.h"
#include "drawing/editor/tests/editor_fixture.h"
#include "drawing/layer_manager/row_painter.h"

namespace orv {
namespace {

constexpr TRectF kPlace{0, 0, 50, 50};
constexpr int kExpandX = 9, kHideX = 30, kLockX = 50, kNameX = 150;

class TUnlistedBox : public TEditableBox {
 public:
  explicit TUnlistedBox(const TRectF& r) : TEditableBox(r) {
    SetShapeStyle(ShapeStyle() + TZWDeShapeStyle::zwssDontShowInLayerManager);
  }
};

// A layer manager with room for a caption and eleven rows without previews.
class LayerManager : public EditorFixture {
 protected:
  LayerManager() {
    Layer.SetName("L");
    List.BorderProps().SetBorder(TZWDeBorder::zwdcbNone);
    List.SetShowPreview(false);
    List.resize(300, 12 * 18 + 1);
    List.SetEditor(&Editor);
    List.show();
    List.activateWindow();
    EXPECT_TRUE(QTest::qWaitForWindowActive(&List));
  }

  // Returns the names in the visible rows.
  std::string Rows() {
    QCoreApplication::processEvents();
    std::string names;
    for (int y = 9; y < List.height(); y += 18) {
      const TZWDeListHitInfo hit = List.HitInfo({kNameX, y});
      const TZWDeShapeBase* const item =
          hit.Shape < 0 ? Editor.GetLayer(hit.Layer) : List.GetShape(hit);
      if (item) names += item->Name().toStdString();
    }
    return names;
  }
  void Click(int x, int row, Qt::KeyboardModifiers keys = {}, Qt::MouseButton b = Qt::LeftButton) {
    QTest::mouseClick(&List, b, keys, {x, row * 18 + 9});
  }
  void Fill(const std::string& names) {
    for (const char name : names) Place(kPlace, std::string(1, name).c_str());
  }
  void Wheel(int delta) {
    QWheelEvent event({100, 100}, {}, {}, {0, delta}, {}, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(&List, &event);
  }
  void Rename(const QString& text) {
    QTest::mouseDClick(&List, Qt::LeftButton, {}, {kNameX, 9});
    ASSERT_TRUE(List.IsEditing());
    QTest::keyClicks(List.findChild<QLineEdit*>(), text);
  }

  TZWDeLayerManager List;
};

TEST_F(LayerManager, FollowsTheOrderOfLayersAndShapes) {
  Fill("ab");
  Place<TUnlistedBox>(kPlace, "x");
  List.CollapseAll();
  EXPECT_EQ(Rows(), "L");
  auto shape = MakeShape<TEditableBox>(kPlace);
  shape->SetName("c");
  Layer.Insert(1, std::move(shape));
  EXPECT_EQ(Rows(), "Lacb");
  Editor.Insert(0, MakeShape<TZWDeLayer>())->SetName("M");
  Layer.ReorderShape(3, 0);
  EXPECT_EQ(Rows(), "MLacb");
  Editor.GetLayer(0)->Add(*Layer.ShapeByName("b"));
  Editor.SendToBack(Layer);
  EXPECT_EQ(Rows(), "LacMb");
  Editor.LockClientNotify();
  Layer.Delete(1);
  Editor.Delete(1);
  EXPECT_EQ(Rows(), "");
  Editor.UnLockClientNotify();
  EXPECT_EQ(Rows(), "Lc");
}

TEST_F(LayerManager, OutlivesItsEditor) {
  auto other = std::make_unique<TZWDeEditor>();
  other->HandleActiveLayer();
  List.SetEditor(other.get());
  Rename("gone");
  other.reset();
  EXPECT_EQ(List.Editor(), nullptr);
  EXPECT_FALSE(List.IsEditing());
  EXPECT_EQ(List.GetVisibleItemCount(), 0);
  List.grab();
}

TEST_F(LayerManager, SelectsHidesAndLocks) {
  Fill("ab");
  Place<TUnlistedBox>(kPlace, "x");
  TZWDeLayer& other = AddLayer();
  Click(kNameX, 0);
  EXPECT_EQ(Selected(), "abx");
  Click(kNameX, 1, Qt::ControlModifier);
  EXPECT_EQ(Selected(), "bx");
  Click(kNameX, 3);
  EXPECT_EQ(Editor.GetActiveLayer(), &other);
  Click(kNameX, 0, {}, Qt::RightButton);
  EXPECT_EQ(Editor.GetActiveLayer(), &Layer);
  EXPECT_EQ(Selected(), "bx");
  Click(kNameX, 1);
  EXPECT_EQ(Selected(), "a");

  Click(kHideX, 1);
  Click(kLockX, 0);
  Click(kNameX, 2);
  Click(kLockX, 2);
  EXPECT_FALSE(Layer.GetItem(0)->Visible());
  EXPECT_TRUE(Layer.Locked() && Layer.GetItem(1)->Locked());
  EXPECT_EQ(Selected(), "");
  Click(kExpandX, 0);
  EXPECT_EQ(List.GetVisibleItemCount(), 2);
}

TEST_F(LayerManager, ScrollsByRowsAndToASelectionThatIsOutOfView) {
  for (int i = 0; i < 5; ++i) Place<TUnlistedBox>(kPlace);
  Fill("abcdefghijklmnopqrs");
  for (int i = 0; i < 4; ++i) Wheel(-60);
  EXPECT_EQ(List.GetTopItem()->Name(), "b");
  for (int i = 0; i < 3; ++i)
    List.Scroll(TZWDeScrollbarKind::zwdskVertical, TZWDeScrollStep::zwscPageDown);
  EXPECT_EQ(List.TopPosition(), 8);

  const std::pair<const char*, int> cases[] = {{"i", 8}, {"c", 3}, {"n", 3}, {"o", 4}};
  for (const auto& [name, top] : cases) {
    Editor.Select(Layer.ShapeByName(name));
    QCoreApplication::processEvents();
    EXPECT_EQ(List.TopPosition(), top) << name;
    EXPECT_EQ(List.GetScrollbarInfo(TZWDeScrollbarKind::zwdskVertical).Pos, top);
  }
  Editor.SelectAll();
  Editor.DeleteSelection();
  EXPECT_EQ(Rows(), "L");
  EXPECT_FALSE(List.IsVertScrollBarVisible());
}

TEST_F(LayerManager, RenamesALayerInPlace) {
  Fill("abcdefghijklmnopqrs");
  const auto press = [](Qt::Key key) { QTest::keyClick(QApplication::focusWidget(), key); };
  Rename("no");
  press(Qt::Key_Escape);
  Rename("");
  press(Qt::Key_Return);
  EXPECT_EQ(Layer.Name(), "L");
  EXPECT_FALSE(Editor.CanUndo());
  Rename("Front");
  press(Qt::Key_Tab);
  EXPECT_TRUE(List.hasFocus());
  Rename("Back");
  Wheel(-120);
  EXPECT_EQ(Layer.Name(), "Back");
  Editor.Undo();
  EXPECT_EQ(Layer.Name(), "Front");
}

TEST_F(LayerManager, NamesWhatHasNoName) {
  Place(kPlace).SetText("two\r\nlines");
  Layer.SetName(" ");
  Layer.SetKindOfLayer(TZWDeKindOfLayer::zwdekol300);
  EXPECT_EQ(TRowPainter::CaptionText(Layer), "Layer - 0 (300dpi)");
  EXPECT_EQ(TRowPainter::ShapeText(*Layer.GetItem(0), true), "Shape - 0: two lines");
  Editor.SelectAll();
  Editor.GroupSelection();
  EXPECT_EQ(TRowPainter::ShapeText(*Layer.GetItem(0), true), "Shape - 0");
}

TEST_F(LayerManager, PreviewsEachShapeOnItsPageAndShowsEveryState) {
  List.SetShowPreview(true);
  List.SetShowInvisibleObjectState(true);
  Editor.Layer().SetBounds(400, 200);
  TEditableBox& box = Place(TRectF(200, 0, 400, 100));
  box.Brush().SetColor(clRed);
  const QImage plain = List.grab().toImage();
  EXPECT_EQ(plain.pixelColor(69 + 60, 20 + 8), Qt::red);
  EXPECT_NE(plain.pixelColor(69 + 28, 20 + 8), Qt::red);

  const auto yes = [](auto&, bool& draw) { draw = true; };
  const std::function<void()> changes[] = {[&] { Editor.Select(&box); },
                                           [&] { List.OnVerifierCheck = yes; },
                                           [&] { List.OnInvisibleCheck = yes; },
                                           [&] { Layer.SetVisible(false); },
                                           [&] { Layer.SetLocked(true); },
                                           [&] { box.SetLocked(true); },
                                           [&] { box.SetVisible(false); },
                                           [&] { Layer.SetPrintingAllowed(false); },
                                           [&] { Editor.Layer().SetBounds(400, 0); }};
  QList<QImage> seen{plain};
  for (const auto& change : changes) {
    change();
    const QImage shown = List.grab().toImage();
    EXPECT_FALSE(seen.contains(shown)) << seen.size();
    seen += shown;
  }
}

}  // namespace
}  // namespace orv
