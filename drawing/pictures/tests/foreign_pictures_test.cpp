// Tests pictures written by other programs, and pictures designed to fill the memory.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <QBuffer>
#include <QPainter>

#include "base/scope_guard.h"
#include "base/testing/shell.h"
#include "drawing/pictures/formats/img_codec.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/pictures/picture_storage.h"
#include "drawing/start.h"
#include "drawing/testing/sample_shapes.h"

namespace orv::testing {
namespace {

// Runs a command that writes the sample picture: white, with a black quarter at the top left and a
// red one at the bottom right.
QByteArray Written(const char* command) {
  QImage image(32, 32, QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter(&image).fillRect(0, 0, 16, 16, Qt::black);
  QPainter(&image).fillRect(16, 16, 16, 16, Qt::red);
  QBuffer ppm;
  image.save(&ppm, "ppm");
  return QByteArray::fromStdString(base::testing::RunShell(command, ppm.data().toStdString()));
}

TEST(ForeignPictures, EveryFormatOfPixelsIsRead) {
  const struct {
    const char* Extension;
    const char* Command;
    bool HasColor = true;
  } cases[] = {
      {"bmp", "ppmtobmp"},
      {"gif", "pamtogif"},
      {"ico", "ppmtowinicon"},
      {"img", "ppmtopgm | pgmtopbm -threshold | pbmtogem", false},
      {"jpg", "pnmtojpeg -quality=100"},
      {"jpeg", "pnmtojpeg -quality=100 -progressive"},
      {"pcx", "ppmtopcx"},
      {"pcx", "ppmtopcx -24bit"},
      {"png", "pnmtopng"},
      {"tif", "pnmtotiff"},
      {"tiff", "pnmtotiff -lzw -truecolor"},
      {"tga", "pamtotga -rgb"},
      {"tga", "pamtotga -rgb -norle"},
      {"tga", "pamtotga -cmap"},
      {"tga", "pamtotga -cmap16 -norle"},
      {"tga", "ppmtopgm | pamtotga -mono", false},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.Command);
    const auto graphic =
        TZWDeUtils::LoadFromStream(QStringLiteral("a.") + c.Extension, Written(c.Command));
    graphic->SetTransparent(false);
    ASSERT_EQ(graphic->Size(), QSize(32, 32));
    const QImage image = graphic->Render(graphic->Size());
    EXPECT_LT(qGray(image.pixel(6, 6)), 5);
    EXPECT_GT(qGray(image.pixel(24, 6)), 250);
    EXPECT_LT(qGreen(image.pixel(24, 24)), 100);
    EXPECT_EQ(qRed(image.pixel(24, 24)) > 250, c.HasColor);
  }
  for (const TPictureFormat& format : GetListOfRegisteredPictureFileFormats()) {
    if (!dynamic_cast<TRasterGraphic*>(format.Create().get())) continue;
    EXPECT_TRUE(std::ranges::any_of(cases, [&](auto& c) {
      return format.Extension == c.Extension;
    })) << format.Extension.toStdString();
  }
}

TEST(ForeignPictures, ASizeThatTheDataCannotFillIsRefusedAndTheDataKept) {
  const struct {
    const char* Name;
    const char* Command;
    std::vector<int> HighBytes;  // the high bytes of width and height
  } cases[] = {
      {"a.bmp", "ppmtobmp", {19, 23}},
      {"a.pcx", "ppmtopcx", {9, 11, 67}},
      {"a.tga", "pamtotga -rgb", {13, 15}},
      {"a.img", "ppmtopgm | pgmtopbm -threshold | pbmtogem", {12, 14}},
      {"a.jpg", "pnmtojpeg", {163, 165}},
  };
  for (const auto& c : cases) {
    QByteArray file = Written(c.Command);
    for (const int at : c.HighBytes) file[at] = QByteArrayView(c.Name).endsWith("img") ? 120 : 30;
    pugi::xml_document xml;
    xml.load_string((QByteArray("<Store>1</Store><Path>") + c.Name +
                     "</Path><Data File='1'><![CDATA[" + file.toBase64() + "]]></Data>")
                        .constData());
    TZWDePicture picture(nullptr);
    picture.LoadFromXML(xml);
    EXPECT_TRUE(picture.HasEmptyPicture()) << c.Name;
    pugi::xml_document saved;
    picture.SaveToXML(saved);
    EXPECT_EQ(QByteArray::fromBase64(saved.child_value("Data")), file) << c.Name;
  }
}

int64_t PeakMegabytes() {
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_maxrss / 1024;
}

// This file of 2 KB has 400 million pixels, which would take 1.6 GB at four bytes each.
TEST(ForeignPictures, AHugeOneIsPaintedWithTheDotsOfItsTarget) {
  QImage dots(20'000, 20'000, QImage::Format_Mono);
  dots.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  dots.fill(0);
  const auto box = MakeShape<TSampleBox>(TRectF(0, 0, 100, 100));
  box->Brush().SetStyle(TBrushStyle::bsClear);
  box->Picture().SetPicturePath(QStringLiteral("a.img"));
  box->Picture().LoadFromStream(EncodeImg(dots));
  const int64_t before = PeakMegabytes();
  using enum TZWDeShapePictureStyle;
  for (const auto style : {zwdspDefault, zwdspCenter, zwdspTiled, zwdspStretch}) {
    for (const bool noAntialiasing : {false, true}) {
      box->SetPictureStyle(style);
      box->NoAntialiasing = noAntialiasing;
      QImage page(100, 100, QImage::Format_RGB32);
      page.fill(Qt::white);
      QPainter canvas(&page);
      box->Paint(canvas, 0, 0, 1, 0, nullptr);
      EXPECT_EQ(page.pixelColor(50, 50), Qt::black);
    }
  }
  EXPECT_LT(PeakMegabytes() - before, 500);
}

TEST(ForeignPictures, PhotosAndScansOfA3LoadAndPrint) {
  StartDrawing();
  const base::ScopeGuard stop([] { StopDrawing(); });
  const auto box = MakeShape<TSampleBox>(TRectF(0, 0, 300, 200));
  box->Brush().SetStyle(TBrushStyle::bsClear);
  const std::pair<const char*, const char*> files[] = {
      {"photo.jpg", "ppmmake red 8660 5774 | pnmtojpeg"},
      {"scan.tif", "pbmmake -black 19843 14031 | pnmtotiff -g4"}};
  for (const auto& [name, command] : files) {
    box->Picture().SetPicturePath(name);
    box->Picture().LoadFromStream(QByteArray::fromStdString(base::testing::RunShell(command)));
    QImage page(1800, 1200, QImage::Format_RGB32);
    page.fill(Qt::white);
    QPainter canvas(&page);
    const TzelDeviceCapsInfo printer{.Technology = TzelDeviceCapsInfo::kRasterPrinter};
    box->Paint(canvas, 0, 0, 6, 0, &printer);
    EXPECT_LT(page.pixelColor(900, 600).green(), 5) << name;
  }
}

}  // namespace
}  // namespace orv::testing
