#include "drawing/pictures/formats/img_codec.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "export/tests/export_fixture.h"
#include "model/base/errors.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/testing/rendering.h"

namespace orv::testing {
namespace {

using enum TzelBarcodeType;

// Finds the class of a symbology, including the ones that only old documents have.
const TZWDeShapeClass* ClassOf(TzelBarcodeType type) {
  for (const QString& name : TZWDeRegister::ShapeNames()) {
    const TZWDeShapeClass* const shapeClass = TZWDeRegister::FindShape(name);
    const ShapePtr shape = shapeClass->Create();
    const auto* const barcode = dynamic_cast<TzelBarcode*>(shape.get());
    if (barcode && barcode->GetBarcodeType() == type) return shapeClass;
  }
  throw std::logic_error("No class for this symbology");
}

class Barcodes : public ExportTest {
 protected:
  // Replaces the label's barcode. The corner of its first bar is at (10, 20).
  template <typename T = TzelBarcode>
  T& AddCode(TzelBarcodeType type, const QString& data,
             const std::function<void(T&)>& change = {}) {
    if (TZWDeShapeBase* const previous = Label.ShapeByName("B")) previous->Destroy();
    auto& code = dynamic_cast<T&>(*Label.AddBarCodeObject(ClassOf(type)));
    code.SetName("B");
    code.SetText(data);
    code.SetNarrowElement(0.25f);
    if (change) change(code);
    code.SetLeft(10);
    code.SetTop(20);
    return code;
  }
  // Returns the barcode's command without its position, and with "H" in place of its height.
  QString Command() {
    const float height = dynamic_cast<TzelBarcode&>(*Label.ShapeByName("B")).GetHeight();
    const QString line = Objects().filter("B:B;").value(0);
    EXPECT_TRUE(line.startsWith("B:B;10,")) << line.toStdString();
    return line.section(u',', 3).replace(
        u',' + QString::number(std::round(height * 100.0) / 100) + u',', ",H,");
  }
  template <typename T>
  QString CommandOf(TzelBarcodeType type, const QString& data,
                    const std::function<void(T&)>& change) {
    AddCode<T>(type, data, change);
    return Command();
  }

  TzelBCConstructionItem& AddItem(TzelBarcode& code, const TConstructionItemValues& values) {
    TzelBCConstructionItem& item = code.GetBCConstruction().Add();
    static_cast<TConstructionItemValues&>(item) = values;
    return item;
  }
};

TEST_F(Barcodes, OfEverySymbology) {
  // Each entry is the expected command, followed by ";" and the data.
  const char* const commands[kBarcodeTypeCount] = {"2OF5INTERLEAVED,H,0.25,2;1234",
                                                   "ADDON2,H,0.25;12",
                                                   "ADDON5,H,0.25;12345",
                                                   "aztec+EL23,1;abc",
                                                   "CODABAR,H,0.25,4;A123B",
                                                   "CODE39,H,0.25,2;AB",
                                                   "CODE93,H,0.25;AB",
                                                   "CODE128,H,0.25;AB",
                                                   "codablockf,2.67,0.25,2;ABCDEFGH",
                                                   "datamatrix,1;abc",
                                                   "DBP,H,0.25,2;12345678901",
                                                   "EAN8,H,0.25;1234567",
                                                   "EAN13+NOCHECK,H,0.25;123456789012",
                                                   "EAN128,H,0.25;(10)12",
                                                   "EAN128,H,0.25;(00)123456789012345675",
                                                   "fim,H,1;A",
                                                   "HIBC,H,0.25,2;+A123",
                                                   "2OF5INTERLEAVED+MOD10,H,0.25,2;1234567890123",
                                                   "JAN8,H,0.25;4912345",
                                                   "JAN13+NOCHECK,H,0.25;491234567890",
                                                   "maxicode+mode4;abc",
                                                   "micropdf417+COLS1,1.5,0.5;abc",
                                                   "MSI,H,0.25,2;123",
                                                   "pdf417+EL2,1.5,0.5,1;abc",
                                                   "PLESSEY,H,0.25,2;123",
                                                   "postnet;12345",
                                                   "code39,5.56,0.25,2.5;-12345678",
                                                   "qrcode+ELL+MODEL2,1;abc",
                                                   "rss14,H,0.25;1234567890123",
                                                   "rsslimited,H,0.25;1234567890123",
                                                   "rssexpanded,H,0.25;(10)12",
                                                   "2OF5INTERLEAVED+MOD10,H,0.25,2;1234567890123",
                                                   "UPCA+NOCHECK,H,0.25;12345678901",
                                                   "UPCE,H,0.25;0123456",
                                                   "UPCE0,H,0.25;01234500006",
                                                   "eandatamatrix,1;(10)12"};
  for (int type = 0; const QString command : commands) {
    const auto symbology = static_cast<TzelBarcodeType>(type++);
    // The entries need a change to become input: the export adds the "-" of a PZN itself, and the
    // printer calculates the last character of an HIBC.
    AddCode(symbology,
            command.section(u';', 1).remove(u'-') + (symbology == bcBarcode_HIBC ? "4" : ""));
    EXPECT_EQ(Command(), command);
  }
}

TEST_F(Barcodes, NameTheirOptions) {
  EXPECT_EQ(CommandOf<TzelBC_Code39>(bcBarcode_Code39, "ab",
                                     [](auto& code) {
                                       code.SetFullASCIISupport(true);
                                       code.SetWSArea(true);
                                       code.SetBars(true);
                                       code.SetXHRI(true);
                                       code.SetAdditionalMod43CheckDigit(true);
                                     }),
            "CODE39FULL+WS1+BARS+XHRI+MOD43,H,0.25,2;ab");
  EXPECT_EQ(CommandOf<TzelBC_Code128>(bcBarcode_Code128, "12",
                                      [](auto& code) {
                                        code.SetInterpretation(false);
                                        code.SetDownBar(true);
                                        code.SetModuloCheckDigit(TzelModuloCheckDigit::modMOD43);
                                        code.SetCode128Subset(TzelCode128CodeSubset::c128sCodeB);
                                        code.SetPrefix("<");
                                        code.SetSuffix(">");
                                        code.SetInvisible(true);
                                      }),
            "code128+DOWNBAR+MOD43,H,0.25;[I]<[U:CODEB]12>");
  EXPECT_EQ(CommandOf<TzelBC_EAN13>(bcBarcode_EAN_13, "123456789012",
                                    [](auto& code) {
                                      code.SetCheckDigit(true);
                                      code.SetStandardCodeSize(TzelStandardCodeSize::scsSC2);
                                    }),
            "EAN13,SC2;123456789012");
  EXPECT_EQ(CommandOf<TzelBC_QR>(bcBarcode_QR, "ä",
                                 [](auto& code) {
                                   code.SetErrorLevel(TzelQRCodeErrorLevel::bcQRERLH);
                                   code.SetUTF8Header(true);
                                 }),
            "qrcode+ELH+MODEL2,1;[U:$EF][U:$BB][U:$BF]ä");
  EXPECT_EQ(
      CommandOf<TzelBC_DataMatrix>(bcBarcode_DataMatrix, "a",
                                   [](auto& code) { code.SetSize(TzelDMSizes::zeldmSize16x48); }),
      "datamatrix+RECT+ROWS16+COLS48,1;a");
  EXPECT_EQ(CommandOf<TzelBC_RSS14>(bcBarcode_RSS14, "1234567890123",
                                    [](auto& code) {
                                      code.SetMode(TzelRSS14Mode::rssStacked);
                                      code.SetCompositeData("(10)1");
                                    }),
            "rss14+STACKED,H,0.25;1234567890123[U:2D](10)1");

  TzelBarcode& inverted = AddCode<TzelBarcode>(bcBarcode_SCC14, "1234567890123",
                                               [](auto& code) { code.SetInverted(true); });
  const QString zone = QString::number(std::round(inverted.GetWSAreaSize() * 100) / 100);
  EXPECT_TRUE(Command().endsWith(",2,n,fl" + zone + ",fr" + zone + ",fd0,fu0;1234567890123"));
}

TEST_F(Barcodes, AreAsHighWithinMarksAsWithout) {
  const auto height = [&] { return Objects().filter("B:B;").value(0).section(u',', 4, 4); };
  for (const TzelBarcodeType type : {bcBarcode_FIM, bcBarcode_CodablockF}) {
    TzelBarcode& code = AddCode(type, "A");
    const double plain = height().toDouble();
    code.SetWSArea(true);
    EXPECT_NEAR(height().toDouble(), plain, 0.05) << static_cast<int>(type);
  }
}

// On the label, the bars extend into the strip of the quiet-zone marks. The printed ones must have
// the same place.
TEST_F(Barcodes, OfDataBarLieWithinTheirMarksAsShown) {
  constexpr double kDotsPerMM = 40;
  TzelBarcode& code = AddCode(bcBarcode_RSS14, "0400638133393");
  code.SetWSArea(true);
  const QStringList place = Objects().at(0).section(u';', 1, 1).split(u',');
  const QImage label =
      Render(code, {.Zoom = kDotsPerMM * 25.4 / ScreenPixelsPerInch, .Size = {2400, 1600}});
  const auto isInked = [&](double x, double y) {
    return IsInked(label, qRound(x * kDotsPerMM), qRound(y * kDotsPerMM));
  };
  constexpr double kNear = 0.1;
  const double left = place[0].toDouble();
  const double top = place[1].toDouble();
  const double bottom = top + place[4].toDouble();
  const double middle = (top + bottom) / 2;
  EXPECT_TRUE(isInked(left + kNear, middle) && !isInked(left - kNear, middle));
  EXPECT_TRUE(isInked(left + kNear, top + kNear) && !isInked(left + kNear, top - kNear));
  EXPECT_TRUE(isInked(left + kNear, bottom - kNear) && !isInked(left + kNear, bottom + kNear));
}

TEST_F(Barcodes, KeepTheirRatioInInches) {
  AddCode(bcBarcode_Code39, "AB");
  Label.LayoutProperties().SetMeasuringUnit(TzelMeasuringUnit::zelmuINCH);
  EXPECT_TRUE(Objects().at(0).endsWith(",0.0098,2;AB"));
}

TEST_F(Barcodes, AreAlignedAlongTheirOwnDirection) {
  TzelBarcode& code = AddCode(bcBarcode_Code128, "12");
  const auto bars = code.BarcodePart().GetBounds().Height() / CoordsPixelsPerMMConvertValue;
  code.SetAlignment(TAlignment::taRightJustify);
  code.SetRotation(90);
  MoveRefPoint(code, {30 + bars, 5});
  code.SetMaxWidth(40);
  const QString line = Objects().at(0);
  // The quiet zone lies between the bars and the reference point.
  EXPECT_TRUE(line.startsWith("B:B;30,47.5,90,") && line.endsWith(";[J:r40]12"))
      << line.toStdString();
}

TEST_F(Barcodes, HoldTheDataOfRecordsAsOnTheScreen) {
  TzelDatasource& source = AddRecords({{" A 1 ", ""}, {"B", "0123456 "}, {"C", "none"}});
  const auto add = [&](TzelBarcodeType type, const char* name, const char* field) {
    auto& code = dynamic_cast<TzelBarcode&>(*Label.AddBarCodeObject(ClassOf(type)));
    code.SetName(name);
    Link(code, source, field);
  };
  add(bcBarcode_Code128, "Trimmed", "A");
  add(bcBarcode_Code39, "Whole", "A");
  add(bcBarcode_PZN, "Drug", "B");
  add(bcBarcode_CodablockF, "Block", "B");
  Qty.RecordFrom = 1;
  Qty.RecordTo = 2;
  const QStringList lines = Lines();
  const auto line = [&](const char* name) { return lines.filter("B:" + QString(name)).value(0); };
  EXPECT_TRUE(line("Trimmed").endsWith(";A 1"));
  EXPECT_TRUE(line("Whole").endsWith("; A 1 "));
  EXPECT_TRUE(line("Drug").endsWith(",2.5;"));
  // The field is empty, but its command already states the height of a row.
  EXPECT_TRUE(line("Block").endsWith(",codablockf,2,0.25,2;")) << line("Block").toStdString();
  // The empty barcode had no quiet zone, so the next one starts at another position.
  EXPECT_THAT(LinesOf(1).replaceInStrings(QRegularExpression(";.*;"), ";"),
              ElementsAre("R Trimmed;B", "R Whole;B", "B:Drug$1;-01234562",
                          "T:Drug$1T;[J:c39.88]PZN - [Drug$1,2]", "B:Block$1;0123456", "A 1"));
  Qty.RecordTo = 3;
  EXPECT_THROW(Translate(), EzelException);
  dynamic_cast<TzelBarcode&>(*Label.ShapeByName("Drug")).SetInvisible(true);
  EXPECT_EQ(Translate(), kExportDone);
  // This also applies if the printer takes the data from a text.
  Link(AddCode(bcBarcode_Interleaved2of5, "12"), Showing(source, "B"));
  EXPECT_THROW(Translate(), EzelException);
}

// On the label a code keeps its bottom edge when it grows, but the printer draws from the top edge.
// So each height needs its own field.
TEST_F(Barcodes, OfTwoDimensionsGetAFieldForEachHeightThatOccurs) {
  TzelDatasource& records = AddRecords({{"short"}, {QString(90, 'x')}, {"small"}, {""}});
  TzelText& text = AddText("T", "");
  for (const TzelBarcodeType type :
       {bcBarcode_QR, bcBarcode_DataMatrix, bcBarcode_Aztec, bcBarcode_PDF417}) {
    TzelBarcode& code = AddCode(type, "a");
    Link(code, records, "A");
    Link(text, code);
    const QStringList updates = Updates();
    const auto topOf = [](const QString& lines) { return lines.section(u',', 1, 1).toDouble(); };
    EXPECT_THAT(updates.value(0).toStdString(),
                ::testing::MatchesRegex(R"(R B;\|B:B\$1;.*;x+\|R T;\[B\$1\]\|A 1)"));
    EXPECT_LT(topOf(updates.value(0)), topOf(LinesOf(0).filter("B:B;").value(0)));
    EXPECT_THAT(updates.mid(1), ElementsAre("R B$1;|R B;small|R T;[B]|A 1", "R B;|A 1"));
  }
}

TEST_F(Barcodes, GetTheValueWhereTheirSourceHoldsOtherData) {
  TzelText& source = AddText("S", "");
  const struct {
    TzelBarcodeType Type;
    const char* Source;
    const char* Sent;
    const char* Copied;
  } cases[] = {{bcBarcode_ITF14, "0400638133393", "[S]", "[B]"},
               {bcBarcode_ITF14, "04006381333931", "0400638133393", "04006381333931"},
               {bcBarcode_HIBC, "+A123E", "+A123", "+A123E"},
               {bcBarcode_HIBC, "+A1234", "[S]", "[B]"},
               {bcBarcode_PZN, "1234567", "-12345678", "12345678"},
               {bcBarcode_EAN_13, "4006381333930", "4006381333931", "4006381333930"},
               {bcBarcode_UPC_E0, "012000003450", "012000003455", "012000003450"},
               {bcBarcode_Code128, "AB", "[S]", "[B]"}};
  for (const auto& [type, text, sent, copied] : cases) {
    source.SetText(text);
    TzelBarcode& code = AddCode(type, "1");
    Link(code, source);
    TzelText& copy = Showing(code);
    EXPECT_EQ(Objects().filter("B:B;").value(0).section(u';', -1), sent);
    EXPECT_EQ(Objects().last(), Shown(copied));
    copy.Destroy();
  }
}

TEST_F(Barcodes, OfAShippingUnitGetTheirWholeNumberFromTheComputer) {
  const auto sent = [this] { return Objects().filter("B:B;").value(0).section(u';', -1); };
  Link(AddCode(bcBarcode_EAN_18, "1"), Add<TzelPrompt>("P"));
  EXPECT_EQ(sent(), "(00)[P]");

  auto& counter = Add<TzelCounter>("N");
  counter.SetMaxValue(99999999999999999);
  counter.SetCurrentValue(34012345000000000);
  Link(AddCode(bcBarcode_EAN_18, "1"), counter);
  Qty.Quantity = 2;
  EXPECT_THAT(Updates(), ElementsAre("R B;(00)340123450000000017|A 1"));

  Qty.Quantity = 1;
  TzelBarcode& code = AddCode(bcBarcode_EAN_18, "1");
  code.SetPrefix("3401234");
  Link(code, Showing(AddRecords({{"5000000000"}, {"50000000017"}}), "A"));
  EXPECT_EQ(sent(), "(00)340123450000000000");
  EXPECT_THAT(Updates(), ElementsAre("R T;50000000017|R B;(00)340123450000000017|A 1"));
}

// One counter's number in 43 ends like the check character of the digits before it.
TEST_F(Barcodes, OfAMedicalProductKeepTheLastDigitOfACounter) {
  auto& counter = Add<TzelCounter>("N");
  counter.SetCurrentValue(11);
  Link(AddCode(bcBarcode_HIBC, "1"), counter);
  Qty.Quantity = 2;
  EXPECT_THAT(Updates(), IsEmpty());
  EXPECT_TRUE(LinesOf(0).filter("B:B;").value(0).endsWith(";[N]"));
}

TEST_F(Barcodes, HoldNothingWhenTheTextThatTheyFollowIsEmpty) {
  TzelText& text = Showing(AddRecords({{"1"}, {""}, {"2"}}), "A");
  for (const auto& [type, data] :
       {std::pair(bcBarcode_Code128, "+[T]"), {bcBarcode_HIBC, "+[T]"}, {bcBarcode_QR, "+[T]"}}) {
    TzelBarcode& code = AddCode(type, "1");
    code.SetPrefix("+");
    Link(code, text);
    EXPECT_THAT(Updates(), ElementsAre("R T;|R B;|A 1", QString("R T;2|R B;%1|A 1").arg(data)));
    EXPECT_TRUE(LinesOf(0).filter("B:B;").value(0).endsWith(data));
  }
}

TEST_F(Barcodes, WhoseCheckDigitThePrinterLacksAreCountedByTheComputer) {
  auto& counter = Add<TzelCounter>("N");
  counter.SetMaxValue(9999999);
  counter.SetCurrentValue(1234567);
  Link(AddCode(bcBarcode_PZN, "1"), counter);
  Qty.Quantity = 2;
  EXPECT_THAT(Updates(), ElementsAre("R B;-12345684|A 1"));

  // The value is entered at the printer, which cannot check or complete it.
  auto& prompt = Add<TzelPrompt>("P");
  for (const TzelBarcodeType type : {bcBarcode_PZN, bcBarcode_HIBC, bcBarcode_ITF14}) {
    Link(AddCode(type, "1"), prompt);
    EXPECT_TRUE(Objects().filter("B:B;").value(0).endsWith("[P]"));
    EXPECT_THAT(Done.Messages, Contains(::testing::Truly([](const QString& message) {
                  return message.startsWith("The barcode 'B' gets its number on the printer");
                })));
  }
}

// The printer writes a counter as long as its maximum, and takes the last digit of a full number
// for the check digit.
TEST_F(Barcodes, GetNoMoreDigitsOfACounterThanTheyHaveBeforeTheirCheckDigit) {
  auto& counter = Add<TzelCounter>("N");
  TzelText& text = Showing(counter, "T");
  const struct {
    TzelBarcodeType Type;
    qulonglong MaxValue;
    const char* Data;
  } cases[] = {{bcBarcode_EAN_8, 9999999, "[N]"},
               {bcBarcode_EAN_8, 99999999, "[N,2]"},
               {bcBarcode_EAN_13, 99999999999999, "[N,3]"},
               {bcBarcode_Code128, 99999999, "[N]"}};
  for (const auto& [type, maxValue, data] : cases) {
    counter.SetMaxValue(maxValue);
    counter.SetCurrentValue(8);
    TzelBarcode& code = AddCode(type, "1");
    Link(code, counter);
    EXPECT_TRUE(Objects().filter("B:B;").value(0).endsWith(data)) << data;
    Link(code, text);
    EXPECT_TRUE(Objects().filter("B:B;").value(0).endsWith(QString(data).replace('N', 'T')));
  }
  // This number has its check digit already.
  counter.SetMaxValue(99999999);
  counter.SetCurrentValue(96385074);
  Link(AddCode(bcBarcode_EAN_8, "1"), counter);
  EXPECT_TRUE(Objects().filter("B:B;").value(0).endsWith("[N]"));
}

TEST_F(Barcodes, AreVerifiedOnlyWhenTheyAreWhole) {
  TzelBarcode& code = AddCode(bcBarcode_Code128, "12");
  TzelBCVerifier& verifier = Label.GetBCVerifier();
  verifier.SetLinkedShape(&code);
  verifier.SetDistance(5);
  verifier.SetReadTimeout(200);
  EXPECT_EQ(Command(), "CODE128+GOODBAD5:200,H,0.25;12");
  code.SetTop(49);
  EXPECT_EQ(Command(), "CODE128,H,0.25;12");
}

// At 203 dpi, the printer makes 3 dots of 2.64, so this barcode becomes 4 mm wider.
TEST_F(Barcodes, ArePicturesWhereTheirWholeDotsWouldCoverTheirNeighbours) {
  const TStandaloneServices services;
  UsePrinter(kModel203);
  auto& code = AddCode<TzelBC_EAN13>(bcBarcode_EAN_13, "400638133393");
  code.SetNarrowElement(0.33f);
  const auto isPicture = [this] { return !Objects().filter("I:B;").isEmpty(); };
  EXPECT_FALSE(isPicture());
  TzelText& text = AddText("T", "3.49", {46, 25});
  EXPECT_TRUE(isPicture());
  // Bars that are aligned to their right edge do not grow towards the text.
  code.SetAlignment(TAlignment::taRightJustify);
  EXPECT_FALSE(isPicture());
  code.SetAlignment(TAlignment::taLeftJustify);
  // Nor do they lose anything at the left edge of the label.
  code.SetLeft(1);
  EXPECT_FALSE(isPicture());
  code.SetLeft(10);

  // These need the printer's own barcode.
  text.SetText("[B]");
  EXPECT_FALSE(isPicture());
  text.SetText("3.49");
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  EXPECT_FALSE(isPicture());
  Qty.OutputMode = TzelOutputMode::Print;
  Label.GetBCVerifier().SetLinkedShape(&code);
  EXPECT_FALSE(isPicture());
  Label.GetBCVerifier().SetLinkedShape(nullptr);
  EXPECT_TRUE(isPicture());
  Link(code, Add<TzelCounter>("N"));
  EXPECT_FALSE(isPicture());
}

TEST_F(Barcodes, BecomePicturesWithoutABackgroundWhenARecordMakesThemTooLong) {
  UsePrinter(kModel203);
  TzelBarcode& code = AddCode(bcBarcode_Code128, "1");
  code.SetNarrowElement(0.33f);
  code.SetDrawTransparent(false);
  code.Brush().SetColor(clSilver);
  AddText("T", "x", {46, 25});
  Link(code, AddRecords({{"1"}, {"12345678901234"}}), "A");
  EXPECT_THAT(Updates().value(0).toStdString(), ::testing::MatchesRegex("R B;.I:B.1;.*"));
  const QImage picture = DecodeImg(DownloadsOf(Export.GetImageStream(1)).at(0).File);
  constexpr int kQuietZone = 26;  // in dots
  EXPECT_LT(InkBox(picture).right(), picture.width() - kQuietZone);
}

TEST_F(Barcodes, ThatTheBoardLacksAreReported) {
  UseBoard(3);
  AddCode(bcBarcode_QR, "a");
  EXPECT_THAT(Objects(), IsEmpty());
  EXPECT_TRUE(Done.Messages.value(0).endsWith("' barcode is not supported by this CPU"));
  UseBoard(4);
  AddCode<TzelBC_DataMatrix>(bcBarcode_DataMatrix, "a",
                             [](auto& code) { code.SetSize(TzelDMSizes::zeldmSize12x12); });
  EXPECT_EQ(Command(), "datamatrix,1;a");
  EXPECT_EQ(Done.Messages.size(), 1);
}

TEST_F(Barcodes, OfAMedicalProductWarnWhenTheyLackTheirCheckCharacter) {
  for (const auto& [data, warnings] : {std::pair("+A123E", 0), {"+A1234", 1}}) {
    AddCode(bcBarcode_HIBC, data);
    EXPECT_TRUE(Command().endsWith(";+A123"));
    EXPECT_EQ(Done.Messages.size(), warnings);
  }
}

// Invalid data prints a text instead of bars, for example when the data comes from the printer.
TEST_F(Barcodes, WithoutBarsAreCentredLikeOthers) {
  AddCode(bcBarcode_EAN_128, "no data").SetAlignment(TAlignment::taCenter);
  EXPECT_TRUE(Objects().at(0).endsWith(";[J:c20]no data"));
}

TEST_F(Barcodes, APZNGetsItsLineAsAText) {
  AddCode(bcBarcode_PZN, "12345678");
  EXPECT_THAT(
      Objects().at(1).toStdString(),
      ::testing::MatchesRegex(R"(T:BT;10,[0-9.]+,0,3,[0-9.]+;\[J:c[0-9.]+\]PZN - \[B,2\])"));
  EXPECT_EQ(Done.Messages.size(), 1);
}

TEST_F(Barcodes, OfTheWizardArePutTogetherByThePrinter) {
  TzelBarcode& code = AddCode(bcBarcode_EAN_128, "");
  auto& counter = Add<TzelCounter>("N");
  Link(AddItem(code, {.AI = "01",
                      .MaxLength = 14,
                      .FixedLength = true,
                      .IsNumeric = true,
                      .CheckDigit = "MOD10"}),
       counter);
  Link(AddItem(code, {.AI = "10"}), AddRecords({{"a"}, {"b"}}), "A");
  EXPECT_THAT(Objects().mid(1, 3),
              ElementsAre(Hidden("B$A0", "0000000000000"), Hidden("B$A1", "[LEN:N]"),
                          Hidden("B$A2", "[-:13,B$A1]")));
  EXPECT_THAT(Updates(), ElementsAre("R B;(01)[B$A0,1,B$A2][N][MOD10:N](10)b|A 1"));

  counter.SetMaxValue(999'999'999'999'999);  // the data element has room for 13 digits, not 15
  EXPECT_EQ(Objects().value(1), Hidden("B$A", "[N,3]"));
  EXPECT_THAT(Updates(), ElementsAre("R B;(01)[B$B0,1,B$B2][B$A][MOD10:B$A](10)b|A 1"));

  Qty.PrintDatabase = false;
  const std::pair<TzelBarcodeWizardMode, const char*> modes[] = {
      {TzelBarcodeWizardMode::bcwFact, "[)>[U:RS]06[U:GS]S[N][U:GS]Px[U:RS][U:EOT]"},
      {TzelBarcodeWizardMode::bcwSMS, "SMSTO:[N]:x"},
      {TzelBarcodeWizardMode::bcwvCard,
       "BEGIN:VCARD[U:LF]TEL:[N][U:LF]N:;;;;[U:LF]ADR;WORK:;;;;;x;[U:LF]END:VCARD"}};
  for (const auto& [mode, data] : modes) {
    TzelBarcode& qr = AddCode(bcBarcode_QR, "");
    qr.GetBCConstruction().SetWizardMode(mode);
    Link(AddItem(qr, {.AI = "S", .vCardTag = "TEL:"}), counter);
    AddItem(qr, {.AI = "P", .Data = "x", .vCardTag = "ADR;WORK:;;", .vCardIndexInTag = 4});
    EXPECT_EQ(Objects().last().section(u';', 2), data);
  }
}

TEST_F(Barcodes, GS1TakesADateAsYearMonthAndDayWhateverTheLabelShows) {
  auto& date = Add<TzelDateTime>("DT");
  date.DayOffset().SetEnabled(true);
  date.DayOffset().SetOffset(14);
  TzelBarcode& code = AddCode(bcBarcode_EAN_128, "");
  Link(AddItem(code, {.AI = "17", .MaxLength = 6, .FixedLength = true, .IsNumeric = true}), date);
  const std::tuple<const char*, const char*, const char*> formats[] = {
      {"dd.mm.yyyy", "yyMMdd", "[YY:14,0,0][MONTH02:14,0,0][DAY02:14,0,0]"},
      {"ddmmyy", "yyMMdd", "[YY:14,0,0][MONTH02:14,0,0][DAY02:14,0,0]"},
      {"mm/yyyy", "yyMM00", "[YY:14,0,0][MONTH02:14,0,0]00"},
      {"yyyymm", "yyMM00", "[YY:14,0,0][MONTH02:14,0,0]00"}};
  for (const auto& [format, shown, sent] : formats) {
    date.SetDefaultFormat(format);
    EXPECT_EQ(code.GetText(), "(17)" + QDate::currentDate().addDays(14).toString(shown)) << format;
    EXPECT_EQ(Objects().last().section(u';', 2), QString("(17)") + sent);
  }
  // A date format that puts other digits behind year and month is kept as it is, since the user may
  // want the month's first day.
  date.SetDefaultFormat("yymm01");
  EXPECT_EQ(code.GetText(), "(17)" + date.GetText());
  EXPECT_THAT(Objects().last().section(u';', 2).toStdString(), ::testing::EndsWith("[DT]"));

  // Some elements also hold the time.
  date.SetDefaultFormat("dd.mm.yyyy");
  AddItem(code, {.AI = "7003", .MaxLength = 10, .FixedLength = true, .IsNumeric = true});
  Link(code.GetBCConstruction().GetItem(1), date);
  EXPECT_TRUE(
      Objects().last().endsWith("(7003)[YY:14,0,0][MONTH02:14,0,0][DAY02:14,0,0][H024][MIN]"));
  code.GetBCConstruction().Delete(1);

  Link(code.GetBCConstruction().GetItem(0), AddText("Until", "2031-12-30"));
  EXPECT_EQ(Objects().last().section(u';', 2), "(17)311230");
  Link(code.GetBCConstruction().GetItem(0), AddRecords({{"2031-12-30"}, {"2031-12-31"}}), "A");
  EXPECT_THAT(Updates(), ElementsAre("R B;(17)311231|A 1"));
}

TEST_F(Barcodes, GS1GetsTheFieldsThatOnlyALaterRecordNeeds) {
  TzelText& date = Showing(AddRecords({{"2031-12-30"}, {"311231"}}), "A");
  TzelBarcode& code = AddCode(bcBarcode_EAN_128, "");
  Link(AddItem(code, {.AI = "17", .MaxLength = 6, .FixedLength = true, .IsNumeric = true}), date);
  EXPECT_THAT(
      Updates(),
      ElementsAre("R T;311231|" + Hidden("B$A0", "000000") + '|' + Hidden("B$A1", "[LEN:T]") + '|' +
                  Hidden("B$A2", "[-:6,B$A1]") + "|R B;(17)[B$A0,1,B$A2][T]|A 1"));
}

}  // namespace
}  // namespace orv::testing
