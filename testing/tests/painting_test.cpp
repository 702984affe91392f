// Tests that QPainter's drawing reaches the printer through the driver, the spooler and the
// monitors.
#include <gmock/gmock.h>

#include <QBitmap>
#include <QPainterPath>
#include <QRandomGenerator>

#include "barcode/testing/databar_call.h"
#include "barcode/testing/symbol_reader.h"
#include "testing/tests/printing_fixture.h"

namespace orv::testing {
namespace {

using ::testing::IsEmpty;
using ::testing::SizeIs;

QPen MiterPen(double width, QColor color = Qt::black) {
  return {color, width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin};
}

// Returns a pattern of black and white squares that looks different in each rotation and mirrored.
QImage Tiles(QImage::Format format) {
  QImage image(9, 7, QImage::Format_RGB32);
  QRandomGenerator random(5);
  for (int y = 0; y < image.height(); ++y)
    for (int x = 0; x < image.width(); ++x)
      image.setPixel(x, y, random.bounded(2) ? ~0u : 0xFF000000);
  return image.convertToFormat(format);
}

void DrawText(QPainter& painter, QPointF origin, const QString& text, QColor color) {
  QPainterPath outlines;
  outlines.addText(origin, FontOf("Liberation Sans", 90), text);
  painter.fillPath(outlines, color);
}

// Paints in units of a thousandth of the page's shorter side.
void PaintSampleLabel(QPainter& painter, QColor accent) {
  const QSizeF page(painter.device()->width(), painter.device()->height());
  const double unit = std::min(page.width(), page.height()) / 1000;
  painter.scale(unit, unit);
  painter.setPen(MiterPen(8));
  painter.drawRect(QRectF(QPointF(20, 20), page / unit - QSizeF(40, 40)));
  painter.fillRect(QRectF(50, 50, 600, 130), Qt::black);
  DrawText(painter, {70, 150}, "Negative", Qt::white);
  DrawText(painter, {50, 290}, "Ägypten 12,5 g", accent);
  painter.drawLine(QPointF(50, 330), QPointF(900, 330));
  painter.fillRect(QRectF(700, 50, 12, 130), accent);
  painter.setPen(MiterPen(20));
  painter.drawPolyline(QPolygonF({{760, 60}, {900, 60}, {900, 200}, {830, 200}}));
  painter.setPen(QPen(Qt::black, 10, Qt::DashLine));
  painter.drawLine(QPointF(50, 370), QPointF(900, 440));
  painter.setPen(QPen(accent, 14));
  painter.drawEllipse(QRectF(60, 470, 300, 200));
  QPainterPath frame;
  frame.addRect(420, 480, 200, 180);
  frame.addRect(470, 520, 100, 100);
  painter.fillPath(frame, Qt::black);
  painter.drawImage(QRectF(660, 480, 270, 210), Tiles(QImage::Format_Mono));
  painter.setPen(MiterPen(12));
  painter.setBrush(Qt::white);
  painter.drawRect(QRectF(80, 740, 300, 150));
  painter.drawRect(QRectF(260, 800, 300, 140));
  painter.setPen(QPen(Qt::black, 0));
  painter.drawLine(QPointF(620, 740), QPointF(620, 940));
  painter.drawLine(QPointF(660, 740), QPointF(930, 940));
}

struct Road {
  const char* Model;
  bool Substitutes;
  QColor Accent = Qt::black;
};

class EveryRoad : public Printing, public ::testing::WithParamInterface<Road> {};

TEST_P(EveryRoad, PrintsWhatWasPaintedInEachRotation) {
  const Road road = GetParam();
  Install(road.Model, road.Substitutes ? "" : "[ConstParams]\nSubstLines=0\n");
  const Painting paint = [&](QPainter& painter) { PaintSampleLabel(painter, road.Accent); };
  for (int turns = 0; turns < 4; ++turns) {
    SCOPED_TRACE(turns);
    const PrintedLabel label = Print(paint, {{"Orientation"_param, turns}});
    EXPECT_TRUE(AgreeWithinADot(label.Dots,
                                PaintImage(paint).transformed(QTransform().rotate(-90 * turns))));
    EXPECT_EQ(label.CommandsThatBeginWith('G').size() > 5,
              road.Substitutes && road.Accent == Qt::black);
  }
}

INSTANTIATE_TEST_SUITE_P(
    , EveryRoad,
    ::testing::Values(Road{"ORVT104203", true}, Road{"ORVT104300", false}, Road{"ORVT104600", true},
                      Road{"ORVT104600", false}, Road{"ORVK104300", true}, Road{"ORVK80203", false},
                      Road{"ORVH80203", true}, Road{"ORVH56203", false},
                      Road{"ORVX104203", true, Qt::red}, Road{"ORVX104300", false, Qt::red}),
    [](const auto& road) {
      return road.param.Model + std::string(road.param.Substitutes ? "" : "Band");
    });

TEST_F(Printing, LinesAndBoxesAloneNeedNoPictureAndLieExactlyInPlace) {
  Install("ORVT104600");
  const Painting paint = [](QPainter& painter) {
    painter.fillRect(31, 17, 201, 1, Qt::black);
    painter.fillRect(QRectF(300.4, 20.6, 3, 90), Qt::black);
    painter.setPen(MiterPen(5));
    painter.drawRect(50, 150, 333, 77);
    painter.rotate(90);
    painter.drawLine(400, -100, 500, -100);
  };
  const PrintedLabel label = Print(paint);
  EXPECT_THAT(label.CommandsThatBeginWith('G'), SizeIs(4));
  EXPECT_THAT(label.CommandsThatBeginWith('d'), IsEmpty());
  EXPECT_TRUE(label.Dots == PaintImage(paint));
}

// The engine splits such a long page into several tiles.
TEST_F(Printing, TheLongestLabelIsPrintedToItsEnd) {
  Install("ORVT104203");
  const Painting paint = [](QPainter& painter) {
    const int length = painter.device()->height();
    painter.setPen(MiterPen(5));
    painter.drawLine(5, 0, 70, length);
    painter.setBrush(Qt::black);
    for (int y = length - 200; y > 0; y -= 1000) painter.drawEllipse(10, y, 50, 190);
  };
  const QImage dots = Print(paint, {{"PageWidth"_param, 100}, {"PageHeight"_param, 40000}}).Dots;
  EXPECT_EQ(dots.height(), 31969);
  EXPECT_TRUE(AgreeWithinADot(dots, PaintImage(paint)));
}

TEST_F(Printing, AllSixteenPenModesMixAsOnTheScreen) {
  Install();
  EXPECT_TRUE(PrintsAsPainted([](QPainter& painter) {
    std::vector modes{QPainter::CompositionMode_SourceOver, QPainter::CompositionMode_Destination};
    for (int mode = QPainter::RasterOp_SourceOrDestination;
         mode <= QPainter::RasterOp_NotDestination; ++mode)
      modes.push_back(QPainter::CompositionMode(mode));
    for (const QPainter::CompositionMode mode : modes) {
      painter.translate(0, 27);
      painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
      for (const int x : {20, 120, 220}) painter.fillRect(x, 0, 30, 24, Qt::black);
      painter.setCompositionMode(mode);
      painter.fillRect(30, 4, 50, 16, Qt::black);
      painter.fillRect(130, 4, 50, 16, Qt::white);
      painter.drawImage(QRect(230, 5, 54, 14), Tiles(QImage::Format_RGB32));
    }
  }));
}

TEST_F(Printing, ClipsCombineAndAreRestored) {
  Install();
  EXPECT_TRUE(PrintsAsPainted([](QPainter& painter) {
    painter.setClipRect(40, 40, 400, 300);
    painter.save();
    painter.translate(250, 200);
    painter.rotate(30);
    QPainterPath ring;
    ring.addEllipse(QPointF(), 260, 120);
    ring.addEllipse(QPointF(), 100, 50);
    painter.setClipPath(ring, Qt::IntersectClip);
    painter.resetTransform();
    painter.fillRect(0, 0, 600, 500, Qt::black);
    painter.restore();
    painter.setPen(MiterPen(9));
    painter.drawRect(38, 320, 500, 100);
    painter.setClipping(false);
    painter.drawRect(0, 380, 700, 60);
  }));
}

TEST_F(Printing, PicturesTurnMirrorAndLeaveTransparentDotsAlone) {
  Install();
  EXPECT_TRUE(PrintsAsPainted([](QPainter& painter) {
    QImage stencil = Tiles(QImage::Format_ARGB32);
    for (int x = 0; x < stencil.width(); ++x) stencil.setPixel(x, 3, 0x00FFFFFF);
    painter.fillRect(0, 50, 590, 50, Qt::black);
    const QTransform turns[] = {{1, 0, 0, 1, 0, 0}, {0, 1, -1, 0, 0, 0}, {0, -1, 1, 0, 0, 0},
                                {0, 1, 1, 0, 0, 0}, {-1, 0, 0, 1, 0, 0}, QTransform().rotate(25)};
    for (int i = 0; i < 6; ++i) {
      painter.setTransform(turns[i] * QTransform::fromTranslate(50 + 95 * i, 80));
      painter.drawImage(QRect(-36, -28, 72, 56), stencil);
    }
    painter.resetTransform();
    painter.drawImage(QRect(20, 200, 100, 80), stencil, QRect(2, 1, 5, 4));
    painter.drawPixmap(QRect(150, 200, 90, 70), QBitmap::fromImage(Tiles(QImage::Format_Mono)));
    painter.fillRect(QRect(270, 200, 150, 100), QBrush(Tiles(QImage::Format_RGB32).scaled(36, 28)));
    painter.fillRect(QRect(450, 200, 100, 100), QBrush(Qt::black, Qt::CrossPattern));
  }));
}

TEST_F(Printing, TextOfOtherFontsAndPensOfAnyShapeAreOutlines) {
  Install();
  EXPECT_TRUE(PrintsAsPainted([](QPainter& painter) {
    painter.setFont(FontOf("Liberation Serif", 120));
    painter.drawText(20, 130, "Größe 42");
    painter.scale(1, 3);
    painter.setPen(QPen(Qt::black, 8, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.drawRect(30, 70, 200, 60);
    painter.drawPolyline(QPolygonF({{300, 130}, {400, 70}, {500, 130}}));
  }));
}

TEST_F(Printing, GraysKeepTheirToneOnEachScreen) {
  Install();
  QImage gray(4, 4, QImage::Format_Grayscale8);
  gray.fill(191);
  QLinearGradient fade(0, 0, 480, 0);
  fade.setStops({{0, Qt::black}, {1, Qt::white}});
  const QRect brush(0, 0, 96, 96), picture(96, 0, 96, 96), translucent(192, 0, 96, 96);
  std::vector<QImage> screens;
  for (int dither = 0; dither < 4; ++dither) {
    SCOPED_TRACE(dither);
    const QImage dots = Print(
                            [&](QPainter& painter) {
                              painter.fillRect(brush, QColor(191, 191, 191));
                              painter.drawImage(picture, gray);
                              painter.fillRect(translucent, QColor(0, 0, 0, 64));
                              painter.fillRect(0, 200, 480, 96, fade);
                            },
                            {{"DitherType"_param, dither}})
                            .Dots;
    EXPECT_NEAR(ShareOf(Qt::black, dots, brush), 0.25, 0.02);
    EXPECT_NEAR(ShareOf(Qt::black, dots, translucent), 0.25, 0.02);
    EXPECT_NEAR(ShareOf(Qt::black, dots, picture), dither == 3 ? 0 : 0.25, 0.02);
    EXPECT_NEAR(ShareOf(Qt::black, dots, {0, 200, 240, 96}), dither == 3 ? 1 : 0.75, 0.03);
    EXPECT_EQ(std::ranges::count(screens, dots), 0);
    screens.push_back(dots);
  }
}

TEST_F(Printing, TwoInksMixAndWhiteStaysWhite) {
  Install("ORVX104203");
  const QRect pink(0, 0, 96, 96), maroon(96, 0, 96, 96), white(192, 0, 96, 96);
  const QImage dots = Print([&](QPainter& painter) {
                        painter.fillRect(pink, QColor(255, 128, 128));
                        painter.fillRect(maroon, QColor(128, 0, 0));
                        painter.fillRect(white, Qt::white);
                      }).Dots;
  EXPECT_NEAR(ShareOf(Qt::red, dots, pink), 0.5, 0.03);
  EXPECT_EQ(ShareOf(Qt::black, dots, pink), 0);
  EXPECT_NEAR(ShareOf(Qt::red, dots, maroon), 0.5, 0.03);
  EXPECT_EQ(ShareOf(Qt::white, dots, maroon), 0);
  EXPECT_EQ(ShareOf(Qt::white, dots, white), 1);
}

TEST_F(Printing, ABarcodeBitmapIsReadBack) {
  using namespace barq::testing;
  Install();
  const SymbolImage bars = CallDataBar(u"0401234567890", {.Symbology = 29}).Image(1);
  const QImage bitmap(bars.Pixels(), bars.Width(), bars.Height(), bars.Width(),
                      QImage::Format_Grayscale8);
  const QImage dots = Print(
                          [&](QPainter& painter) {
                            painter.drawImage(QRectF(QPointF(3.3, 7.6), bitmap.size() * 3), bitmap);
                          },
                          {{"Orientation"_param, 2}})
                          .Dots;

  SymbolImage scan(dots.width(), dots.height());
  for (int y = 0; y < dots.height(); ++y)
    for (int x = 0; x < dots.width(); ++x) scan.Fill(x, y, 1, 1, uint8_t(qGray(dots.pixel(x, y))));
  const std::optional<ReadSymbol> read = ReadWithZXing(scan, "DataBar");
  ASSERT_TRUE(read);
  EXPECT_THAT(read->Text, ::testing::HasSubstr("0401234567890"));
}

// The rows contain the sequence that ends a download: the even rows in PCX, the odd ones in IMG.
TEST_F(Printing, NoPictureBreaksOutOfItsDownload) {
  Install();
  QImage trap(8 * 27, 6, QImage::Format_Mono);
  trap.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  const std::string_view spelt =
      "\x1B"
      "end-of-data\r\n";
  for (int y = 0; y < trap.height(); ++y) {
    for (int x = 0; x < trap.width() / 8; ++x)
      trap.scanLine(y)[x] =
          uchar((size_t(x) < spelt.size() ? spelt[x] : x + y) ^ (y % 2 ? 0xFF : 0));
  }
  for (const int nativeFormat : {0, 1}) {
    const Painting paint = [&](QPainter& painter) { painter.drawImage(0, 8, trap); };
    const QImage printed = Print(paint, {{"NativeGr"_param, nativeFormat}}).Dots;
    EXPECT_TRUE(printed == PaintImage(paint)) << nativeFormat;
  }
}

}  // namespace
}  // namespace orv::testing
