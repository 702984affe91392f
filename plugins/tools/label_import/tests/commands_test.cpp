// Imports programs written by hand, with features that the export never uses.
#include "drawing/geometry/convert.h"
#include "drawing/pictures/formats/img_graphic.h"
#include "model/document/formulas/formula.h"
#include "model/document/prompts/prompt.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/printer_code/ruvo.h"
#include "plugins/tools/label_import/tests/import_fixture.h"

namespace orv::testing {
namespace {

using enum TzelBarcodeType;

TEST_F(ImportTest, ReadsTheLabelsSizeBehindAByteOrderMark) {
  const TzelLayoutProperties* layout =
      &Import("\xEF\xBB\xBFS l1,1,2,50,52,100;LABEL1\nJ").LayoutProperties();
  EXPECT_THAT((std::vector{layout->Margins().Left(), layout->Margins().Top(), layout->Height(),
                           layout->PageHeight(), layout->Width(), layout->PageWidth()}),
              ::testing::ElementsAre(1, 2, 50, 52, 100, 103));
  EXPECT_EQ(layout->DisplayName(), "LABEL1");

  layout = &Import("m i\nJ Job\nS 0,0,2,2,1,1.5,3").LayoutProperties();
  EXPECT_DOUBLE_EQ(layout->Height(), 50.8);
  EXPECT_NEAR(layout->LayoutGrid().ColumnsGap(), 12.7, 1e-6);
  EXPECT_EQ(layout->LayoutGrid().Columns(), 3);
  EXPECT_EQ(layout->DisplayName(), "Job");
}

TEST_F(ImportTest, WithoutASizeOrObjectsTheLabelStaysVisibleAndTheUserIsTold) {
  for (const QByteArray program : {"", "M l LBL;/card/BOXES\nA 5", "S l1;0,0", "%PDF-1.5\n"}) {
    const TzelLayoutProperties& layout = Import(program).LayoutProperties();
    EXPECT_TRUE(layout.Width() > 0 && layout.Height() > 0 &&
                layout.PageHeight() >= layout.Height());
    EXPECT_TRUE(Messages().contains("holds no objects")) << program.toStdString();
  }
}

TEST_F(ImportTest, ACutFileIsTold) {
  const QByteArray program = "T:A;1,5,0,3,3;a\r\nd PNG;logo\r\n\x1B." + PngOf({9, 9}) + "\x1B.\r\n";
  Import(program);
  EXPECT_EQ(Messages(), "");
  Import(program.chopped(5));
  EXPECT_TRUE(Messages().contains("ends within a picture"));
  EXPECT_EQ(Object<TzelText>("A").GetText(), "a");
}

TEST_F(ImportTest, ColourPrintersRightHalfGoesToARedLayer) {
  Converter.IsColorPrinter = true;
  TzelObjectsDB& label = Import(
      "S "
      "0,0,50,52,100\nT:Red;60,10,0,3,3;r\nT:Black;49,10,0,3,3;b\nT:Left;50,10,0,3,3;l\nT:Turned;"
      "50,20,180,3,3;t");
  EXPECT_EQ(label.LayoutProperties().Width(), 50);
  const auto& red = Object<TzelText>("Red");
  EXPECT_EQ(red.GetLayer(), label.GetLayer(1));
  EXPECT_EQ(red.GetBrushColor(), clRed);
  EXPECT_NEAR(red.GetLeft(), 10, 0.01);
  EXPECT_EQ(Object<TzelText>("Black").GetBrushColor(), clBlack);
  EXPECT_EQ(Object<TzelText>("Left").GetBrushColor(), clRed);
  EXPECT_EQ(Object<TzelText>("Turned").GetBrushColor(), clBlack);

  Import("d PNG;p\r\n\x1B." + PngOf({9, 9}) + "\x1B.\r\nS 0,0,50,52,100\r\nI:Logo;60,10,0;p");
  EXPECT_EQ(Object<TzelPicture>("Logo").GetLayer(), Imported->ObjectsDB().GetLayer(1));
}

TEST_F(ImportTest, TextHasItsSizeStyleAndPlace) {
  auto& text = ImportOne<TzelText>("m i\nT 1,2,0,5,pt12,u,q80,m0.01;Price [J:c2][U:GS]x");
  EXPECT_EQ(text.GetText(), "Price [U:GS]x");
  EXPECT_FLOAT_EQ(text.FontHeight(), 4.233336f);
  EXPECT_EQ(text.TextFont().Style(), (TFontStyles{TFontStyle::fsBold, TFontStyle::fsUnderline}));
  EXPECT_EQ(text.Squeeze(), 80);
  EXPECT_FLOAT_EQ(text.Tracking(), 0.254f);
  EXPECT_NEAR(text.GetMMBounds().Center().x, 50.8, 0.01);
  EXPECT_NEAR(text.GetBaseLine(), 50.8, 0.01);
  EXPECT_EQ(Messages(), "");

  // The text runs upwards from its reference point, so its letters stand to the left of the
  // baseline.
  const TRectF box = ImportOne<TzelText>("T 20,30,90,3,5;Text").GetRotatedMMBounds();
  EXPECT_NEAR(box.Bottom, 30, 0.01);
  EXPECT_TRUE(box.Left < 17 && box.Right > 20 && box.Right < 22);
}

TEST_F(ImportTest, FontsComeFromPrinterSettingsAndProgram) {
  WriteFile("import.ini", "[FontSubstitution]\n3=Courier New\n7=Courier New\n");
  const std::pair<QByteArray, const char*> cases[] = {
      {"T 0,0,0,3", "Swiss 721"},
      {"T 0,0,0,7", "Courier New"},
      {"; TYPE: FONT - 1ARI.TTF=Arial\nF3;ARI\nT 0,0,0,3", "Arial"},
      {"T 0,0,0,596", "Monospace 821"},
      {"T 0,0,0,42", "Swiss 721"}};
  for (const auto& [program, font] : cases) {
    EXPECT_EQ(ImportOne<TzelText>(program + ",3;x").TextFont().Name(), font);
    EXPECT_EQ(Messages(), "");
  }
  EXPECT_EQ(ImportOne<TzelText>("F9;Nowhere\nT 0,0,0,9,3;x").TextFont().Name(), "Swiss 721");
  EXPECT_EQ(Messages(), "Font Nowhere not found on system, will be replaced by Swiss 721");
}

TEST_F(ImportTest, TagsMakePromptsLinksAndFormulas) {
  const TzelObjectsDB& label = Import(
      "T:W;1,5,0,3,3;[?:Weight; kg,0,2,L5,M!,D]\n"
      "T:LOT;1,5,0,3,3;[I][?:Lot,7]\n"
      "T:Link;1,5,0,3,3;[J:r30][LOT]\n"
      "T:Sum;1,5,0,3,3;[J:c20]Lot [LOT]; [W] kg\n"
      "T:Unit;1,5,0,3,3;[U:$5B]pcs] [LOT]\n"
      "T:Odd;1,5,0,3,3;[NONE,1,2]\n"
      "T:Hidden;1,5,0,3,3;[I]Lot [LOT] [DATE]\n"
      "T:Shown;1,5,0,3,3;[Hidden]\n"
      "T:Again;1,5,0,3,3;[I][LOT]\n"
      "T:Lots;1,5,0,3,3;No. [Again]\n"
      "T:Art;1,5,0,3,3;Art. 47-[?:Number,12] x\n"
      "T:Plain;1,5,0,3,3;[NONE]\n"
      "T:EAN$A0;1,5,0,3,3;[I]00\n"
      "T:Zeros;1,5,0,3,3;[EAN$A0]\n"
      "T:Part;1,5,0,3,3;PZN - [EAN$A0,2] [Sum,1,3]\n"
      "T:1;1,5,0,3,3;a\n"
      "T:One;1,5,0,3,3;[1]\n"
      "R 1;b\n"
      "R LOT;8");
  const auto& weight = Object<TzelPrompt>("WP");
  EXPECT_EQ(std::tuple(weight.GetPrompt(), weight.EnterCount(), weight.InputLength(),
                       weight.DeletePrevious(), weight.SpaceCharacterAllowed()),
            std::tuple(QString("Weight; kg"), 2, 5, true, false));
  const auto& lot = Object<TzelPrompt>("LOT");
  EXPECT_TRUE(lot.SpaceCharacterAllowed() && !lot.RepeatIfRecordNotFound());
  EXPECT_EQ(Object<TzelText>("W").DataLink().Variable(), &weight);
  EXPECT_EQ(Object<TzelText>("Link").DataLink().Variable(), &Object<TzelPrompt>("LOT"));
  EXPECT_EQ(Object<TzelText>("Sum").DataLink().Variable(), &Object<TzelFormula>("SumF"));
  EXPECT_EQ(Object<TzelText>("Sum").GetText(), "Lot 8; 0 kg");
  EXPECT_EQ(Object<TzelText>("Unit").GetText(), "[U:$5B]pcs] 8");
  EXPECT_EQ(Object<TzelText>("Part").GetText(), "PZN - 0 Lot");
  EXPECT_TRUE(label.ShapeByName("OddF"));
  EXPECT_EQ(Object<TzelText>("Shown").GetText(), "Lot 8 [DATE]");
  EXPECT_EQ(Object<TzelText>("Lots").GetText(), "No. 8");
  EXPECT_EQ(Object<TzelText>("Art").GetText(), "Art. 47-12 x");
  EXPECT_EQ(Object<TzelText>("Plain").GetText(), "[NONE]");
  EXPECT_EQ(Object<TzelText>("Zeros").GetText(), "00");
  EXPECT_EQ(Object<TzelText>("One").GetText(), "b");
  EXPECT_EQ(Converter.Log().ErrorSummary(), "There are 0 errors and 3 warnings");
}

TEST_F(ImportTest, FieldsOfThePrintersFunctionsKeepTheirNames) {
  Import(
      "T:A$A0;0,0,0,3,3;[I]00\n"
      "T:Unit;0,0,0,3,3;[I]34[A$A0]\n"
      "T:Sum;0,0,0,3,3;[LEN:A$A0] US$5 [MOD10:Unit]");
  EXPECT_EQ(Object<TzelText>("Sum").GetText(), "[LEN:A_A0] US$5 [MOD10:Unit]");
  EXPECT_EQ(Object<TzelFormula>("UnitF").GetQuillanName(), "Unit");
}

TEST_F(ImportTest, WhatCannotBeConvertedIsToldAndTheRestGoesOn) {
  QImage huge(8001, 8000, QImage::Format_Mono);
  huge.fill(1);
  const std::pair<QByteArray, const char*> cases[] = {
      {"T 1,1,0,3,3;[X:1]", "The following line could not be handled: T 1,1,0,3,3;[X:1]"},
      {"T 1,1,0,3,3;[DATE]", "The following line could not be handled: T 1,1,0,3,3;[DATE]"},
      {"T 1,1,0,3,3;[open", "Strange syntax in following line: T 1,1,0,3,3;[open"},
      {"T 1,1,0,3,3;[?:a,b,1,M11]", "Prompt input mask not handled: T 1,1,0,3,3;[?:a,b,1,M11]"},
      {"T:A;1,1,0,3,3;a\nT:A;1,1,0,3,3;b", "Name 'A' is not unique"},
      {"R X;1", "Object named X could not be found for Replace command"},
      {"B 1,1,0,WHAT,5;1", "Unknown barcode type B 1,1,0,WHAT,5;1"},
      {"B 1,1,0,A,5,0.3,5:0;1", "Division by zero"},
      {"G 1,1,0;X:5", "Unknown graphic element: G 1,1,0;X:5"},
      {"d TTF;f\n\x1B.x\x1B.\nd FNT;g\n\x1B.x\x1B.", "Unsupported binary type: TTF, f"},
      {"d IMG;huge\n\x1B." + TIMGGraphic(huge).Save() + "\x1B.", "The picture is too large"},
      // A named text takes its name from the unnamed one, for which the label had chosen the same
      // name.
      {"T 1,1,0,3,3;a\nT:Text1;1,1,0,3,3;b", ""}};
  for (const auto& [program, message] : cases) {
    Import(program + "\n<RUVO>\nPRINT 1\n</RUVO>");
    EXPECT_EQ(Messages(), message);
    EXPECT_EQ(Object<TzelRuvo>("Ruvo1").Lines(), QStringList{"PRINT 1"});
  }
}

TEST_F(ImportTest, BarcodeHasItsTypeAndOptions) {
  const struct {
    QByteArray Fields;
    TzelBarcodeType Type;
    QStringList Properties;
  } cases[] = {
      {"Code-128,10,0.3", bcBarcode_Code128, {"Interpretation=False"}},
      {"E+MOD43+BARS,10,0.3",
       bcBarcode_Code128,
       {"Interpretation=True", "ModuloCheckDigit=modMOD43", "DownBar=True"}},
      {"UCC128,10,0.3", bcBarcode_EAN_128, {"Interpretation=True"}},
      {"d+MOD10,10,0.5,5:2",
       bcBarcode_Interleaved2of5,
       {"Ratio=2.5", "AdditionalMod10CheckDigit=True"}},
      {"CODE39FULL+XHRI,10,0.5,2,n,fl3,fr3",
       bcBarcode_Code39,
       {"FullASCIISupport=True", "XHRI=True", "Ratio=2", "Inverted=True"}},
      {"code39FULL,10,0.5,2", bcBarcode_Code39, {"FullASCIISupport=True", "Interpretation=False"}},
      {"EAN13+NOCHECK,sc0", bcBarcode_EAN_13, {"StandardCodeSize=scsSC0", "CheckDigit=False"}},
      {"EAN13,10,0.33", bcBarcode_EAN_13, {"CheckDigit=True"}},
      {"EAN8", bcBarcode_EAN_8, {"StandardCodeSize=scsSC3"}},
      {"W+RECT,0.5", bcBarcode_DataMatrix, {"DotSize=0.5", "PrintAsRectangle=True"}},
      {"datamatrix+ROWS16+COLS48,0.5", bcBarcode_DataMatrix, {"Size=zeldmSize16x48"}},
      {"rss14+STACKEDOMNI,5,0.3", bcBarcode_RSS14, {"Mode=rssStackedOmni"}},
      {"QRCODE+EL3+MODEL1,1", bcBarcode_QR, {"DotSize=1", "ErrorLevel=bcQRERLQ", "Model=bcMODEL1"}},
      {"aztec+EL40,1", bcBarcode_Aztec, {"ErrorLevel=40"}},
      {"pdf417+EL5,2,0.5,1",
       bcBarcode_PDF417,
       {"ErrorLevel=bcPDFERL5", "ModuleHeight=2", "ModuleWidth=0.5"}},
      {"maxicode+mode6", bcBarcode_Maxicode, {"MaxicodeMode=bcMODE6"}},
      {"postnet", bcBarcode_Postnet, {}}};
  for (const auto& [fields, type, properties] : cases) {
    SCOPED_TRACE(fields.toStdString());
    const auto& barcode = ImportOne<TzelBarcode>("B 5,5,0," + fields + ";12345");
    EXPECT_EQ(barcode.GetBarcodeType(), type);
    EXPECT_EQ(barcode.GetText(), "12345");
    for (const QString& expected : properties) {
      const QString name = expected.section('=', 0, 0);
      const TPublishedProperty* const property = barcode.Published().Find(name);
      EXPECT_EQ(name + '=' + (property ? property->Text(barcode) : "?"), expected);
    }
  }
  // The height of this barcode can only change in steps of 0.26 mm.
  EXPECT_NEAR(ImportOne<TzelBarcode>("B 5,5,0,code39,8.47,0.25;L").GetHeight(), 8.47, 0.14);
  const auto& read = ImportOne<TzelBarcode>("B 5,5,0,CODE128+VERIFY7:100,10,0.3;1");
  ASSERT_TRUE(read.Verifier());
  EXPECT_EQ(std::pair(read.Verifier()->Mode(), read.Verifier()->Distance()),
            std::pair(TzelVerifierMode::bcvVERIFY, 7.0f));
}

TEST_F(ImportTest, GraphicHasItsOuterSizeAndIsFilledOnlyWhenItSaysSo) {
  const struct {
    QByteArray Line;
    TRectF Box;
    bool IsFilled;
  } cases[] = {{"G 20,10,45;C:5", {15, 5, 25, 15}, false},
               {"G 20,10,0;C:5,2[S:10,90,45][F:left]", {15, 8, 25, 12}, true},
               {"G 20,10,180;R:8,4,1,1", {12, 6, 20, 10}, false},
               {"G 20,10,0;R:8,2,1,1", {20, 10, 28, 12}, false},
               {"G 20,10,90;R:8,0.05[F:100%]", {20, 2, 20.05f, 10}, true},
               {"m i\nG 1,1,0;R:1,0.5,0.01", {25.4f, 25.4f, 50.8f, 38.1f}, false}};
  for (const auto& [line, box, isFilled] : cases) {
    SCOPED_TRACE(line.toStdString());
    const auto& shape = ImportOne<TzelCustomRectangle>(line);
    EXPECT_TRUE(AreNear(
        TZWDeUtils::InternalUnitsToMM(shape.GetRotatedBounds()).Grown(shape.Pen().Width() / 2),
        box));
    EXPECT_EQ(shape.GetBrushStyle() == TBrushStyle::bsSolid, isFilled);
  }
}

TEST_F(ImportTest, PictureFilesAreFoundInAnyCaseAndOnlyInTheImagesFolder) {
  WriteFile("IMAGES/Logo.PNG", PngOf({300, 150}));
  WriteFile("secret.png", PngOf({1, 1}));
  Converter.SourcePrinterResolution = TzelSrcPictureResolution::zelsp600;
  const auto& picture = ImportOne<TzelPicture>("I 1,1,0;logo\nI:Mark;20,30,180,m2;LOGO");
  EXPECT_TRUE(AreNear(picture.GetRotatedMMBounds(), {7.3f, 23.65f, 20, 30}));
  EXPECT_EQ(picture.Name(), "Mark");
  EXPECT_EQ(Messages(), "Magnification parameter not supported");
  Converter.SourcePrinterResolution = TzelSrcPictureResolution::zelsp200;
  EXPECT_NEAR(ImportOne<TzelPicture>("I 1,1,0;logo").GetMMBounds().Width(), 300 / 8.0, 0.05);

  // These "R" commands replace the pictures, as in a job whose labels differ.
  WriteFile("IMAGES/second.png", PngOf({600, 150}));
  const auto& second = ImportOne<TzelPicture>(
      "I:Mark;20,30,0;logo\nI:Same;20,30,0;logo\nR Mark;second\nR Same;second\nR Mark;logo\n"
      "R Mark;second");
  EXPECT_TRUE(AreNear(second.GetRotatedMMBounds(), {20, 30, 95.07f, 48.77f}));

  for (const QString& name : QStringList{"../secret", "..\\secret", PathOf("secret")}) {
    EXPECT_EQ(Import("I 1,1,0;" + name.toUtf8()).GetObjectDBCount(), 0);
    EXPECT_TRUE(Messages().startsWith("Graphic file '" + name + "' not found in"));
  }
  Import("T:Logo;1,1,0,3,3;x\nI:Linked;1,1,0;[Logo]\nR Logo;" + PathOf("secret.png").toUtf8());
  EXPECT_EQ(Object<TzelPicture>("Linked").Picture().Width(), 300);
}

}  // namespace
}  // namespace orv::testing
