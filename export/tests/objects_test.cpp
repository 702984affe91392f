#include "export/tests/export_fixture.h"
#include "model/document/groups/group.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/polygon.h"

namespace orv::testing {
namespace {

using enum TAlignment;
using Texts = ExportTest;

TEST_F(Texts, NameTheirEffects) {
  using enum TFontStyle;
  TzelText& text = AddText("T", "Nut");
  text.Font().SetStyle({fsBold, fsItalic, fsUnderline});
  text.SetKerning(true);
  text.SetSqueeze(80);
  text.SetTracking(0.5f);
  text.SetInvisible(true);
  EXPECT_THAT(Objects(), ElementsAre("T:T;10,20,0,5,4,b,s,u,k,q80,m0.5;[I]Nut"));
}

TEST_F(Texts, HaveAFrameWhenNegative) {
  TzelText& text = AddText("T", "Nut");
  text.SetNegative(true);
  text.SetTextFrame({.Down = 1, .Left = 2, .Right = 3});
  const QString width = QString::number(std::round(text.GetWidth() * 100) / 100);
  EXPECT_THAT(Objects(), ElementsAre("T:T;12,20,0,3,4,n,fd1,fl2,fr3;[J:l" + width + "]Nut"));
}

TEST_F(Texts, EndOrAreCentredAtTheirReferencePoint) {
  const struct {
    TAlignment Alignment;
    float Rotation;
    float MaxWidth;
    const char* Line;
  } cases[] = {{taLeftJustify, 90, 0, "30,20,90,3,4;"},
               {taLeftJustify, 0, 25, "30,20,0,3,4;[J:l25]"},
               {taRightJustify, 0, 0, "0,20,0,3,4;[J:r30]"},
               {taRightJustify, 0, 25, "5,20,0,3,4;[J:r25]"},
               {taRightJustify, 90, 0, "30,50,90,3,4;[J:r30]"},
               {taRightJustify, 180, 40, "70,20,180,3,4;[J:r40]"},
               {taCenter, 0, 0, "0,20,0,3,4;[J:c60]"},
               {taCenter, 270, 20, "30,10,270,3,4;[J:c20]"}};
  for (const auto& [alignment, rotation, maxWidth, line] : cases) {
    TzelText& text = AddText("T", "Nut");
    text.SetAlignment(alignment);
    text.SetRotation(rotation);
    MoveRefPoint(text, {30, 20});
    text.SetMaxWidth(maxWidth);
    EXPECT_THAT(Objects(), ElementsAre(QString("T:T;") + line + "Nut"));
    text.Destroy();
  }
}

TEST_F(Texts, TurnWithThePrint) {
  AddText("T", "a");
  const char* const places[] = {"10,20,0", "20,90,90", "90,30,180", "30,10,270"};
  for (int quarter = 0; const char* const place : places) {
    Printer().SetPrintImageRotation(static_cast<TzelDevicesRotations>(quarter++));
    EXPECT_THAT(Objects(), ElementsAre(QString("T:T;") + place + ",3,4;a"));
  }
  Printer().SetPrintImageRotation({});
  Label.LayoutProperties().SetLayoutOrientation(TzelLayoutOrientation::zelLayLandscape);
  EXPECT_THAT(Objects(), ElementsAre("T:T;20,40,90,3,4;a"));
}

TEST_F(Texts, GoToTheColorHeadByTheirColorOrTheirLayer) {
  UsePrinter(kColorModel).SetHeadsOffsetX(0.5);
  AddText("Negative", "a").SetNegative(true);
  AddText("Red", "a", {10, 30}).Brush().SetColor(clRed);
  TZWDeLayer& layer = *Label.GetLayer(Label.CreateNewLayer());
  Label.SetActiveLayer(&layer);
  AddText("OnRed", "a");
  layer.ObjectsDefaultProperties().Pen.Color = clRed;
  const QStringList lines = Objects();
  EXPECT_TRUE(lines[0].startsWith("T:Negative;10,20,"));
  EXPECT_THAT(lines.mid(1), ElementsAre("T:Red;110.5,30,0,3,4;a", "T:OnRed;110.5,20,0,3,4;a"));
}

// Removes the positions, which depend on the font.
QStringList Contents(QStringList lines) {
  return lines.replaceInStrings(QRegularExpression(";10,[0-9.]+,0,3,4;"), "=");
}

TEST_F(Texts, KeepTheirValueApartFromPrefixAndSuffix) {
  TzelText& text = AddText("T", "one\ntwo");
  text.SetPrefix("<");
  text.SetSuffix(" kg");
  Showing(AddText("Source", "a\nb"), "Copy");
  EXPECT_THAT(Contents(Objects()),
              ElementsAre("T:T=[I]one", "T:Ta=<[T]", "T:Tb=[I]two", "T:Tc=[Tb] kg", "T:Source=a",
                          "T:Sourcea=b", "T:Copy=[Source]", "T:Copya=[Sourcea]"));
}

// Texts from PDF files and web pages have separate accents and soft hyphens.
TEST_F(Texts, KeepTheirPrefixAndSuffixBesideAPrintersValue) {
  TzelText& text = Showing(Add<TzelCounter>("N"));
  Showing(text, "Copy");
  const std::tuple<const char*, const char*, QStringList> cases[] = {
      {"Gro\u0308\u00dfe: ",
       " ar\u00adticles",
       {"T:T=[I][N]", "T:Ta=Gr\u00f6\u00dfe: [T] articles"}},
      {"Lot\nNo. ", "", {"T:Ta=Lot", "T:T=[I][N]", "T:Tb=No. [T]"}},
      {"Lot\n", "\nkg\n", {"T:Ta=Lot", "T:T=[N]", "T:Tb=kg"}},
      {"Lot[U:LF]", " kg", {"T:Ta=Lot", "T:T=[I][N]", "T:Tb=[T] kg"}}};
  for (const auto& [prefix, suffix, lines] : cases) {
    text.SetPrefix(prefix);
    text.SetSuffix(suffix);
    EXPECT_EQ(Contents(Objects()).mid(1), lines + QStringList("T:Copy=[T]"));
  }
}

// An empty value has no line of its own behind such a prefix.
TEST_F(Texts, ShowAValueThatWasEmptyOnTheFirstLabel) {
  TzelText& text = Showing(Showing(AddRecords({{""}, {"a"}}), "A", "Source"));
  text.SetPrefix("Lot\n");
  Showing(text, "Copy");
  EXPECT_EQ(Objects().last(), "T:Copy;10,20,0,3,4;[T]");
  EXPECT_EQ(LinesOf(1).at(LinesOf(1).size() - 2), "R Copy;[Tb]");
  EXPECT_TRUE(LinesOf(1).at(LinesOf(1).size() - 3).startsWith("T:Tb;"));
}

TEST_F(Texts, HaveBlanksForTabsUnlikeTheBarcodesThatFollowThem) {
  Link(Add<TzelBC_QR>("B"), Showing(AddRecords({{"a\tb"}, {"c\td"}}), "A"));
  EXPECT_THAT(Updates(), ElementsAre("R T;c d|R B;c\td|A 1"));
  EXPECT_THAT(LinesOf(0), Contains(Shown("a b")));
}

TEST_F(Texts, ThatAreBrokenIntoLinesAreWholeWhereTheyAreReferredTo) {
  TzelText& text = AddText("T", "one two");
  text.SetMaxWidth(9);
  Showing(text, "Copy");
  Link(Add<TzelBC_QR>("B"), text);
  const QStringList lines = Objects();
  ASSERT_EQ(lines.size(), 4);
  EXPECT_TRUE(lines[1].endsWith("]two") && lines[2].endsWith(";one two") &&
              lines[3].endsWith(";one two"))
      << lines.join('|').toStdString();
}

TEST_F(Texts, GainAndLoseLinesFromRecordToRecord) {
  Showing(AddRecords({{"a"}, {"b\nc\nd"}, {"e\nf"}, {"g"}}), "A").SetSuffix("!");
  EXPECT_THAT(Contents(Updates()),
              ElementsAre("R T;b|R Ta;[T]|T:Tb=c|T:Tc=[I]d|T:Td=[Tc]!|A 1",
                          "R T;e|R Tb;f!|R Tc;|R Td;[Tc]|A 1", "R T;g|R Ta;[T]!|R Tb;|A 1"));
}

TEST_F(Texts, FollowWhatTheyReferToAlsoOutOfGroups) {
  TzelText& text = AddText("T", "x");
  auto& counter = Add<TzelCounter>("N");
  Link(text, counter);
  text.GetMask().SetDigits(5);
  text.GetMask().SetDigitsAfterComma(1);
  const TSkipDefaults keepFont(*Label.GetActiveLayer());
  auto& group = Add<TzelGroup>();
  group.Add(text);
  group.SetVisible(false);
  Label.GetActiveLayer()->BringToFront(counter);
  EXPECT_THAT(Objects(),
              ElementsAre("T:N;0,0,0,3,3;[SER:000000][WINF][I]", Shown("[*:1,N][C:0][D:5,1]")));
}

TEST_F(Texts, GetFromThePrinterOnlyTheFormatsThatItKnows) {
  TzelText& price = AddText("P", "1.234,50", {10, 10});
  TzelText& text = Showing(price);
  text.GetMask().SetDigitsAfterComma(2);
  EXPECT_EQ(Objects().last(), Shown(text.GetText()));

  auto& counter = Add<TzelCounter>("N");
  counter.SetCurrentValue(1234);
  Link(text, counter);
  text.GetMask().Clear();
  text.GetMask().SetMask("000-000");
  Qty.Quantity = 2;
  EXPECT_TRUE(Updates().at(0).startsWith("R T;"));
  EXPECT_EQ(text.GetText(), "001-236");

  // Text with a number in it is no number.
  auto& formula = Add<TzelFormula>("F");
  Link(AddStep(formula, TzelOperationType::optConcat, {"Lot ", ""}).Operands().GetItem(1), counter);
  TzelText& lot = Showing(formula, "Lot");
  Link(text, lot);
  text.GetMask().Clear();
  text.GetMask().SetDigits(2);
  EXPECT_EQ(Objects().last(), Shown("[Lot]"));
  Link(text, counter);
  lot.Destroy();

  // Only the printer knows how many labels there will be.
  Qty.AskQuantity = true;
  text.GetMask().Clear();
  text.SetMaxWidth(30);
  const QString native = "T:T;10,20,0,3,4;[J:l30][N]";
  EXPECT_EQ(Objects().last(), native);
  text.SetPrefix("Lot\n");
  EXPECT_EQ(Objects().last(), "T:T;10,24.6,0,3,4;[J:l30][N]");
  text.SetPrefix({});
  const TStandaloneServices services;
  Qty.AskQuantity = false;
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  EXPECT_THAT(Objects(), ::testing::Contains(native));
}

// The printer writes such numbers as long as the counter's maximum, and cannot calculate with them.
TEST_F(Texts, ShowNumbersWithLettersInTheFormatOfTheirMask) {
  auto& counter = Add<TzelCounter>("N");
  counter.SetKindOfCounter(TzelNumberBase::zelnbHexa);
  counter.SetMaxValue(0xFFFF);
  counter.SetCurrentValue(0x19);
  TzelText& text = Showing(counter);
  text.GetMask().SetDigits(4);
  EXPECT_EQ(Objects().last(), Shown("[N]"));
  Qty.Quantity = 2;
  text.GetMask().SetDigits(3);
  TzelText& follower = Showing(text, "F");
  follower.GetMask().SetDigits(5);
  EXPECT_THAT(Updates(), ElementsAre("R T;01A|R F;0001A|A 1"));
  EXPECT_THAT(LinesOf(0), Contains(Shown("019")));
  EXPECT_THAT(LinesOf(0), Contains(Shown("00019", "F")));
}

TEST_F(Texts, KeepTheirBracketsUnlessThesePrintAField) {
  TzelText& text = AddText("T", "");
  for (const auto& [shown, sent] :
       {std::pair("Size [cm], [2 kg] [DATE]", "Size [U:$5B]cm], [U:$5B]2 kg] [DATE]"),
        {"[T,1,2] [T] [month] [MONTH:1,0,0]", "[T,1,2] [T] [month] [MONTH:1,0,0]"}}) {
    text.SetText(shown);
    EXPECT_THAT(Objects(), ElementsAre(Shown(sent)));
  }
  Link(text, AddRecords({{"SHIRT [XL] [DATE]"}}), "A");
  EXPECT_EQ(Objects()[0], Shown("SHIRT [U:$5B]XL] [DATE]"));
}

TEST_F(Texts, CannotReferToThemselvesByARecord) {
  TzelDatasource& records = AddRecords({{"[T] [Copy,1] [UPPER:Copya] [Other] [Circle]", "[T]"}});
  Showing(Showing(records, "A"), "Copy");
  AddText("Other", "a");
  Showing(records, "B", "Circle");
  const QString value = "[U:$5B]T] [U:$5B]Copy,1] [U:$5B]UPPER:Copya] [Other] [U:$5B]Circle]";
  EXPECT_THAT(Contents(Objects()),
              ElementsAre("T:T=" + value, "T:Copy=[T]", "T:Other=a", "T:Circle=[U:$5B]T]"));
  // The copy gets the value itself here.
  dynamic_cast<TzelText&>(*Label.ShapeByName("T")).SetPrefix("Lot\n");
  EXPECT_THAT(Contents(Objects()), ::testing::IsSupersetOf({"T:Ta=" + value, "T:Copy=" + value}));
}

TEST_F(Texts, ThatHaveToBeBrokenArePicturesAndSoAreTheirCopies) {
  TzelText& text = Showing(AddRecords({{"a"}, {"b"}}), "A");
  text.SetMaxWidth(30);
  Showing(text, "Copy");
  Link(Add<TzelBC_QR>("B"), text);
  Qty.Quantity = 2;
  EXPECT_THAT(Updates().at(0).toStdString(),
              ::testing::MatchesRegex(R"(R T;[0-9]+\|R Copy;[0-9]+\|R B;b\|A 2)"));
  ASSERT_EQ(Done.Messages.size(), 1);
  EXPECT_TRUE(Done.Messages[0].startsWith("Warning: 'T' due to a combination"));
}

// The first record determines the kind of field. A later record that needs a picture makes it one.
TEST_F(Texts, BecomePicturesWithTheFirstRecordThatNeedsOne) {
  TzelDatasource& records = AddRecords({{"a", "a", "a", "a"},
                                        {"Sugar, <B>MILK</B>", "מחיר 12", "wider", "b\nb"},
                                        {"c", "c", "c", "c"}});
  auto& formula = Add<TzelFormula>("F");
  TzelOperandItem& operand =
      AddStep(formula, TzelOperationType::optUpper, {""}).Operands().GetItem(0);
  TzelText& text = Showing(formula);
  text.SetSuffix("!");
  Link(Add<TzelBC_QR>("Copy"), text);
  for (const char* const column : {"A", "B", "C", "D"}) {
    text.SetNegative(*column >= 'C');
    Link(operand, records, column);
    const QStringList updates = Updates();
    EXPECT_THAT(updates.value(0).toStdString(),
                ::testing::MatchesRegex(
                    R"(R F;.+\|R T;\|R Ta;\|I:T\$1;[0-9.,]+;[0-9]+\|R Copy;[^[].*\|A 1)"));
    EXPECT_THAT(updates.value(1).toStdString(),
                ::testing::MatchesRegex(R"(R F;C\|R T\$1;[0-9]+\|.*;C\|A 1)"));
  }
}

// Only a picture can lack the dots that are hidden, so the source's field is emptied.
TEST_F(Texts, KeepTheirValueWhenALaterRecordHidesTheirSource) {
  TzelText& white = AddText("White", "x", {20, 30});
  white.TextFont().SetHeight(10);
  white.Pen().SetColor(clWhite);
  white.Brush().SetColor(clWhite);
  Link(white, AddRecords({{"1"}, {"1234567890123"}}), "A");
  TzelText& source = AddText("Source", "x", {40, 30});
  Label.GetActiveLayer()->BringToFront(white);
  Showing(source, "Copy");
  const QString update = Updates().value(0);
  EXPECT_THAT(update.toStdString(),
              ::testing::MatchesRegex(R"(R Source;\|I:Source\$1;.*\|R Copy;\|I:Copy\$1;.*)"));
}

TEST_F(Texts, ThatAreReferredToByNameKeepTheirField) {
  Showing(AddRecords({{"a"}, {"<B>b</B>"}}), "A");
  AddText("Other", "Lot [T]");
  EXPECT_THAT(Updates(), ElementsAre("R T;b|A 1"));
}

TEST_F(Texts, InRightToLeftScriptsArePicturesUnlessThePrinterAsksForThem) {
  TzelText& text = AddText("T", "12.50");
  text.SetPrefix("מחיר ");
  EXPECT_TRUE(Objects().last().startsWith("I:T;"));

  auto& prompt = Add<TzelPrompt>("P");
  prompt.SetDefaultText("מחיר");
  text.SetPrefix("");
  Link(text, prompt);
  EXPECT_EQ(Objects().last(), Shown("[P]"));
}

class Graphics : public ExportTest {
 protected:
  template <typename T>
  T& AddLine(std::initializer_list<TPointF> points) {
    T& line = Add<T>();
    line.Pen().SetWidth(0.5f);
    for (TPointF p : points) p.MMToInternalUnits(), line.Add(p.x, p.y);
    return line;
  }
  // Adds a box whose outer edges are 10, 10, 30 and 20.
  template <typename T>
  T& AddBox(TColor fill) {
    T& box = Add<T>();
    box.Pen().SetWidth(1);
    box.Brush().AssignRec({fill});
    box.SetBounds(TZWDeUtils::MMToInternalUnits(TRectF(10.5, 10.5, 29.5, 19.5)));
    return box;
  }
};

TEST_F(Graphics, AreThePrintersOwn) {
  AddLine<TzelPolyLine>({{10, 10}, {40, 10}}).SetStartShape(TzelLineShape::zelLshArrowed);
  AddLine<TzelPolyLine>({{10, 30}, {10, 20}, {13, 24}, {3, 24}})
      .SetEndShape(TzelLineShape::zelLshRounded);
  AddBox<TzelRectangle>(clWhite).MoveBy(40 * CoordsPixelsPerMMConvertValue, 0);
  AddBox<TzelRectangle>(clBlack).SetRotation(90);
  AddBox<TzelRectangle>(clBlack).SetInvisible(true);
  AddBox<TzelEllipse>(clWhite).SetRotation(30);
  AddBox<TzelEllipse>(clBlack);
  EXPECT_THAT(Objects(), ElementsAre("G11,10,0;L:29,0.5,a,s", "G10,30,90;L:10,0.5,s",
                                     "G10,20,306.87;L:5,0.5", "G13,24,180;L:10,0.5,s,r",
                                     "G50,10,0;R:20,10,1,1", "G15,25,90;R:20,10[F:100%]",
                                     "G20,15,30;C:10,5,1", "G20,15,0;C:10,5[F:100%]"));
  Printer().SetPrintImageRotation(TzelDevicesRotations::zelPRot270degrees);
  EXPECT_EQ(Objects()[1], "G20,10,0;L:10,0.5,s");
}

TEST_F(Graphics, ThatItCannotDrawArePictures) {
  AddBox<TzelRectangle>(clWhite).SetRoundedRadius(2);
  AddBox<TzelArc>(clWhite);
  AddLine<TzelPolygon>({{10, 10}, {40, 10}, {20, 30}});
  AddLine<TzelPolyBezier>({{10, 10}, {40, 10}});
  AddLine<TzelPolyLine>({{10, 10}, {40, 10}}).Pen().SetStyle(TPenStyle::psDash);
  AddBox<TzelRectangle>(clBlack).Brush().SetStyle(TBrushStyle::bsCross);
  AddBox<TzelEllipse>(clSilver);
  TzelText& text = AddText("T", "two lines");
  text.SetNegative(true);
  text.SetMaxWidth(10);
  EXPECT_EQ(Objects().filter(QRegularExpression("^I:")).size(), 8);
  EXPECT_EQ(DownloadsOf(Export.GetImageStream(0)).size(), 8u);
}

TEST_F(Graphics, GoToTheColorHeadByTheirColorAlsoAsPictures) {
  UsePrinter(kColorModel);
  AddBox<TzelArc>(clWhite).Pen().SetColor(clRed);
  AddLine<TzelPolyBezier>({{10, 10}, {40, 10}}).Pen().SetColor(clRed);
  AddLine<TzelPolyLine>({{10, 10}, {40, 10}})
      .Pen()
      .AssignRec({.Color = clRed, .Style = TPenStyle::psDash});
  AddBox<TzelArc>(clWhite);
  auto& code = Add<TzelBC_QR>("Code");
  code.SetText("a");
  code.SetInverted(true);
  MoveRefPoint(code, {10, 30});
  EXPECT_THAT(
      Objects().replaceInStrings(QRegularExpression("[.,].*"), ""),
      ElementsAre("I:Arc1;109", "I:PolyBezier1;109", "I:Polyline1;109", "I:Arc2;9", "I:Code;5"));
}

TEST_F(Graphics, OfTwoColorsGoToBothHeads) {
  UsePrinter(kColorModel);
  AddBox<TzelRectangle>(clRed);
  AddBox<TzelEllipse>(clRed);
  TzelRectangle& bare = AddBox<TzelRectangle>(clRed);
  bare.Pen().SetStyle(TPenStyle::psClear);
  const QStringList lines = Objects();
  EXPECT_EQ(lines.filter(QRegularExpression("^I:")).size(), 4);
  EXPECT_EQ(lines.last(), "G110.5,10.5,0;R:19,9[F:100%]");
}

// The label is 100 mm wide. Everything to the right of it belongs to the print head for red.
TEST_F(Graphics, AreCutAtTheEdgesBetweenTheHeadsOfAColorPrinter) {
  UsePrinter(kColorModel).SetPictureFormat(TzelDirectDevicePictureFormat::zeldpfPNG);
  AddBox<TzelRectangle>(clBlack).MoveBy(80 * CoordsPixelsPerMMConvertValue, 0);
  AddLine<TzelPolyLine>({{90, 10}, {140, 10}});
  AddText("T", "beyond the edge", {90, 20});
  AddBox<TzelRectangle>(clBlack);
  const QStringList lines = Objects();
  EXPECT_EQ(lines.filter(QRegularExpression("^G")), QStringList("G10,10,0;R:20,10[F:100%]"));
  for (const TDownload& download : DownloadsOf(Export.GetImageStream(0))) {
    const QString command = lines.filter(download.Name()).value(0);
    const double left = command.section(u';', -2, -2).section(u',', 0, 0).toDouble();
    const QImage picture = QImage::fromData(download.File);
    EXPECT_LE(std::fmod(left, 100) + picture.width() * 25.4 / 300, 100) << command.toStdString();
  }
}

TEST_F(Graphics, OfTextsAreCutThereUnlessThePrinterAsksForThem) {
  UsePrinter(kColorModel);
  TzelText& text = AddText("T", "x", {99, 20});
  Link(text, Add<TzelCounter>("N"));
  EXPECT_TRUE(Objects().last().startsWith("I:T;"));
  Link(text, Add<TzelPrompt>("P"));
  EXPECT_EQ(Objects().last(), "T:T;99,20,0,3,4;[P]");
}

TEST_F(Graphics, OfWhiteLettersGoToTheHeadOfTheirEdge) {
  UsePrinter(kColorModel);
  TzelText& text = AddText("T", "x");
  text.Brush().SetColor(clWhite);
  for (const auto& [edge, place] : {std::pair(clBlack, "I:T;9"), {clRed, "I:T;109"}}) {
    text.Pen().SetColor(edge);
    EXPECT_TRUE(Objects().last().startsWith(place)) << Objects().last().toStdString();
  }
}

TEST_F(Graphics, WithoutInkAreLeftOut) {
  for (const TZWDePenRec& pen : {TZWDePenRec{.Style = TPenStyle::psClear}, {.Color = clWhite}}) {
    AddBox<TzelRectangle>(clWhite).Pen().AssignRec(pen);
    AddLine<TzelPolyLine>({{10, 10}, {40, 10}}).Pen().AssignRec(pen);
  }
  EXPECT_THAT(Objects(), IsEmpty());
}

}  // namespace
}  // namespace orv::testing
