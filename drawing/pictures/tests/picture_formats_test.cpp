#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/formats/kept_graphic.h"

#include <gtest/gtest.h>

#include <QBuffer>
#include <QPainter>
#include <future>
#include <thread>

#include "base/safe_file.h"
#include "base/testing/shell.h"
#include "base/testing/temporary_root.h"
#include "drawing/pictures/formats/img_codec.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/pictures/picture_storage.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

// The sample picture: its left half is red, the right half is transparent if the format supports
// that.
QImage Sample(QImage::Format format = QImage::Format_ARGB32) {
  QImage image(20, 10, QImage::Format_ARGB32);
  image.fill(Qt::transparent);
  QPainter(&image).fillRect(0, 0, 10, 10, Qt::red);
  return image.convertToFormat(format);
}

QByteArray Encoded(const QImage& image, const char* format) {
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  EXPECT_TRUE(image.save(&buffer, format)) << format;
  return bytes;
}

// Paints the graphic on a blue background of the sample's size.
QImage Painted(const TGraphic& graphic) {
  QImage image(20, 10, QImage::Format_RGB32);
  image.fill(Qt::blue);
  QPainter painter(&image);
  graphic.Draw(painter, QRectF(0, 0, 20, 10));
  return image;
}

const QByteArray kSvg =
    "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='10'>"
    "<rect width='10' height='10' fill='#f00'/></svg>";

TEST(PictureFormats, AreFoundByExtension) {
  EXPECT_EQ(GraphicClassForExtension(".PNG"), GraphicClassForExtension("png"));
  EXPECT_EQ(GraphicClassForExtension("png")->ClassName, "TPngImage");
  EXPECT_EQ(GraphicClassForExtension(""), nullptr);
  EXPECT_EQ(GraphicClassForExtension("doc"), nullptr);
  EXPECT_THROW(TZWDeUtils::LoadFromStream("C:\\a.b\\picture", kSvg), EInvalidGraphic);
}

TEST(PictureFormats, ReadWhatTheyName) {
  struct {
    const char* Name;
    QByteArray File;
    bool Transparent;
  } const cases[] = {
      {"a.png", Encoded(Sample(), "png"), true},
      {"a.JPG", Encoded(Sample(QImage::Format_RGB32), "jpg"), false},
      {"a.tif", Encoded(Sample(), "tiff"), true},
      {"a.ico", Encoded(Sample(), "ico"), true},
      {"a.svg", kSvg, true},
      // Files whose extension does not match their content.
      {"a.png", Encoded(Sample(QImage::Format_RGB32), "jpg"), false},
      {"a.img", Encoded(Sample(), "png"), true},
  };
  for (const auto& c : cases) {
    const auto graphic = TZWDeUtils::LoadFromStream(c.Name, c.File);
    const QImage image = Painted(*graphic);
    EXPECT_GT(image.pixelColor(4, 5).red(), 240) << c.Name;
    EXPECT_EQ(image.pixelColor(16, 5) == QColor(Qt::blue), c.Transparent) << c.Name;
  }
  EXPECT_THROW(TZWDeUtils::LoadFromStream("a.png", "nothing"), EInvalidGraphic);
  EXPECT_THROW(TZWDeUtils::LoadFromStream("a.svg", "<svg"), EInvalidGraphic);
}

TEST(PictureFormats, ShareThePixelsOfEqualFiles) {
  const QByteArray file = Encoded(Sample(), "png");
  const auto keyOf = [](const TGraphic& graphic) {
    return static_cast<const TRasterGraphic&>(graphic).Image().cacheKey();
  };
  const auto first = TZWDeUtils::LoadFromStream("a.png", file);
  const auto second = TZWDeUtils::LoadFromStream("b.png", file);
  EXPECT_EQ(keyOf(*first), keyOf(*second));
  EXPECT_NE(keyOf(*first), keyOf(*TZWDeUtils::LoadFromStream("a.png", Encoded(Sample(), "tiff"))));
  second->SetTransparent(false);
  EXPECT_EQ(Painted(*first).pixelColor(16, 5), QColor(Qt::blue));
  EXPECT_EQ(Painted(*second).pixelColor(16, 5), QColor(Qt::white));
}

TEST(PictureFormats, OpenPhotographsThatContainOthers) {
  const QByteArray scans = QByteArray("\xFF\xDA\x00\x02", 4).repeated(10'000);
  const QByteArray preview = QByteArray("\xFF\xE1\x9C\x42", 4) + scans;
  QByteArray file = QByteArray::fromStdString(
      base::testing::RunShell("ppmmake red 1000 1000 | pnmtojpeg -progressive"));
  file.insert(2, preview);
  EXPECT_EQ(TZWDeUtils::LoadFromStream("a.jpg", file + scans)->Size(), QSize(1000, 1000));
}

TEST(PictureFormats, ShowThroughABitmapsWhite) {
  QImage white(20, 10, QImage::Format_RGB32);
  white.fill(Qt::white);
  QPainter(&white).fillRect(0, 0, 10, 10, Qt::red);
  const auto deep = TZWDeUtils::LoadFromStream("a.bmp", Encoded(white, "bmp"));
  EXPECT_EQ(Painted(*deep).pixelColor(16, 5), QColor(Qt::blue));
  EXPECT_EQ(Painted(*deep).pixelColor(4, 5), QColor(Qt::red));
  // A bitmap with few colours is opaque.
  const auto mono = TZWDeUtils::LoadFromStream(
      "a.bmp", Encoded(white.convertToFormat(QImage::Format_Mono), "bmp"));
  EXPECT_EQ(Painted(*mono).pixelColor(16, 5), QColor(Qt::white));
}

TEST(PictureFormats, ReadPcx) {
  // A file of 10 x 2 pixels with one bit each. The first line has a literal byte and a run, the
  // second is missing.
  QByteArray file(128, '\0');
  file.replace(0, 4, QByteArray::fromHex("0a050101"));
  file[8] = 9;
  file[10] = 1;
  file[65] = 1;
  file[66] = 2;
  const QByteArray mono = file + QByteArray::fromHex("aac1c0");
  const auto graphic = TZWDeUtils::LoadFromStream("a.pcx", mono);
  ASSERT_EQ(graphic->Size(), QSize(10, 2));
  const QImage image = static_cast<const TRasterGraphic&>(*graphic).Image();
  for (int x = 0; x < 10; ++x)
    EXPECT_EQ(qGray(image.pixel(x, 0)), x % 2 == 0 || x == 9 ? 255 : 0) << x;
  EXPECT_EQ(qGray(image.pixel(0, 1)), 0);

  // A file with three planes of eight bits that states a size much larger than its data.
  file[3] = 8;
  file[65] = 3;
  file[66] = 10;
  const auto color =
      TZWDeUtils::LoadFromStream("a.pcx", file + QByteArray::fromHex("caffca00ca00"));
  EXPECT_EQ(Painted(*color).pixelColor(5, 1), QColor(Qt::red));
  file.replace(8, 4, "\xFF\xFF\xFF\xFF");
  file.replace(66, 2, "\xFF\xFF");
  EXPECT_THROW(TZWDeUtils::LoadFromStream("a.pcx", file + "x"), EInvalidGraphic);
}

TEST(SvgDrawings, TurnAsAWhole) {
  const auto graphic = TZWDeUtils::LoadFromStream("a.svg", kSvg);
  EXPECT_EQ(graphic->Size(), QSize(20, 10));
  graphic->Rotate(90);
  EXPECT_EQ(graphic->Size(), QSize(10, 20));
  // Turned counterclockwise, the left half becomes the lower one.
  const QImage image = graphic->Render({10, 20});
  EXPECT_EQ(image.pixelColor(5, 15), QColor(Qt::red));
  EXPECT_EQ(image.pixelColor(5, 5).alpha(), 0);

  const auto huge = TZWDeUtils::LoadFromStream(
      "a.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='2000000000' height='1000000000'/>");
  EXPECT_EQ(huge->Size(), QSize(8192, 4096));
}

TEST(SvgDrawings, KeepTheirShapeInASizeOfAnotherRatio) {
  for (const bool fills : {false, true}) {
    const QByteArray svg =
        QByteArray(
            "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='10' viewBox='0 0 10 10'") +
        (fills ? " preserveAspectRatio='none'" : "") + "><rect width='10' height='10'/></svg>";
    const QImage image = TZWDeUtils::LoadFromStream("a.svg", svg)->Render({20, 10});
    EXPECT_EQ(image.pixelColor(10, 5).alpha(), 255);
    EXPECT_EQ(image.pixelColor(2, 5).alpha(), fills ? 255 : 0);
  }
}

TEST(SvgDrawings, KeepToTheirClipPaths) {
  const QByteArray svg =
      "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='10'>"
      "<clipPath id='c'><rect width='10' height='10'/></clipPath>"
      "<rect width='20' height='10' fill='#f00' clip-path='url(#c)'/></svg>";
  const auto graphic = TZWDeUtils::LoadFromStream("a.svg", svg);
  graphic->Rotate(90);
  const QImage image = graphic->Render({20, 40});
  EXPECT_EQ(image.pixelColor(10, 30), QColor(Qt::red));
  EXPECT_EQ(image.pixelColor(10, 10).alpha(), 0);
}

TEST(SvgDrawings, WithEffectsKeepTheirPlaceOnAFineScreen) {
  const auto graphic =
      TZWDeUtils::LoadFromStream("a.svg",
                                 "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='20'>"
                                 "<mask id='m'/><rect width='20' height='20' fill='#f00'/></svg>");
  QImage image(40, 40, QImage::Format_RGB32);
  image.fill(Qt::white);
  image.setDevicePixelRatio(2);
  QPainter canvas(&image);
  graphic->Draw(canvas, QRectF(5, 5, 10, 10));
  canvas.end();
  for (const auto& [at, isRed] : {std::pair{9, false}, {11, true}, {29, true}, {31, false}})
    EXPECT_EQ(image.pixelColor(at, at) == QColor(Qt::red), isRed) << at;
}

TEST(SvgDrawings, WithEffectsAreSmoothOnTheScreenAlsoAfterAPrint) {
  const auto graphic =
      TZWDeUtils::LoadFromStream("a.svg",
                                 "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='20'>"
                                 "<mask id='m'/><circle cx='10' cy='10' r='8'/></svg>");
  for (const bool isScreen : {true, false, true}) {
    QImage image(graphic->Size(), QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter canvas(&image);
    canvas.setRenderHint(QPainter::Antialiasing, isScreen);
    graphic->Draw(canvas, image.rect());
    canvas.end();
    const auto isGrey = [](QRgb pixel) { return qGray(pixel) != 0 && qGray(pixel) != 255; };
    const auto* const pixels = reinterpret_cast<const QRgb*>(image.constBits());
    EXPECT_EQ(std::any_of(pixels, pixels + image.width() * image.height(), isGrey), isScreen);
  }
}

QByteArray Svg(const QByteArray& content) {
  return "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' "
         "width='20' height='10'>" +
         content + "</svg>";
}

QByteArray SvgWithImage(const QByteArray& address) {
  return Svg("<image width='20' height='10' xlink:href='" + address + "'/>");
}

TEST(SvgDrawings, ShowTheirImagesAndMayBeCompressed) {
  const QByteArray png = Encoded(Sample(), "png");
  const base::testing::TemporaryFolder folder;
  const std::string path = folder / "a.png";
  base::WriteFileSafely(path, png.toStdString());
  const QByteArray packed =
      QByteArray::fromStdString(base::testing::RunShell("gzip", kSvg.toStdString()));
  for (const QByteArray& svg :
       {packed, SvgWithImage(path.c_str()), SvgWithImage("data:image/png;base64," + png.toBase64()),
        SvgWithImage("data:image/svg+xml;base64," + kSvg.toBase64())}) {
    const QImage image = Painted(*TZWDeUtils::LoadFromStream("a.svg", svg));
    EXPECT_EQ(image.pixelColor(4, 5), QColor(Qt::red)) << svg.toStdString();
    EXPECT_EQ(image.pixelColor(16, 5), QColor(Qt::blue)) << svg.toStdString();
  }
}

TEST(SvgDrawings, MayUsePrefixesThatAreNotDeclared) {
  const QByteArray box = "<rect id='r' width='20' height='10' fill='#f00' inkscape:label='Box'/>";
  const QByteArray effect =
      "<svg:clipPath xmlns:svg='http://www.w3.org/2000/svg' id='c'>"
      "<rect width='10' height='10'/></svg:clipPath>";
  for (const bool isClipped : {false, true}) {
    const QByteArray svg = "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='10'><defs>" +
                           box + (isClipped ? effect : "") +
                           "</defs><use xlink:href='#r' clip-path='url(#c)'/></svg>";
    const QImage image = Painted(*TZWDeUtils::LoadFromStream("a.svg", svg));
    EXPECT_EQ(image.pixelColor(4, 5), Qt::red);
    EXPECT_EQ(image.pixelColor(16, 5), isClipped ? Qt::blue : Qt::red);
  }
}

TEST(SvgDrawings, ShowPathsOfManyPointsToTheirEnd) {
  const QByteArray line = "l0 .1 0-.1 ";
  const QByteArray svg = Svg("<path d='M0 0 " + line.repeated(20'000) + "V10 H10 V0'/>");
  EXPECT_EQ(Painted(*TZWDeUtils::LoadFromStream("a.svg", svg)).pixelColor(4, 5), Qt::black);
}

TEST(SvgDrawings, WithEffectsArePaintedWhileAnotherIsStillBeingRead) {
  const auto known = TZWDeUtils::LoadFromStream("a.svg", Svg("<mask id='m'/>"));
  Painted(*known);
  const auto slow = std::async(std::launch::async, [] {
    return TZWDeUtils::LoadFromStream(
        "a.svg", Svg("<filter id='f'><feTurbulence numOctaves='20' baseFrequency='0.05'/></filter>"
                     "<rect width='20' height='10' filter='url(#f)'/>"));
  });
  constexpr std::chrono::milliseconds kMoment(100);
  std::this_thread::sleep_for(kMoment);
  Painted(*known);
  EXPECT_EQ(slow.wait_for(kMoment), std::future_status::timeout);
}

// Crossing lines, which take Qt 20 seconds when they are one path.
QByteArray CrossingPath() {
  QByteArray path = "<path d='M0 0";
  for (int i = 0; i < 10'000; ++i)
    path += QByteArray(" L") + QByteArray::number(i * 7 % 20) + (i % 2 == 0 ? " 10" : " 0");
  return path + "'/>";
}

// Bars as in an engraving, all in one path.
QByteArray UprightBars() {
  constexpr int kCount = 4000;
  QByteArray path = "<path d='";
  for (int i = 0; i < kCount; ++i)
    path += 'M' + QByteArray::number(20.0 * i / kCount) + " 0v10h.005v-10z";
  return path + "'/>";
}

TEST(SvgDrawings, OfDenseButQuickLinesAreNotTooComplex) {
  const auto lines = [](QByteArray line, int count) {
    return "<path fill='none' stroke='#f00' d='" + line.repeated(count) + "' ";
  };
  for (const QByteArray& content :
       {UprightBars(), lines("M0 0 L20 10 ", 5000) + "stroke-width='1'/>",
        lines("M0 0 L10 5 L20 10 ", 2000) + "stroke-width='.01' stroke-linecap='round'/>",
        lines("M0 0 L20 10", 1) + "stroke-dasharray='0,0'/>"})
    EXPECT_NO_THROW(TZWDeUtils::LoadFromStream("a.svg", Svg(content)))
        << content.right(50).toStdString();
}

// At its own size, this drawing would take two minutes.
TEST(SvgDrawings, OfManyLinesAreRenderedSmallerForWork) {
  const QByteArray svg =
      "<svg xmlns='http://www.w3.org/2000/svg' width='5000' height='2500' viewBox='0 0 20 10'>" +
      UprightBars() + "</svg>";
  const QImage image = TZWDeUtils::LoadFromStream("a.svg", svg)->RenderForWork();
  EXPECT_LT(image.width(), 1500);
  EXPECT_GT(image.pixelColor(image.rect().center()).alpha(), 0);
}

// Elements that each repeat the one before ten times.
QByteArray Repeated(QByteArray content, int levels, bool isReversed) {
  QByteArray all;
  for (int i = 0; i < levels; ++i) {
    const QByteArray group = "<g id='g" + QByteArray::number(i) + "'>" + content + "</g>";
    all = isReversed ? group + all : all + group;
    content = ("<use xlink:href='#g" + QByteArray::number(i) + "'/>").repeated(10);
  }
  return all;
}

// Gradients that each take their colours from the next one.
QByteArray LinkedGradients(int count) {
  QByteArray all;
  for (int i = 0; i < count; ++i) {
    all += "<linearGradient id='g" + QByteArray::number(i) + "' xlink:href='#g" +
           QByteArray::number(i + 1) + "'/>";
  }
  return all;
}

// Corners so close together that a thick line consists of spikes.
QByteArray Spikes() {
  QByteArray path = "<path stroke='#000' stroke-width='10' fill='none' d='M0 5";
  for (int i = 0; i < 5000; ++i)
    path += " L" + QByteArray::number(i % 1000 * 0.02) + (i % 2 == 0 ? " 5" : " 5.06");
  return path + "'/>";
}

// A PNG picture whose texts fill 800 MB.
QByteArray PngOfManyTexts() {
  QImage image = Sample();
  image.setText("a", QString(8'000'000, u'a'));
  QByteArray file = Encoded(image, "png");
  const qsizetype text = file.indexOf("zTXt"), next = file.indexOf("IDAT");
  return file.insert(next - 4, file.sliced(text - 4, next - text).repeated(99));
}

// An animation with a loop that never ends.
QByteArray EndlessMng() {
  return QByteArray::fromHex(
      "8a4d4e470d0a1a0a0000001c4d4844520000000a0000000a0000000000000000000000000000000000000000"
      "d5637d85000000054c4f4f50017fffffff9e5d86f300000001454e444c0171a21aa9");
}

QByteArray JpegOfManyTexts() {
  return Encoded(Sample(), "jpeg").insert(2, QByteArray("\xFF\xFE\0\2", 4).repeated(300'000));
}

// A progressive JPEG that goes over its picture a thousand times.
QByteArray JpegOfManyScans() {
  const QByteArray file = QByteArray::fromStdString(
      base::testing::RunShell("ppmmake white 3000 3000 | pnmtojpeg -progressive"));
  const qsizetype lastScan = file.lastIndexOf("\xFF\xDA"), end = file.size() - 2;
  return file.first(end) + file.sliced(lastScan, end - lastScan).repeated(1000) + file.sliced(end);
}

TEST(SvgDrawings, ThatWouldHangOrFillTheMemoryOrEndTheProgramAreRefused) {
  const base::testing::TemporaryFolder folder;
  const std::string itself = folder / "a.svg";
  const QByteArray device = SvgWithImage("/dev/ptmx");
  // Unpacks to 40 MB.
  const QByteArray packed = QByteArray::fromStdString(base::testing::RunShell(
      R"((cat; head -c 40M /dev/zero | tr '\0' ' ') | gzip)", kSvg.toStdString()));
  const std::string large = folder / "large";
  base::WriteFileSafely(large, std::string(10'000'000, ' '));
  const auto withImages = [](int count, const QByteArray& address) {
    return Svg(("<image width='2' height='1' xlink:href='" + address + "'/>").repeated(count));
  };
  const QByteArray cases[] = {
      device,
      SvgWithImage("data:image/svg+xml;base64," + device.toBase64()),
      SvgWithImage("/proc/self/pagemap"),
      SvgWithImage(itself.c_str()),
      "<?xml-stylesheet type=\"text/css\" href=\"/dev/zero\"?>" + Svg(""),
      QByteArray::fromStdString(base::testing::RunShell("head -c 70M /dev/zero | gzip")),
      Svg(QByteArray("<g/>").repeated(1'000'001)),
      withImages(2, "data:image/svg+xml;base64," + packed.toBase64()),
      withImages(30, large.c_str()),
      Svg(CrossingPath()),
      Svg("<path d='M0 0h5' transform='scale(0)' stroke='#000' stroke-dasharray='5'/>" +
          CrossingPath()),
      SvgWithImage("data:image/svg+xml;base64," + Svg(CrossingPath()).toBase64()),
      SvgWithImage("data:image/png;base64," + PngOfManyTexts().toBase64()),
      Svg(Spikes()),
      Svg("<path fill='none' stroke='#000' stroke-width='9' stroke-dasharray='.01' d='" +
          QByteArray("M0 0 L20 10 L0 9").repeated(20) + "'/>"),
      Svg("<style>" + QByteArray(".a{}").repeated(20'000) + "</style>" +
          QByteArray("<g/>").repeated(60'000)),
      "<!DOCTYPE svg [<!ENTITY a '" + QByteArray(4000, '1') + "'>]>" +
          Svg("<g x='" + QByteArray("&a;").repeated(20'000) + "'/>"),
      Svg(LinkedGradients(20'000)),
      Svg(QByteArray("<g id='a'><use xlink:href='#a'/></g>").repeated(50'000)),
      Svg(Repeated("<g/>", 7, false)),
      Svg(Repeated("<text>abcdef</text>", 6, true)),
      SvgWithImage("data:image/jpeg;base64," + JpegOfManyScans().toBase64()),
      // This filter makes librsvg abort its process.
      Svg("<filter id='f'><feConvolveMatrix order='40' kernelMatrix='" +
          QByteArray("1 ").repeated(1600) +
          "'/></filter><rect width='20' height='10' filter='url(#f)'/>"),
  };
  for (const QByteArray& svg : cases) {
    base::WriteFileSafely(itself, svg.toStdString());
    EXPECT_THROW(TZWDeUtils::LoadFromStream("a.svg", svg), EInvalidGraphic)
        << svg.left(300).toStdString();
  }
  // LoadFromStream must not leave SVG data to Qt's image readers, which know the format too.
  for (const QByteArray& file : {device, Svg(CrossingPath()), JpegOfManyScans(), JpegOfManyTexts(),
                                 PngOfManyTexts(), EndlessMng()})
    EXPECT_THROW(TZWDeUtils::LoadFromStream("a.png", file), EInvalidGraphic);
}

// Stores the picture as documents do, and reads it again.
std::unique_ptr<TGraphic> StoredAndRead(const TPicture& picture, const char* className) {
  pugi::xml_document document;
  TZWDeUtils::SavePictureToXML(document, picture, {});
  EXPECT_STREQ(document.child("Data").attribute("Class").value(), className);
  EXPECT_STREQ(document.child("Data").attribute("File").value(), "0");
  QByteArray file = "other";
  auto graphic = TZWDeUtils::LoadPictureFromXML(document, file, "a.png");
  EXPECT_TRUE(file.isEmpty());
  return graphic;
}

TEST(PictureStorage, KeepsPicturesWithoutTheirFile) {
  TPicture picture;
  picture.SetImage(Sample());
  const auto alpha = StoredAndRead(picture, "TPngImage");
  EXPECT_EQ(static_cast<TRasterGraphic&>(*alpha).Image(), Sample());
  EXPECT_EQ(Painted(*alpha).pixelColor(16, 5), QColor(Qt::blue));
  EXPECT_EQ(Painted(*picture.Graphic()), Painted(*alpha));

  picture.SetImage(Sample(QImage::Format_RGB32));
  const auto bitmap = StoredAndRead(picture, "TBitmap");
  EXPECT_EQ(static_cast<TRasterGraphic&>(*bitmap).Image(), Sample(QImage::Format_RGB32));

  picture.SetGraphic(TZWDeUtils::LoadFromStream("a.svg", kSvg));
  EXPECT_TRUE(StoredAndRead(picture, "TsgSVGImage")->IsDrawing());

  const QImage mono = Sample(QImage::Format_RGB32).convertToFormat(QImage::Format_Mono);
  picture.SetGraphic(TZWDeUtils::LoadFromStream("a.img", EncodeImg(mono)));
  EXPECT_EQ(StoredAndRead(picture, "TBitmap")->Size(), QSize(20, 10));
  // Other programs store the same data under the name of their own class.
  const auto img = GraphicClassByName("TIMGGraphic")->Create();
  img->LoadStored(picture.Graphic()->Store().Data);
  EXPECT_EQ(Painted(*img), Painted(*picture.Graphic()));
}

TEST(PictureStorage, KeepsPicturesThatNobodyReads) {
  auto kept = std::make_unique<TKeptGraphic>("TForeignImage");
  kept->Load("data");
  TPicture picture;
  picture.SetGraphic(std::move(kept));
  EXPECT_FALSE(picture.IsEmpty());
  EXPECT_EQ(StoredAndRead(picture, "TForeignImage")->Store().Data, "data");
}

TEST(PictureStorage, RefusesBrokenData) {
  const auto load = [](const QByteArray& bytes) {
    pugi::xml_document document;
    pugi::xml_node data = document.append_child("Data");
    data.append_attribute("File") = "0";
    data.append_child(pugi::node_cdata).set_value(bytes.toBase64().constData());
    QByteArray file;
    return TZWDeUtils::LoadPictureFromXML(document, file, "a.png");
  };
  for (const char* hex : {"0a", "0affffffff", "0a0200000005", "0a0300000007545c", "0b01000000005c",
                          "0a0a00000007544269746d617058"})
    EXPECT_THROW(load(QByteArray::fromHex(hex)), EInvalidGraphic) << hex;
  EXPECT_EQ(load(""), nullptr);
}

}  // namespace
}  // namespace orv
