// Tests the printed dots of barcodes, and reads them back with independent libraries.
#include <set>

#include "barcode/testing/symbol_reader.h"
#include "drawing/geometry/convert.h"
#include "model/document/groups/pack.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/objects/printer_code/ruvo.h"
#include "model/objects/testing/rendering.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

using namespace testing;
using enum TzelBarcodeType;

constexpr int kMargin = 40;

// Paints the barcode as for a printer, on an image of its painted box with a white margin.
QImage Print(TzelBarcode& barcode, int dpi, int printRotation = 0) {
  const double zoom = dpi / 25.4 / CoordsPixelsPerMMConvertValue;
  const TRect box = barcode.GetPaintedBox(0, 0, zoom, printRotation).Grown(kMargin);
  QImage image(box.Width(), box.Height(), QImage::Format_Grayscale8);
  image.fill(Qt::white);
  QPainter canvas(&image);
  canvas.setRenderHint(QPainter::Antialiasing);
  barcode.Paint(canvas, -box.Left, -box.Top, zoom, printRotation, &kPaper);
  return image;
}

QImage Turned(const QImage& image, int degrees) {
  return image.transformed(QTransform().rotate(-degrees)).convertToFormat(image.format());
}

std::string Read(const QImage& image, const char* format) {
  barq::testing::SymbolImage symbol(image.width(), image.height());
  for (int y = 0; y < image.height(); ++y)
    std::copy_n(image.constScanLine(y), image.width(), symbol.Pixels() + y * image.width());
  const auto read = barq::testing::ReadWithZXing(symbol, format);
  return read ? read->Text : "(unreadable)";
}

// Returns the widths of the bars and spaces along a row.
std::vector<int> Elements(const QImage& image, int y) {
  std::vector<int> runs{0};
  for (int x = 0; x < image.width(); ++x) {
    if (x > 0 && image.pixel(x, y) != image.pixel(x - 1, y)) runs.push_back(0);
    ++runs.back();
  }
  if (!IsInked(image, image.width() - 1, y)) runs.pop_back();
  if (!runs.empty() && !IsInked(image, 0, y)) runs.erase(runs.begin());
  return runs;
}

std::set<int> Widths(const QImage& image) {
  const std::vector<int> runs = Elements(image, image.height() / 2);
  return {runs.begin(), runs.end()};
}

using Printing = BarcodeTest;

class PrintingAt : public BarcodeTest, public ::testing::WithParamInterface<int> {
 protected:
  PrintingAt() { SetResolution(DotsPerMM); }

  const int Dpi = GetParam();
  const int DotsPerMM = Dpi == 203 ? 8 : Dpi / 25;
};

TEST_P(PrintingAt, EverySymbologyHasTheDotsOfItsElementsAndReadsBackInEveryTurn) {
  for (const TSampleBarcode& sample : kSampleBarcodes) {
    SCOPED_TRACE(sample.Class);
    TzelBarcode& barcode = AddBarcode(ClassOf(sample), sample.Text, {100.3, 160.7});
    if (auto* const linear = dynamic_cast<TzelInterpretationBarcode*>(&barcode))
      linear->SetInterpretation(false);
    const QImage upright = Print(barcode, Dpi);
    const QRect inside = upright.rect().adjusted(kMargin, kMargin, -kMargin, -kMargin);
    EXPECT_TRUE(inside.contains(InkBox(upright)));

    // Compares the widths of all elements in the last row with those on the layer.
    const bool isMaxiCode = barcode.GetBarcodeType() == bcBarcode_Maxicode;
    const QImage bitmap = barcode.BarcodePart().Bitmap().ToImage({});
    const double dotsPerPixel =
        barcode.GetBounds().Width() / CoordsPixelsPerMMConvertValue * DotsPerMM / bitmap.width();
    std::vector<int> expected = Elements(bitmap, bitmap.height() - 1);
    for (int& width : expected) width = static_cast<int>(width * dotsPerPixel + 0.51);
    if (!isMaxiCode) {
      EXPECT_EQ(Elements(upright, inside.bottom()), expected);
    }

    for (const int angle : {0, 90, 180, 270}) {
      barcode.SetRotation(0);
      const QImage withPrint = Print(barcode, Dpi, angle);
      barcode.SetRotation(static_cast<float>(angle));
      const QImage turned = Print(barcode, Dpi);
      if (!isMaxiCode) {
        EXPECT_EQ(Elements(Turned(turned, -angle), kMargin + 1), Elements(upright, kMargin + 1));
        EXPECT_EQ(Elements(Turned(withPrint, -angle), kMargin + 1), Elements(upright, kMargin + 1));
      }
      if (!sample.Format) continue;
      // ZXing expects the barcode upright, and a MaxiCode upside down.
      EXPECT_EQ(Read(Turned(turned, (isMaxiCode ? 180 : 0) - angle), sample.Format),
                sample.Read ? sample.Read : sample.Text)
          << angle;
    }
  }
}

TEST_P(PrintingAt, StackedAndCompositeDataBarsReadBack) {
  auto& barcode = AddBarcode<TzelBC_RSS14>("0950110153000");
  for (const TzelRSS14Mode mode :
       {TzelRSS14Mode::rssTruncated, TzelRSS14Mode::rssStacked, TzelRSS14Mode::rssStackedOmni}) {
    for (const char* const composite : {"", "(17)250101"}) {
      barcode.SetMode(mode);
      barcode.SetCompositeData(composite);
      EXPECT_EQ(barcode.CompositeHeight() > 0, *composite != 0);
      // ZXing returns the flag for a composite component as an additional digit.
      EXPECT_EQ(Read(Print(barcode, Dpi), "DataBar"),
                *composite ? "109501101530002" : "09501101530003")
          << static_cast<int>(mode);
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Dpi, PrintingAt, ::testing::Values(203, 300, 600));

TEST_F(Printing, RoundsAModuleByASixthAtMostAndKeepsTheCentreOnTheLabel) {
  auto& barcode = AddBarcode<TzelBC_EAN13>("400638133393");
  barcode.SetNarrowElement(0.33f);
  // Modules of 3.9 dots become 4 dots wide, so the symbol grows beyond its bounds on both sides.
  const double zoom = 300 / 25.4 / CoordsPixelsPerMMConvertValue;
  const TRect box = barcode.GetPaintedBox(0, 0, zoom);
  EXPECT_EQ(Widths(Print(barcode, 300)), (std::set{4, 8, 12, 16}));
  EXPECT_EQ(box.Width(), 115 * 4);
  EXPECT_NEAR((box.Left + box.Right) / 2.0, barcode.GetBounds().Center().x * zoom, 0.5);
  // Modules of 2.64 dots become 3 dots wide, if the quiet zone still fits on the label.
  EXPECT_EQ(Widths(Print(barcode, 203)), (std::set{3, 6, 9, 12}));
  for (const float angle : {0, 90}) {
    barcode.SetRotation(angle);
    barcode.SetPosition(TZWDeShapeRefPos::zwrpTopLeft, 0, 0);
    const QImage atTheEdge = Turned(Print(barcode, 203), -barcode.Rotation());
    EXPECT_NEAR(atTheEdge.width() - 2 * kMargin, 115 * 2.637, 1);
    EXPECT_EQ(Read(atTheEdge, "EAN-13"), "4006381333931");
  }
}

TEST_F(Printing, GetsWiderOnlyWhereItHasRoom) {
  const auto isWider = [](const TzelBarcode& barcode) {
    const TRect box = barcode.GetPaintedBox(0, 0, 203 / 25.4 / CoordsPixelsPerMMConvertValue);
    const int dots = qRound(barcode.GetNarrowElement() * 203 / 25.4);
    return std::max(box.Width(), box.Height()) == 115 * dots;
  };
  auto& barcode = AddBarcode<TzelBC_EAN13>("400638133393");
  auto& pack = Add<TzelPackPackage>();
  auto& member = Add<TzelRectangle>(&pack);
  for (const auto& [angle, module] :
       {std::pair(0, 0.46f), {90, 0.33f}, {180, 0.46f}, {270, 0.33f}}) {
    barcode.SetNarrowElement(module);
    barcode.SetRotation(angle);
    barcode.SetPosition(TZWDeShapeRefPos::zwrpMidMid, 500, 400);
    const TRectF box = barcode.GetBounds();
    const float room = box.Width() / 8;
    const struct {
      const char* Neighbour;
      TRectF Place;  // before the barcode is turned
      bool HasRoom;
    } cases[] = {
        {"tight frame", box.Grown(2), false},
        {"wide frame", box.Grown(room), true},
        {"text", {box.Right + 2, box.Top + 20, box.Right + 40, box.Top + 30}, false},
        {"distant text", {box.Right + room, box.Top, box.Right + 99, box.Bottom}, true},
        {"caption", {box.Left - 20, box.Bottom - 2, box.Right + 20, box.Bottom + 9}, true}};
    for (const auto& [neighbour, place, hasRoom] : cases) {
      member.SetBounds(TZWDeUtils::RotateRectToScreen(place, angle, barcode.RotationPoint()));
      EXPECT_EQ(isWider(barcode), hasRoom) << neighbour << " at " << angle << " degrees";
    }
  }
  member.SetBounds(barcode.GetRotatedBounds());
  EXPECT_FALSE(isWider(barcode));
  pack.SetInvisible(true);
  EXPECT_TRUE(isWider(barcode));

  // Two barcodes must not grow towards each other.
  auto& other = AddBarcode<TzelBC_EAN13>("590123412345");
  other.SetNarrowElement(0.33f);
  other.SetRotation(barcode.Rotation());
  const float length = barcode.GetBounds().Width();
  for (const float distance : {0.0f, 0.1f, 0.2f}) {
    other.SetRefPoint(barcode.RefPoint());
    other.SetPositionAgainstRefPoint();
    other.MoveBy(0, length * (1 + distance));
    EXPECT_EQ(isWider(barcode), distance > 0.15f) << distance;
    EXPECT_EQ(isWider(other), distance > 0.15f) << distance;
  }

  // Neither the place where a turned text would lie unturned counts, nor what is not printed.
  other.Destroy();
  barcode.SetRotation(0);
  const TRectF box = barcode.GetBounds();
  auto& text = Add<TzelText>();
  text.SetText("Long enough to reach the bars");
  text.SetRotation(90);
  text.SetPosition(TZWDeShapeRefPos::zwrpMidMid, box.Left - 40, box.Center().y);
  EXPECT_TRUE(isWider(barcode));
  Add<TzelRuvo>().MoveBy(box.Left - 10, box.Center().y);
  EXPECT_TRUE(isWider(barcode));
}

TEST_F(Printing, AnInvertedMatrixSymbolHasADarkQuietZone) {
  for (const auto& [name, modules] : {std::pair("QR", 4),
                                      {"DataMatrix", 1},
                                      {"EANDatamatrix", 1},
                                      {"PDF417", 2},
                                      {"MicroPDF417", 1},
                                      {"Aztec", 0}}) {
    SCOPED_TRACE(name);
    const auto* const sample =
        std::ranges::find(kSampleBarcodes, std::string_view(name), &TSampleBarcode::Class);
    TzelBarcode& barcode = AddBarcode(ClassOf(*sample), sample->Text);
    const double zoom = 300 / 25.4 / CoordsPixelsPerMMConvertValue;
    const TRect box = barcode.GetPaintedBox(0, 0, zoom);
    const TBarcodeBitmap& bitmap = barcode.BarcodePart().Bitmap();
    const int zone = modules * box.Width() / (bitmap.Width / bitmap.Module.x);
    barcode.SetInverted(true);
    EXPECT_EQ(barcode.GetPaintedBox(0, 0, zoom), TRect(box.Grown(zone)));
    // A zone beyond the extent would leave traces when the barcode is moved.
    const TRect painted = barcode.GetPaintedBox(0, 0, 1);
    const TRectF onPage(painted.Left, painted.Top, painted.Right, painted.Bottom);
    EXPECT_EQ(barcode.Extent().United(onPage), barcode.Extent());
    if (!sample->Format) continue;
    QImage image = Print(barcode, 300);
    image.invertPixels();
    EXPECT_EQ(Read(image, sample->Format), sample->Read ? sample->Read : sample->Text);
  }
}

TEST_F(Printing, RoundsAllWideElementsAlikeAndKeepsBearerBarsThin) {
  SetResolution(12);
  auto& barcode = AddBarcode<TzelBC_Code39>("WIDE");
  barcode.SetRatio(2.2f);
  EXPECT_FLOAT_EQ(barcode.GetRatio(), 7.0f / 3);
  barcode.SetBars(true);
  const QImage image = Print(barcode, 300);
  EXPECT_EQ(Widths(image), (std::set{3, 7}));
  EXPECT_EQ(Elements(image, kMargin + 2).size(), 1u);
  EXPECT_GT(Elements(image, kMargin + 4).size(), 1u);
}

TEST_F(Printing, IsGreyOnlyOnALayerThatIsNotPrinted) {
  auto& barcode = AddBarcode<TzelBC_Code128>("Grey");
  TZWDeLayer& layer = *barcode.GetLayer();
  const QImage black = Render(barcode);
  layer.SetPrintingAllowed(false);
  EXPECT_TRUE(InkBox(Render(barcode), Qt::black).isEmpty());
  barcode.SetText("Text");
  barcode.SetText("Grey");
  layer.SetPrintingAllowed(true);
  EXPECT_EQ(Render(barcode), black);
}

TEST_F(Printing, TurnsAnOpaqueBarcodeWithItsBackground) {
  auto& barcode = AddBarcode<TzelBC_Code128>("Opaque");
  barcode.SetDrawTransparent(false);
  barcode.Brush().SetColor(clSilver);
  barcode.SetRotation(90);
  const TRect box = barcode.GetPaintedBox(0, 0, 1);
  EXPECT_GT(box.Height(), box.Width());
  EXPECT_EQ(InkBox(Render(barcode)), box.ToQt());
  EXPECT_EQ(Read(Turned(Print(barcode, 300), -90), "Code128"), "Opaque");
}

TEST_F(Printing, PutsAllOfAnInvertedLineOnBlack) {
  auto& barcode = AddBarcode<TzelBC_DBP>("56310243031");
  barcode.SetWSArea(true);
  barcode.SetInverted(true);
  const QImage image = Print(barcode, 300);
  EXPECT_GT(barcode.GetBounds().Bottom, barcode.BarcodePart().GetBounds().Bottom);
  EXPECT_TRUE(IsInked(image, kMargin + 1, image.height() - kMargin - 2));
}

TEST_F(Printing, KeepsTheLowerMarksOfATallAddOn) {
  auto& barcode = AddBarcode<TzelBC_AddOn2>("12");
  barcode.SetHeight(40);
  barcode.SetWSArea(true);
  const QImage image = Print(barcode, 300);
  EXPECT_FALSE(
      InkBox(image.copy(0, image.height() / 2, kMargin + 20, image.height() / 2)).isEmpty());
}

TEST_F(Printing, EncodesTheOptions) {
  auto& codabar = AddBarcode<TzelBC_Codabar>("A37859B");
  codabar.SetRatio(3);
  codabar.SetAdditionalMod16CheckDigit(true);
  EXPECT_EQ(Read(Print(codabar, 300), "Codabar"), "A37859+B");

  auto& code128 = AddBarcode<TzelBC_Code128>(" 12345 ");
  using enum TzelModuloCheckDigit;
  for (const auto& [modulo, read] :
       {std::pair(modMOD10, "123457"), std::pair(modMOD43, "12345F")}) {
    code128.SetModuloCheckDigit(modulo);
    EXPECT_EQ(Read(Print(code128, 300), "Code128"), read);
  }
  const float automatic = code128.GetWidth();
  code128.SetCode128Subset(TzelCode128CodeSubset::c128sCodeB);
  EXPECT_GT(code128.GetWidth(), automatic);
  EXPECT_EQ(Read(Print(code128, 300), "Code128"), "12345F");

  // The check character of this HIBC is a blank.
  auto& hibc = AddBarcode<TzelBC_HIBC>("+AU");
  hibc.SetAdditionalMod43CheckDigit(true);
  EXPECT_EQ(Read(Print(hibc, 300), "Code39"), "aU ");
  // It also covers prefix and suffix.
  hibc.SetText("12");
  hibc.SetPrefix("+A");
  hibc.SetSuffix("3");
  EXPECT_EQ(Read(Print(hibc, 300), "Code39"), "a123E");

  // This GTIN already has its check digit, so no second one may be added.
  auto& gtin = AddBarcode<TzelBC_ITF14>("15400141288763");
  EXPECT_EQ(Read(Print(gtin, 300), "ITF"), "15400141288763");
  EXPECT_EQ(gtin.GetQText(), "1540014128876");

  auto& code39 = AddBarcode<TzelBC_Code39>(" A ");
  code39.SetPrefix("[U:$50]");
  EXPECT_EQ(Read(Print(code39, 300), "Code39"), "P A ");

  auto& qr = AddBarcode<TzelBC_QR>("\u00E4\u20AC");
  EXPECT_EQ(Read(Print(qr, 300), "QRCode"), "\u00E4\u20AC");
  qr.SetUTF8Header(true);
  EXPECT_TRUE(Read(Print(qr, 300), "QRCode").ends_with("\u00E4\u20AC"));
}

}  // namespace
}  // namespace orv
