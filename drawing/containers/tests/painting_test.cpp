// Tests the pixels of painted pages.
#include <gtest/gtest.h>

#include <QDir>

#include "drawing/containers/group.h"
#include "drawing/containers/package.h"
#include "drawing/painting/marks.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/start.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;
using testing::TSampleEllipse;
using testing::TSampleLine;

class Painting : public ::testing::Test {
 protected:
  Painting() { Layer.SkipDefaultProperty(); }

  static QImage Page() {
    QImage page(400, 400, QImage::Format_ARGB32_Premultiplied);
    page.fill(Qt::white);
    return page;
  }
  // Set the environment variable ORV_SHOW to a folder to save the pages there and look at them.
  static QImage Shown(const QImage& page) {
    const QString folder = qEnvironmentVariable("ORV_SHOW");
    const auto* const test = ::testing::UnitTest::GetInstance()->current_test_info();
    static int number = 0;
    if (!folder.isEmpty())
      page.save(QStringLiteral("%1/%2-%3.png").arg(folder, test->name()).arg(++number));
    return page;
  }
  QImage Painted(TZWDeLayer& layer, double zoom = 1) {
    QImage page = Page();
    QPainter canvas(&page);
    layer.PaintIn(canvas, 0, 0, zoom, Surface.Page);
    canvas.end();
    return Shown(page);
  }
  QImage Painted() { return Painted(Layer); }

  testing::TRecordingSurface Surface;
  TZWDeLayer& Layer = Surface.Layer();
};

QImage Quarters(int size) {
  QImage image(size, size, QImage::Format_RGB32);
  image.fill(Qt::blue);
  QPainter canvas(&image);
  canvas.fillRect(0, 0, size / 2, size / 2, Qt::red);
  return image;
}

void GivePicture(TZWDeShapeBase& shape, TZWDeShapePictureStyle style, int size) {
  shape.Picture().Picture().SetImage(Quarters(size));
  shape.SetPictureStyle(style);
}

TEST_F(Painting, ReachesShapesThatEncloseThePage) {
  Put<TSampleBox>(Layer, TRectF(-100, -100, 900, 900)).SetBrushRec({clRed});
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBounds(TRectF(50, 50, 100, 100));
  pack.SetBrushRec({clBlue});
  const QImage page = Painted();
  EXPECT_EQ(page.pixelColor(200, 200), QColor(Qt::red));
  EXPECT_EQ(page.pixelColor(50, 50), QColor(Qt::blue));
  EXPECT_EQ(page.pixelColor(99, 99), QColor(Qt::blue));
  EXPECT_EQ(page.pixelColor(100, 100), QColor(Qt::red));
}

TEST_F(Painting, TurnsCounterClockwise) {
  auto& box = Put<TSampleBox>(Layer, TRectF(100, 100, 200, 120));
  box.SetBrushRec({clRed});
  box.SetRotationCenter(TZWDeRotationCenter::zwdroPtBottomLeft);
  box.SetRotation(90);
  for (const double zoom : {1.0, 1.5}) {
    const QImage page = Painted(Layer, zoom);
    EXPECT_EQ(page.pixelColor(QPoint(90, 30) * zoom), QColor(Qt::red)) << zoom;
    EXPECT_EQ(page.pixelColor(QPoint(110, 110) * zoom), QColor(Qt::white));
  }
}

// At 100 %, a screen pixel shows about 3.8 pixels of a picture: as many as the screen has in 1 mm.
TEST_F(Painting, PlacesPictures) {
  const int px = RoundToEven(15 * CoordsPixelsPerMMConvertValue);
  using enum TZWDeShapePictureStyle;
  const struct {
    TZWDeShapePictureStyle Style;
    int Size;
    QPoint Red;
    QPoint Blue;
    QPoint Empty;
  } cases[] = {
      {zwdspStretch, 10, {71, 101}, {128, 158}, {50, 130}},
      {zwdspCenter, px, {94, 124}, {105, 135}, {80, 110}},
      {zwdspDefault, px, {41, 101}, {53, 113}, {60, 120}},
      {zwdspTiled, px, {117, 116}, {138, 130}, {30, 130}},
  };
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBounds(TRectF(40, 100, 160, 160));
  pack.SetBrushRec({clNone});
  for (const auto& c : cases) {
    GivePicture(pack, c.Style, c.Size);
    const QImage page = Painted();
    const int index = static_cast<int>(c.Style);
    EXPECT_EQ(page.pixelColor(c.Red), QColor(Qt::red)) << index;
    EXPECT_EQ(page.pixelColor(c.Blue), QColor(Qt::blue)) << index;
    EXPECT_EQ(page.pixelColor(c.Empty), QColor(Qt::white)) << index;
  }
}

TEST_F(Painting, PrintsTurnedPictures) {
  struct Picture : TSampleBox {
    using TSampleBox::TSampleBox;
    void Paint(QPainter& canvas, double, double, double, int rotation,
               const TzelDeviceCapsInfo* device) override {
      DrawPicture(canvas, {100, 100, 200, 200}, 1, device, false, rotation);
    }
  };
  auto& picture = Put<Picture>(Layer, TRectF(100, 100, 200, 200));
  const auto printed = [&](TZWDeShapePictureStyle style, int angle) {
    GivePicture(picture, style, 100);
    QImage page = Page();
    QPainter canvas(&page);
    TzelDeviceCapsInfo printer;
    printer.IsGDIPrinting = true;
    picture.Paint(canvas, 0, 0, 1, angle, &printer);
    canvas.end();
    return Shown(page);
  };
  QImage page = printed(TZWDeShapePictureStyle::zwdspStretch, 45);
  EXPECT_EQ(page.pixelColor(90, 150), QColor(Qt::red));
  EXPECT_EQ(page.pixelColor(150, 90), QColor(Qt::blue));
  EXPECT_EQ(page.pixelColor(150, 210), QColor(Qt::blue));
  EXPECT_EQ(page.pixelColor(102, 102), QColor(Qt::white));
  // The picture stays in the corner that turns with the shape, as on the screen.
  page = printed(TZWDeShapePictureStyle::zwdspDefault, 90);
  EXPECT_EQ(page.pixelColor(105, 195), QColor(Qt::red));
  EXPECT_EQ(page.pixelColor(105, 105), QColor(Qt::white));
}

TEST_F(Painting, MarksWhatIsSelected) {
  auto& group = Put<TZWDeGroup>(Layer);
  Put<TSampleBox>(group, TRectF(100, 100, 200, 200));
  const auto marked = [&](TZWDeSelectionData data, TZWDeDragPoint drag) {
    QImage page = Page();
    QPainter canvas(&page);
    group.DrawSelection(canvas, 10, 0, drag, data, 1);
    canvas.end();
    return Shown(page);
  };
  TZWDeSelectionData data{.LineColor = clRed, .PointInColor = clBlue, .PointOutColor = clBlack};
  QImage page = marked(data, {});
  EXPECT_EQ(page.pixelColor(150, 100), QColor(Qt::red));
  EXPECT_EQ(page.pixelColor(210, 150), QColor(Qt::red));
  data.PointSize = 9;
  page = marked(data, {.PartIndex = 0, .PointType = TZWDePointType::zwptPoint, .Offset = {-20, 5}});
  EXPECT_EQ(page.pixelColor(90, 105), QColor(Qt::black));
  EXPECT_EQ(page.pixelColor(210, 105), QColor(Qt::blue));
  EXPECT_EQ(page.pixelColor(210, 201), QColor(Qt::blue));
  // Inverting the pixels twice restores them.
  data = {.LineColor = clBlack, .LineMode = TPenMode::pmNotXor};
  page = Page();
  QPainter canvas(&page);
  group.DrawSelection(canvas, 0, 0, {}, data, 1);
  EXPECT_EQ(page.pixelColor(150, 100), QColor(Qt::black));
  group.DrawSelection(canvas, 0, 0, {}, data, 1);
  EXPECT_EQ(page, Page());
}

// Saves a shape with its class name, as documents, the clipboard and undo do.
void Save(const TZWDeShapeBase& shape, pugi::xml_node parent) {
  pugi::xml_node node = parent.append_child("o");
  node.append_attribute("Class") = shape.ClassName();
  shape.SaveToXML(node);
  shape.SaveBoundsToXML(node);
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return;
  pugi::xml_node children = node.append_child("os");
  for (const ShapePtr& item : dynamic_cast<const TZWDeContainer&>(shape).Items())
    Save(*item, children);
}

ShapePtr Load(pugi::xml_node node) {
  const TZWDeShapeClass* const shapeClass =
      TZWDeRegister::FindShape(node.attribute("Class").value());
  if (!shapeClass) return nullptr;
  ShapePtr shape = shapeClass->Create();
  shape->LoadFromXML(node, false);
  shape->LoadBoundsFromXML(node);
  TZWDeContainer* const container = AsContainer(*shape);
  if (!container) return shape;
  if (container->AsLayer()) container->AsLayer()->SkipDefaultProperty();
  for (const pugi::xml_node child : node.child("os").children("o")) container->Add(Load(child));
  return shape;
}

TEST_F(Painting, IsTheSameAfterSavingAndLoading) {
  StartDrawing();
  for (const TZWDeShapeClass& shapeClass : testing::kSampleClasses)
    TZWDeRegister::RegisterShape(shapeClass);
  constexpr TPointF kZigzag[] = {{20.3, 300}, {150, 250.7}, {180, 390.1}};
  auto& pack = Put<TZWDePackage>(Layer);
  pack.SetBrushRec({clSilver, TBrushStyle::bsDiagCross});
  GivePicture(pack, TZWDeShapePictureStyle::zwdspTiled, 33);
  Put<TSampleBox>(pack, TRectF(20.5, 20.5, 133.3, 90.1)).SetRotation(33);
  Put<TSampleEllipse>(pack, TRectF(150, 30, 233.3, 90.1)).SetPenRec({clBlue, {}, {}, 2.2f});
  auto& group = Put<TZWDeGroup>(Layer);
  Put<TSampleLine>(group, kZigzag).SetPenRec({clRed, TPenMode::pmCopy, TPenStyle::psDash, 1});
  Put<TSampleBox>(group, TRectF(200, 200, 300.5, 280.5)).SetBrushRec({clLime});
  group.SetRotation(10);
  auto& empty = Put<TZWDePackage>(Layer);
  empty.SetBounds(TRectF(320, 20.1, 380.7, 100));
  empty.SetBrushRec({clBlue});

  pugi::xml_document saved;
  Save(Layer, saved);
  const ShapePtr loaded = Load(saved.child("o"));
  ASSERT_TRUE(loaded);
  pugi::xml_document again;
  Save(*loaded, again);
  EXPECT_EQ(QString(xml::ToText(again)), QString(xml::ToText(saved)));
  for (const double zoom : {0.5, 1.0, 1.37}) {
    EXPECT_EQ(Painted(static_cast<TZWDeLayer&>(*loaded), zoom), Painted(Layer, zoom)) << zoom;
  }
  EXPECT_EQ(Painted().pixelColor(350, 50), QColor(Qt::blue));
  StopDrawing();
}

}  // namespace
}  // namespace orv
