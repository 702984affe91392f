// Imports programs that the export and the printer driver have written, and compares the result
// with the original label. Set ORV_TEST_PICTURES to a folder to save both labels there side by
// side.
#include <QPainter>
#include <QRegularExpression>

#include "common/printers/driver_printer/driver_printer.h"
#include "drawing/geometry/convert.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "export/quillan_export.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/list/devices.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/barcodes/tests/sample_barcodes.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/boxes/rectangle.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/testing/rendering.h"
#include "packages/framework/printing/print_qty.h"
#include "plugins/tools/label_import/tests/import_fixture.h"
#include "testing/compare_dots.h"
#include "testing/test_printer.h"

namespace orv::testing {
namespace {

using enum TzelLayoutObject;
using namespace thermdrv;

double DotsPerUnit() {
  return 300 / 25.4 / CoordsPixelsPerMMConvertValue;
}

// Paints the label at 300 dpi.
QImage Painted(TzelObjectsDB& label) {
  const TRectF page = label.GetBounds();
  const QSizeF size = QSizeF(page.Width(), page.Height()) * DotsPerUnit();
  return Render(*label.GetLayer(0), {.Zoom = DotsPerUnit(), .Size = size.toSize()});
}

QByteArray Exported(TzelDocument& document, TzelDirectDevicePictureFormat format =
                                                TzelDirectDevicePictureFormat::zeldpfIMG) {
  constexpr int kWideModel = 108;  // 168 mm at 300 dpi
  TzelDevices& devices = document.ObjectsDB().Devices();
  devices.Clear();
  devices.SetDevicesDBConnection(kDevicesConnection);
  auto* const printer = static_cast<TzelDirectPrinterDevice*>(
      devices.New(TzelDeviceType::zeldtDirectPrinter, kWideModel));
  printer->SetAllowComments(false);
  printer->SetSetDateTime(false);
  printer->SetPictureFormat(format);
  devices.SetCurrentDevice(printer);
  TzelPrintQty qty;
  TQuillanExport job;
  EXPECT_EQ(job.PrintDocument(nullptr, document, qty, nullptr), kExportDone);
  return job.GetImageStream(0).Memory() + job.GetQuillanText(0).toUtf8();
}

class RoundTripTest : public ImportTest {
 protected:
  RoundTripTest() {
    OpenCatalogues();
    Label.CreateNewLayer();
    Label.LayoutProperties().SetWidth(160);
    Label.LayoutProperties().SetHeight(400);
    Label.LayoutProperties().SetPageHeight(403);
    Label.UpdateLayersSize();
  }
  ~RoundTripTest() override { CloseCatalogues(); }

  template <typename T>
  T& New(TzelLayoutObject kind) {
    return dynamic_cast<T&>(*Label.AddObject(kind));
  }
  // Returns the next free position in three columns.
  TPointF NextPlace() {
    const int place = FPlaces++;
    return TZWDeUtils::MMToInternalUnits(TPointF(25 + place % 3 * 50, 25 + place / 3 * 30));
  }

  // Exports and imports the label, in millimetres and in inches, and compares each object.
  void ExpectEachObjectBack() {
    for (const auto unit : {TzelMeasuringUnit::zelmuINCH, TzelMeasuringUnit::zelmuMM}) {
      Label.LayoutProperties().SetMeasuringUnit(unit);
      const QByteArray program = Exported(Original);
      TzelObjectsDB& back = Import(program);
      EXPECT_EQ(Messages(), "");
      SavePictures(back);
      ASSERT_EQ(back.GetLayer(0)->ItemCount(), Label.GetLayer(0)->ItemCount());
      for (int i = 0; i < back.GetLayer(0)->ItemCount(); ++i)
        ExpectSame(*Label.GetLayer(0)->GetItem(i), *back.GetLayer(0)->GetItem(i));
    }
  }

  static void ExpectSame(TZWDeShapeBase& before, TZWDeShapeBase& after) {
    SCOPED_TRACE(before.Name().toStdString() + " " + before.ClassName());
    const auto* const barcode = dynamic_cast<TzelBarcode*>(&before);
    EXPECT_EQ(after.GetText(), barcode ? barcode->GetQText() : before.GetText());
    EXPECT_TRUE(AreNear(TZWDeUtils::InternalUnitsToMM(after.GetRotatedBounds()),
                        TZWDeUtils::InternalUnitsToMM(before.GetRotatedBounds())));
  }

  // Returns the lines with commands that place objects.
  static QStringList ObjectLines(const QByteArray& program) {
    return QString::fromUtf8(program).split("\r\n").filter(QRegularExpression("^[STBG]"));
  }
  void ExpectSameProgramAgain() {
    const QStringList first = ObjectLines(Exported(Original));
    const QStringList second = ObjectLines(Exported(*Imported));
    ASSERT_EQ(second.size(), first.size());
    for (int i = 0; i < first.size(); ++i) EXPECT_EQ(second[i], first[i]);
  }

  void SavePictures(TzelObjectsDB& back) {
    const QString folder = qEnvironmentVariable("ORV_TEST_PICTURES");
    if (folder.isEmpty()) return;
    const QImage before = Painted(Label);
    const QImage after = Painted(back);
    QImage both(before.width() * 2, before.height(), QImage::Format_RGB32);
    QPainter canvas(&both);
    canvas.drawImage(0, 0, before);
    canvas.drawImage(before.width(), 0, after);
    both.save(folder + '/' + ::testing::UnitTest::GetInstance()->current_test_info()->name() +
              ".png");
  }

  TzelDocument Original;
  TzelObjectsDB& Label = Original.ObjectsDB();

 private:
  int FPlaces = 0;
};

TEST_F(RoundTripTest, Texts) {
  for (const float rotation : {0, 30, 90, 180, 270}) {
    for (const auto alignment :
         {TAlignment::taLeftJustify, TAlignment::taCenter, TAlignment::taRightJustify}) {
      auto& text = New<TzelText>(zelText);
      text.SetAlignment(alignment);
      text.SetRefPoint(NextPlace());
      text.SetKerning(true);
      text.TextFont().SetHeight(4.5f);
      text.SetText("Größe 1,5; A");
      text.SetRotation(rotation);
      if (rotation == 90) text.TextFont().SetStyle({TFontStyle::fsBold, TFontStyle::fsItalic});
      if (rotation == 180) text.SetSqueeze(70);
      if (rotation == 270) text.SetTracking(0.5f);
    }
  }
  auto& negative = New<TzelText>(zelText);
  negative.SetRefPoint(NextPlace());
  negative.SetKerning(true);
  negative.SetText("Negative");
  negative.SetNegative(true);
  negative.SetTextFrame({.Down = 1, .Left = 2, .Right = 3});
  ExpectEachObjectBack();
  ExpectSameProgramAgain();
}

TEST_F(RoundTripTest, Graphics) {
  for (const float rotation : {0, 30, 90, 180, 270}) {
    const auto addBox = [&](TzelLayoutObject kind, bool isFilled) -> TzelCustomRectangle& {
      auto& box = New<TzelCustomRectangle>(kind);
      const TPointF at = NextPlace();
      box.Pen().SetWidth(isFilled ? box.Pen().Width() : 0.8f);
      box.Brush().SetStyle(isFilled ? TBrushStyle::bsSolid : TBrushStyle::bsClear);
      box.SetBounds(at.x, at.y, 80, 40);
      return box;
    };
    addBox(zelRectangle, rotation > 90).SetRotation(rotation);
    addBox(zelEllipse, rotation < 90).SetRotation(rotation);
    auto& line = New<TzelPolyLine>(zelPolyline);
    const TPointF start = NextPlace();
    for (const TPointF point : {start, start + TPointF(60, 0)}) line.Add(point.x, point.y);
    line.Brush().SetStyle(TBrushStyle::bsClear);
    line.Pen().SetWidth(1);
    line.SetStartShape(TzelLineShape::zelLshArrowed);
    line.SetEndShape(TzelLineShape::zelLshRounded);
    line.SetRotation(rotation);
  }
  ExpectEachObjectBack();
  ExpectSameProgramAgain();
}

TEST_F(RoundTripTest, LooksAsBefore) {
  for (const auto alignment :
       {TAlignment::taLeftJustify, TAlignment::taCenter, TAlignment::taRightJustify}) {
    auto& text = New<TzelText>(zelText);
    text.SetRefPoint(NextPlace());
    text.SetKerning(true);
    text.SetText("Fragile");
    text.SetNegative(true);
    text.SetAlignment(alignment);
    const bool isCentred = alignment == TAlignment::taCenter;
    text.SetTextFrame({.Up = 1, .Left = 2, .Right = isCentred ? 2.0f : 1.0f});
  }
  // A frame with round corners is sent as a picture, together with the dashed line inside it.
  const TPointF at = NextPlace();
  auto& line = New<TzelPolyLine>(zelPolyline);
  for (const TPointF point : {at, at + TPointF(60, 30)}) line.Add(point.x, point.y);
  line.Pen().SetStyle(TPenStyle::psDash);
  auto& frame = New<TzelRectangle>(zelRectangle);
  frame.SetBounds(at.x - 10, at.y - 10, 80, 50);
  frame.Brush().SetStyle(TBrushStyle::bsClear);
  frame.SetRoundedRadius(2);
  EXPECT_TRUE(AgreeWithinADot(Painted(Import(Exported(Original))), Painted(Label)));
}

TEST_F(RoundTripTest, EverySymbology) {
  for (const TSampleBarcode& sample : kSampleBarcodes) {
    // These are imported as the basic symbology that they are a variant of, or with a separate
    // text.
    if (QStringList{"ITF14", "SCC14", "PZN", "EAN18"}.contains(sample.Class)) continue;
    auto& barcode = dynamic_cast<TzelBarcode&>(
        *Label.AddBarCodeObject(TZWDeRegister::FindShape(QString("TzelBC_") + sample.Class)));
    const TPointF at = NextPlace();
    barcode.SetBounds(at.x - 80, at.y - 80, 0, 60);
    barcode.SetText(sample.Text);
  }
  ExpectEachObjectBack();
  ExpectSameProgramAgain();
}

TEST_F(RoundTripTest, BarcodesTurnedAlignedAndMarked) {
  for (const float rotation : {0, 90, 180, 270}) {
    for (const char* symbology : {"TzelBC_Code128", "TzelBC_EAN8", "TzelBC_QR"}) {
      for (const bool hasMarks : {false, true}) {
        auto& barcode = dynamic_cast<TzelBarcode&>(
            *Label.AddBarCodeObject(TZWDeRegister::FindShape(symbology)));
        const TPointF at = NextPlace();
        barcode.SetBounds(at.x, at.y, 0, 60);
        barcode.SetText("9638507");
        barcode.SetWSArea(hasMarks);
        if (rotation == 0 && barcode.Published().Find(u"Alignment"))
          barcode.SetAlignment(hasMarks ? TAlignment::taRightJustify : TAlignment::taCenter);
        barcode.SetRotation(rotation);
      }
    }
  }
  ExpectEachObjectBack();
  ExpectSameProgramAgain();
}

TEST_F(RoundTripTest, PromptAndWhatShowsIt) {
  auto& prompt = New<TzelPrompt>(zelPrompt);
  prompt.SetPrompt("Lot number");
  prompt.SetDefaultText("4711");
  prompt.SetEnterCount(2);
  auto& text = New<TzelText>(zelText);
  text.SetAlignment(TAlignment::taCenter);
  text.SetKerning(true);
  text.SetRefPoint(NextPlace());
  text.DataLink().SetVariable(&prompt);
  ExpectEachObjectBack();
  EXPECT_EQ(Object<TzelText>(text.Name()).DataLink().Variable(),
            &Object<TzelPrompt>(prompt.Name()));
  ExpectSameProgramAgain();
}

TEST_F(RoundTripTest, PictureDotForDotInEachFormat) {
  // The picture consists of ESC and "." bytes in IMG data, both plain and inverted.
  QImage dots(96, 60, QImage::Format_Mono);
  dots.setColorTable({qRgb(255, 255, 255), qRgb(0, 0, 0)});
  for (int y = 0; y < dots.height(); ++y) {
    for (int x = 0; x < dots.width() / 8; ++x)
      dots.scanLine(y)[x] = "\x1B\x1B.\x1B\xE4\xE4\xD1"[(x + y) % 7];
  }
  auto& picture = New<TzelPicture>(zelImage);
  picture.Picture().Picture().SetImage(dots);
  picture.SetMMBounds(25.4f, 12.7f, 96 / 300.0f * 25.4f, 60 / 300.0f * 25.4f);

  using enum TzelDirectDevicePictureFormat;
  for (const auto format : {zeldpfIMG, zeldpfIMGASCII, zeldpfPNG, zeldpfPCX}) {
    SCOPED_TRACE(static_cast<int>(format));
    Import(Exported(Original, format));
    // Exports and imports the imported label again.
    const auto& back = ImportOne<TzelPicture>(Exported(*Imported, format));
    EXPECT_EQ(Messages(), "");
    EXPECT_TRUE(AreNear(back.GetMMBounds(), picture.GetMMBounds()));
    EXPECT_EQ(dynamic_cast<const TRasterGraphic&>(*back.Picture().Graphic()).Image(),
              dots.convertToFormat(QImage::Format_RGB32));
  }
}

// The driver does not use the export's code. netpbm draws the pictures that a printer would print.
TEST_F(RoundTripTest, JobOfThePrinterDriver) {
  TestPrinter printer("ORVT104300", {{"PageWidth"_param, 500}, {"PageHeight"_param, 400}});
  TDriverPrinter device(printer.Name());
  QPainter canvas(&device);
  canvas.fillRect(20, 20, 300, 4, Qt::black);
  canvas.setPen(QPen(Qt::black, 6, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin));
  canvas.drawRect(40, 50, 200, 100);
  canvas.drawEllipse(300, 50, 200, 100);
  canvas.setBrush(Qt::DiagCrossPattern);
  canvas.drawPolygon(QPolygon({{40, 200}, {300, 230}, {120, 330}}));
  QFont font("Swiss 721");
  font.setPixelSize(36);
  canvas.setFont(font);
  canvas.drawText(300, 420, "Lot 7");
  ASSERT_TRUE(canvas.end());
  const std::string job = printer.TakeJob();

  TzelObjectsDB& back = Import(QByteArray::fromStdString(job));
  EXPECT_EQ(Messages(), "");
  auto& text = Object<TzelText>("Text1");
  EXPECT_EQ(text.GetText(), "Lot 7");
  EXPECT_NEAR(text.RefPoint().x * DotsPerUnit(), 300, 1);
  EXPECT_NEAR(text.RefPoint().y * DotsPerUnit(), 420, 1);
  EXPECT_TRUE(AgreeWithinADot(Painted(back), DrawJob(job, {300}).at(0).Dots));
}

}  // namespace
}  // namespace orv::testing
