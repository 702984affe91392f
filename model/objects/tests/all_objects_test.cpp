// Tests that apply to the objects of every class.
#include <gtest/gtest.h>

#include <QRegularExpression>

#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/testing/drawing_state.h"
#include "drawing/testing/undo_walk.h"
#include "model/document/groups/group.h"
#include "model/objects/testing/rendering.h"
#include "model/objects/tests/sample_sheet.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using namespace testing;

class AllObjects : public DocumentTest {
 protected:
  AllObjects() {
    Document.LayoutProperties().SetWidth(212);
    Document.LayoutProperties().SetHeight(160);
    Document.UpdateLayersSize();
    const TSampleSheet sheet(Layer);
  }

  TZWDeLayer& Layer = *Document.GetActiveLayer();
  const TRendering Page{.Zoom = 2, .Device = nullptr, .Size = {1600, 1200}};
};

// Set ORV_PICTURES to a folder to save a picture of the sheet there.
TEST_F(AllObjects, ComeBackFromAFileAsTheyWere) {
  const auto loaded = Reload();
  EXPECT_EQ(Errors, QStringList());
  TZWDeLayer& again = *loaded->GetLayer(0);
  ASSERT_EQ(again.ItemCount(), Layer.ItemCount());
  for (int i = 0; i < Layer.ItemCount(); ++i)
    EXPECT_EQ(XmlOf(*again.GetItem(i)), XmlOf(*Layer.GetItem(i)));
  for (const TzelDeviceCapsInfo* device : {&kPaper, {}}) {
    const TRendering how{Page.Zoom, 0, device, Page.Size};
    const QImage sheet = Render(Layer, how);
    EXPECT_TRUE(Render(again, how) == sheet);
    if (const QString folder = qEnvironmentVariable("ORV_PICTURES"); !folder.isEmpty())
      sheet.save(folder + (device ? "/objects_paper.png" : "/objects_screen.png"));
  }
}

TEST_F(AllObjects, AreNeverSmoothedOnPaper) {
  for (const ShapePtr& shape : Layer.Items()) {
    if (shape->HasPicture() || shape->HasGradient()) continue;
    QImage image(800, 600, QImage::Format_ARGB32);
    image.fill(Qt::transparent);
    {
      QPainter canvas(&image);
      canvas.setRenderHint(QPainter::Antialiasing);
      shape->Paint(canvas, 0, 0, 1, 0, &kPaper);
    }
    const std::span dots(reinterpret_cast<const QRgb*>(image.constBits()), 800 * 600);
    EXPECT_TRUE(std::ranges::none_of(dots, [](QRgb dot) { return qAlpha(dot) % 255 != 0; }))
        << shape->Name().toStdString();
  }
}

TEST_F(AllObjects, TurnWithThePrintAboutTheirCentres) {
  for (const ShapePtr& shape : Layer.Items()) {
    const TPointF shift = TPointF(300, 300) - shape->GetBounds().Center();
    shape->MoveByWithRef(shift.x, shift.y);
    const QImage upright = Render(*shape, {.Size = {600, 600}});
    const QRect expected = InkBox(upright.transformed(QTransform().rotate(-90)));
    const QRect turned = InkBox(Render(*shape, {.Rotation = 90, .Size = {600, 600}}));
    const QPoint away = turned.topLeft() - expected.topLeft();
    const QPoint larger = turned.bottomRight() - expected.bottomRight();
    EXPECT_LE(away.manhattanLength() + larger.manhattanLength(), 6) << shape->Name().toStdString();
  }
}

TEST_F(AllObjects, ShowWhileAPointIsDraggedWhatTheyWillBecome) {
  const TZWDeSelectionData marks{.LineColor = clRed};
  const auto outline = [&](TZWDeShapeBase& shape, const TZWDeDragPoint& drag) {
    QImage image(Page.Size / 2, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter canvas(&image);
    shape.DrawSelection(canvas, 0, 0, drag, marks, 1);
    return InkBox(image);
  };
  const TZWDeDragPoint drag{1, -1, TZWDePointType::zwptPoint, {60, -12}};
  for (const ShapePtr& shape : Layer.Items()) {
    // Skips rotated objects: a new size changes the centre of their rotation, so the preview
    // differs.
    if (shape->GetPointCount() == 0 || shape->Rotation() != 0) continue;
    const QRect before = outline(*shape, {});
    const QRect promised = outline(*shape, drag);
    shape->SetPointValue(1, shape->GetPointValue(1) + drag.Offset);
    EXPECT_NE(promised, before) << shape->ClassName();
    EXPECT_EQ(promised, outline(*shape, {})) << shape->ClassName();
  }
}

TEST_F(AllObjects, StandAbsurdNumbersInAFile) {
  const QRegularExpression number(
      "<(x|y|Left|Top|Right|Bottom|Ref..[XY]|Width|Height|Radius|\\w+_angle|Rotation|NbSegments|"
      "Squeeze|Interline|Tracking|MaxWidth|Frame\\w+)>\\K[-0-9.e]+");
  const char* const absurd[] = {"1e37", "-1e37", "2000000000", "-1e9", "1e-30", "0", "nan"};
  const TZWDeSelectionData marks{
      .LineColor = clBlack, .LineStyle = TPenStyle::psDot, .PointSize = 6};
  std::mt19937 random(1);
  for (const ShapePtr& shape : Layer.Items()) {
    for (int round = 0; round < 12; ++round) {
      QString stored = XmlOf(*shape);
      for (auto match = number.match(stored); match.hasMatch();
           match = number.match(stored, match.capturedStart())) {
        if (random() % 4 == 0)
          stored.replace(match.capturedStart(), match.capturedLength(),
                         absurd[random() % std::size(absurd)]);
      }
      const ShapePtr loaded = TZWDeRegister::FindShape(shape->ClassName())->Create();
      loaded->LoadFromXML(TParsed(stored), false);
      if (auto* const polygon = dynamic_cast<TzelPolygon*>(loaded.get())) polygon->SetRegular(true);
      loaded->HitTest({50, 50}, 2, 6, true, true);
      QImage image = Render(*loaded, {.Device = round % 2 ? &kPaper : nullptr});
      QPainter canvas(&image);
      loaded->DrawSelection(canvas, 0, 0, {}, marks, 1);
    }
  }
}

// Positions must be exactly equal, because small differences would add up with each undo and redo.
TEST_F(AllObjects, AreTurnedBackAndAgainExactly) {
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  const auto turn = [&](const std::function<void()>& change) {
    const QByteArray before = StateOf(editor);
    {
      const TEditStep step(editor);
      change();
    }
    const QByteArray after = StateOf(editor);
    editor.Undo();
    EXPECT_TRUE(StateOf(editor) == before);
    editor.Redo();
    EXPECT_TRUE(StateOf(editor) == after);
  };
  editor.SelectAll();
  turn([&] {
    for (TZWDeShapeBase* const shape : editor.GetSelections())
      shape->RotateAroundPoint(33, {400, 300}, {});
  });
  TZWDeContainer& group = *editor.Join(editor.GetSelections(), MakeShape<TzelGroup>());
  turn([&] { group.SetRotation(90); });
  Document.SetSurface(nullptr);
}

class UndoOfObjects : public DocumentTest, public ::testing::WithParamInterface<unsigned> {};

TEST_P(UndoOfObjects, EveryStateComesBack) {
  TZWDeEditor editor;
  Document.SetSurface(&editor);
  const TSampleSheet sheet(*Document.GetLayer(Document.CreateNewLayer()));
  Document.CreateNewLayer();
  TUndoWalk walk(editor, GetParam());
  walk.Classes = {&TzelRectangle::kClass, &TzelPicture::kClass,    &TzelEllipse::kClass,
                  &TzelCircle::kClass,    &TzelArc::kClass,        &TzelPolyLine::kClass,
                  &TzelPolygon::kClass,   &TzelPolyBezier::kClass, &TzelFreeLine::kClass,
                  &TzelText::kClass};
  // Undo does not cover these properties.
  walk.Skipped = {"IsClosed", "Style", "Combined", "MaxHeight", "Log", "ColorManagementProperties"};
  // A random word as a font name would be replaced by the name of an installed font.
  walk.Skipped += "Name";
  walk.Change<TzelText>("face", [](TzelText& text) { text.TextFont().SetName("Monospace 821"); });
  walk.Change<TzelText>("lines", [&](TzelText& text) { text.SetText(walk.Word() + "\n<U>7"); });
  walk.Change<TzelText>("kerning", [](TzelText& text) { text.SetKerning(!text.Kerning()); });
  walk.Change<TzelText>("language", [](TzelText& text) { text.SetTextLanguage("de-DE"); });
  walk.Change<TzelText>("frame", [&](TzelText& text) { text.SetTextFrame({1, 0, 2, 3}); });
  walk.Change<TzelText>("keywords", [&](TzelText& text) {
    text.SetKeyWordFormatting({TFontStyle::fsBold, walk.Color()});
  });
  walk.Change<TzelArc>("angle", [&](TzelArc& arc) { arc.Control2()->SetValue(walk.Point()); });
  walk.Change<TzelPicture>("adjust", [](TzelPicture& picture) { picture.AdjustFrame(); });
  EXPECT_EQ(walk.Run(150), "");
  Document.SetSurface(nullptr);
}

INSTANTIATE_TEST_SUITE_P(Seeds, UndoOfObjects, ::testing::Range(1u, 6u));

}  // namespace
}  // namespace orv
