// Tests packages, groups and layers.
#include <gtest/gtest.h>

#include "drawing/containers/group.h"
#include "drawing/containers/package.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/testing/compare_geometry.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using testing::ExpectNear;
using testing::Put;
using testing::TSampleBox;

class Groups : public ::testing::Test {
 protected:
  template <typename T>
  T& Filled() {
    auto& container = Put<T>(Layer);
    Put<TSampleBox>(container, TRectF(0, 0, 20, 10));
    Put<TSampleBox>(container, TRectF(30, 10, 40, 50));
    return container;
  }

  testing::TRecordingSurface Surface;
  TZWDeLayer& Layer = Surface.Layer();
};

TEST_F(Groups, ScaleWhatTheyHold) {
  for (TZWDeContainer* const container :
       std::initializer_list<TZWDeContainer*>{&Filled<TZWDeGroup>(), &Filled<TZWDePackage>()}) {
    container->SetBounds(TRectF(100, 100, 180, 150));
    EXPECT_EQ(container->GetBounds(), TRectF(100, 100, 180, 150));
    EXPECT_EQ(container->GetItem(1)->GetBounds(), TRectF(160, 110, 180, 150));
    container->Resize(0, 50);
    EXPECT_NEAR(container->GetBounds().Width(), 0.01f, 1e-4);
  }
}

TEST_F(Groups, ScaleWhatIsTurned) {
  auto& group = Filled<TZWDeGroup>();
  group.SetRotation(90);
  for (const TRectF r : {TRectF(100, 100, 150, 180), TRectF(0, 0, 200, 40)}) {
    group.SetBounds(r);
    ExpectNear(group.GetBounds(), r);
  }
}

TEST_F(Groups, TurnBackWhereTheyWereMovedTo) {
  auto& group = Filled<TZWDeGroup>();
  group.SetRotation(33);
  group.MoveBy(7.7f, 0.1f);
  group.SetRotation(-33);
  EXPECT_NEAR(group.GetBounds().Left, 7.7, 1e-3);
  EXPECT_NEAR(group.GetBounds().Bottom, 50.1, 1e-3);
}

TEST_F(Groups, TurnTheirMembersAndBack) {
  auto& group = Filled<TZWDeGroup>();
  const TRectF bounds = group.GetBounds();
  QString undo;
  Surface.OnUndo = [&](TZWDeShapeBase& shape, TZWDeAction, const QString& name) {
    if (&shape == &group && name == "Rotation") undo = shape.FindUndoProperty(name)->Text(shape);
  };
  for (const float angle : {90.0f, 45.5f, -120.0f}) {
    group.SetRotation(angle);
    EXPECT_EQ(group.GetItem(1)->Rotation(), angle < 0 ? angle + 360 : angle);
    EXPECT_EQ(group.Rotation(), angle < 0 ? angle + 360 : angle);
    // Setting a group's rotation turns its members by that angle, so undo sets the opposite angle.
    EXPECT_EQ(undo.toFloat(), -angle);
    group.FindUndoProperty(u"Rotation")->SetText(group, undo);
    EXPECT_EQ(group.GetItem(1)->Rotation(), 0);
    ExpectNear(group.GetBounds(), bounds);
  }
  Surface.Taken();
  group.SetRotation(360);
  EXPECT_EQ(group.Rotation(), 0);
  EXPECT_EQ(Surface.Taken(), "");
  group.SetRotation(90);
  group.SetRotation(90);
  EXPECT_EQ(group.GetItem(0)->Rotation(), 180);
  // The members have been turned themselves, so their bounds already include the rotation.
  EXPECT_EQ(group.GetRotatedBounds(), group.GetBounds());
}

TEST_F(Groups, PackIsAFrameWithoutShapes) {
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBounds(TRectF(10, 10, 50, 30));
  pack.RecalculateBounds(true);
  EXPECT_EQ(pack.GetBounds(), TRectF(10, 10, 50, 30));
  Surface.Taken();
  pack.MoveBy(5, 5);
  EXPECT_EQ(pack.GetBounds(), TRectF(15, 15, 55, 35));
  EXPECT_EQ(Surface.Taken(), "layer changed:");
  pack.Resize(0, 20);
  EXPECT_NEAR(pack.GetBounds().Width(), 0.01, 1e-5);
  pack.MoveBy(0, 0);
  EXPECT_NEAR(pack.GetBounds().Width(), 0.01, 1e-5);
}

// A dragged corner follows the mouse at any rotation of the package.
TEST_F(Groups, CornersFollowTheMouse) {
  for (const float rotation : {0.0f, 90.0f, 180.0f, 270.0f}) {
    for (int corner = 0; corner < 4; ++corner) {
      auto& pack = Put<TZWDePackage>(Layer);
      pack.SetBounds(TRectF(100, 100, 160, 140));
      pack.SetRotation(rotation);
      const TPointF center = pack.GetGravityCenter();
      const auto seen = [&] {
        return TZWDeUtils::RotatePoint(pack.GetPointValue(corner), rotation, center);
      };
      const TPointF before = seen();
      pack.SetPointValue(corner, pack.GetPointValue(corner) + TPointF(3, 5));
      const TPointF move = seen() - before;
      EXPECT_NEAR(move.x, 3, 1e-3) << rotation << ' ' << corner;
      EXPECT_NEAR(move.y, 5, 1e-3) << rotation << ' ' << corner;
    }
  }
}

TEST_F(Groups, PackIsGreyOnALayerThatIsNotPrinted) {
  // Imitates a text, which is a package but has no shapes inside.
  struct Text : TZWDePackage {
    Text() { SetShapeStyle(ShapeStyle() - TZWDeShapeStyle::zwssIsContainer); }
    void BrushChanged() override { ++Changes; }
    int Changes = 0;
  };
  const int& changes = Put<Text>(Layer).Changes;
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBrushRec({clRed});
  Surface.Taken();
  Layer.SetPrintingAllowed(false);
  EXPECT_EQ(Surface.Taken(), "layer");
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(pack.GetBrushColor(), clSilver);
  EXPECT_EQ(pack.GetBrushStyle(), TBrushStyle::bsBDiagonal);
  Surface.AddLayer().Add(pack);
  EXPECT_EQ(pack.GetBrushStyle(), TBrushStyle::bsSolid);
}

TEST_F(Groups, PackIsStoredWithTwoBrushes) {
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBrushRec({clRed});
  pack.SetBounds(TRectF(10.1, 0.3, 50.7, 30.9));
  pugi::xml_document document;
  pugi::xml_node node = document.append_child("o");
  pack.SaveToXML(node);
  pack.SaveBoundsToXML(node);
  const auto brushes = node.children("Brush");
  EXPECT_EQ(std::distance(brushes.begin(), brushes.end()), 2);
  const auto loaded = MakeShape<TZWDePackage>();
  loaded->LoadFromXML(node, true);
  loaded->LoadBoundsFromXML(node);
  EXPECT_EQ(loaded->ID(), pack.ID());
  EXPECT_EQ(loaded->Brush().GetColor(), clRed);
  EXPECT_EQ(loaded->GetBounds(), pack.GetBounds());
}

TEST_F(Groups, LayerGivesItsDefaultsToNewShapes) {
  const auto put = [&](TZWDeShapeStyles style) {
    ShapePtr box = MakeShape<TSampleBox>(TRectF(0, 0, 10, 10));
    box->SetShapeStyle(box->ShapeStyle() + style);
    box->SetPenRec({clRed, TPenMode::pmCopy, TPenStyle::psDot, 3});
    TZWDeShapeBase& added = *box;
    Layer.Add(std::move(box));
    return std::pair(added.Pen().Values(), added.Brush().Values());
  };
  const std::pair defaults(TZWDePenRec(), TZWDeBrushRec{clBlack});
  EXPECT_EQ(put({}), defaults);
  EXPECT_EQ(put(TZWDeShapeStyle::zwssNoPenWidth).first, TZWDePenRec{.Width = 3});
  const TSkipDefaults skip(Layer);
  EXPECT_EQ(put({}).first.Color, clRed);
}

TEST_F(Groups, LayerTellsShapesOfItsResolution) {
  struct Barcode : TSampleBox, IzelLayerResChange {
    void DoLayerResChange(TZWDeLayer& layer) override { Resolution = layer.GetResolution(); }
    int Resolution = 0;
  };
  auto& barcode = Put<Barcode>(Layer);
  auto& grouped = Put<Barcode>(Put<TZWDeGroup>(Layer));
  Layer.SetKindOfLayer(TZWDeKindOfLayer::zwdekol300);
  EXPECT_EQ(barcode.Resolution, 12);
  EXPECT_EQ(grouped.Resolution, 12);
}

TEST_F(Groups, LayerComesBackAsItWas) {
  Layer.SetPrintingAllowed(false);
  Layer.SetKindOfLayer(TZWDeKindOfLayer::zwdekol600);
  TzelLayerObjectsDefaultProperties& defaults = Layer.ObjectsDefaultProperties();
  defaults.UseDefaultPen = false;
  defaults.Pen.Width = 1.5f;
  defaults.Brush = {clRed, TBrushStyle::bsCross};
  defaults.Font = {2, "Ä", 4.5f, TFontStyle::fsItalic};
  defaults.Gradient.Shift = -7;
  defaults.ColorManagementProperties.SetAutoLevels(true);
  const auto saved = [](const TZWDeLayer& layer) {
    pugi::xml_document document;
    layer.SaveToXML(document.append_child("o"));
    return QString::fromUtf8(xml::ToText(document));
  };
  const QString text = saved(Layer);
  EXPECT_TRUE(
      text.contains("<Pen UseDefaultPen=\"0\" Color=\"0\" Style=\"0\" Mode=\"4\" Width=\"1.5\"/>"));
  pugi::xml_document document;
  ASSERT_TRUE(xml::Parse(document, text.toUtf8()));
  const auto loaded = MakeShape<TZWDeLayer>();
  loaded->LoadFromXML(document.child("o"), true);
  EXPECT_EQ(saved(*loaded), text);
}

TEST_F(Groups, HintsNameTheLayer) {
  Layer.SetName("Head <1>");
  TzelHintInfo hint;
  Put<TSampleBox>(Layer).GetZelOfficeHint({}, hint);
  EXPECT_EQ(hint.Notes.join('|'),
            "Owner layer: <B>Head &lt;1&gt;</B><BR>|Printing allowed: <B>True</B>|<HR>");
}

}  // namespace
}  // namespace orv
