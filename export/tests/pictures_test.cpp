#include <QDir>
#include <QPainter>

#include "base/safe_file.h"
#include "base/testing/shell.h"
#include "drawing/pictures/formats/img_codec.h"
#include "export/tests/export_fixture.h"
#include "model/document/groups/pack.h"
#include "model/document/prompts/prompt.h"
#include "model/document/widgets/counter.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/testing/rendering.h"

namespace orv::testing {
namespace {

constexpr double kDotsPerMM = 300 / 25.4;

// Returns a picture of 27 by 20 dots. It is black, with a white corner and a row of bytes that are
// ESC in the IMG format.
QImage Flag() {
  QImage image(27, 20, QImage::Format_RGB32);
  image.fill(Qt::black);
  QPainter(&image).fillRect(0, 0, 10, 5, Qt::white);
  for (int x = 0; x < 24; ++x)
    image.setPixelColor(x, 10, 0x1B >> (7 - x % 8) & 1 ? Qt::black : Qt::white);
  return image;
}

class Pictures : public ExportTest {
 protected:
  TzelPicture& AddDots(const QString& name, const QImage& image, TPointF at = {10, 20}) {
    return AddPicture(
        name, image,
        {at.x, at.y, at.x + image.width() / kDotsPerMM, at.y + image.height() / kDotsPerMM});
  }
  // Adds a picture field and a record for each name: "up" shows the flag, "down" shows it upside
  // down.
  TzelPicture& AddFlags(const QStringList& flags) {
    Flag().save(PathOf("up.png"));
    Flag().mirrored().save(PathOf("down.png"));
    QList<QVariantList> rows;
    for (const QString& flag : flags) rows += QVariantList{PathOf(flag + ".png")};
    TzelPicture& picture = AddDots("Logo123456", Flag());
    Link(picture, AddRecords(rows), "A");
    return picture;
  }
  std::vector<TDownload> Downloads(int element = 0) const {
    return DownloadsOf(Export.GetImageStream(element));
  }

  // Draws the element's label from the job's picture commands, as a printer does.
  QImage Printed(int element) const {
    QHash<QString, QImage> files;
    QMap<QString, std::pair<QPoint, QString>> fields;
    for (int i = 0; i <= element; ++i) {
      for (const QString& line : Export.GetPictureCacheDelete(i).split("\r\n"))
        files.remove(line.section(u';', 1));
      for (const TDownload& download : Downloads(i))
        files[download.Name()] = DecodeImg(download.File);
      for (const QString& line : LinesOf(i)) {
        const QStringList parts = line.mid(2).split(QRegularExpression("[;,]"));
        if (line.startsWith("I:"))
          fields[parts[0]].first =
              (QPointF(parts[1].toDouble(), parts[2].toDouble()) * kDotsPerMM).toPoint();
        if (line.startsWith("I:") || line.startsWith("R ")) fields[parts[0]].second = parts.last();
      }
    }
    QImage label = Blank();
    QPainter canvas(&label);
    canvas.setCompositionMode(QPainter::CompositionMode_Darken);
    for (const auto& [place, name] : fields)
      canvas.drawImage(place, files.value(name).convertToFormat(QImage::Format_RGB32));
    canvas.end();
    return label;
  }

  // Compares the printed label with the painted one. Positions are rounded, so dots may be up to
  // two dots apart.
  void ExpectPrintedAsPainted(int element = 0) {
    const QImage printed = Printed(element);
    const QImage painted = Render(*Label.GetActiveLayer(),
                                  {.Zoom = 300.0 / ScreenPixelsPerInch, .Size = printed.size()});
    const auto [inked, strays] = Compare(painted, printed);
    EXPECT_GT(inked, 100);
    EXPECT_EQ(strays, 0) << "dots are missing";
    EXPECT_EQ(Compare(printed, painted).second, 0) << "dots are too many";
  }

 private:
  static QImage Blank() {
    QImage label(1181, 591, QImage::Format_RGB32);
    label.fill(Qt::white);
    return label;
  }
  static std::pair<int, int> Compare(const QImage& image, const QImage& other) {
    const auto isInked = [](const QImage& of, int x, int y) {
      return of.valid(x, y) && qGray(reinterpret_cast<const QRgb*>(of.constScanLine(y))[x]) < 128;
    };
    int inked = 0;
    int strays = 0;
    // Leaves out the edge, where rounding may cut off dots.
    for (int y = 2; y < image.height() - 2; ++y) {
      for (int x = 2; x < image.width() - 2; ++x) {
        if (!isInked(image, x, y)) continue;
        bool isNear = false;
        for (int i = 0; i < 25 && !isNear; ++i)
          isNear = isInked(other, x + i % 5 - 2, y + i / 5 - 2);
        ++inked;
        strays += !isNear;
      }
    }
    return {inked, strays};
  }
};

TEST_F(Pictures, ArriveDotForDotInEveryFormat) {
  AddDots("Logo", Flag());
  Printer().SetGraphicsBrightness(-3);
  const std::tuple<const char*, const char*, const char*> formats[] = {{"IMG", "IMG", "gemtopnm"},
                                                                       {"ASC", "IMG", "gemtopnm"},
                                                                       {"PNG", "PNG", "pngtopnm"},
                                                                       {"PCX", "PCX", "pcxtoppm"}};
  for (int number = 0; const auto& [type, erased, decoder] : formats) {
    Printer().SetPictureFormat(static_cast<TzelDirectDevicePictureFormat>(number++));
    const QStringList lines = Objects();
    const TDownload download = Downloads().at(0);
    EXPECT_THAT(lines, ElementsAre("I:Logo;10,20,0;" + download.Name()));
    EXPECT_EQ(download.Command, QString("d ") + type + u';' + download.Name() + "[B:-3]");
    EXPECT_EQ(Export.GetImageDelete(0), QString("e ") + erased + ";*\r\n");
    const QByteArray file = type == QString("ASC") ? TextToImg(download.File) : download.File;
    const QImage decoded = QImage::fromData(
        QByteArray::fromStdString(base::testing::RunShell(decoder, file.toStdString())));
    EXPECT_TRUE(decoded.convertToFormat(QImage::Format_RGB32) == Flag()) << type;
  }
}

// Printers store pictures under these names, so they must never change. They were calculated with
// another program.
TEST_F(Pictures, AreNamedAfterTheirObjectAndTheSumOfTheirPixels) {
  QImage black(3, 2, QImage::Format_RGB32);
  black.fill(Qt::black);
  AddDots("Odd", black);
  AddDots("Even", black.scaled(4, 2));
  EXPECT_THAT(Objects(), ElementsAre("I:Odd;10,20,0;91130726", "I:Even;10,20,0;10014591"));
  Qty.LayoutNameInPictureChecksum = true;
  EXPECT_THAT(Objects(), Not(Contains("I:Odd;10,20,0;91130726")));
}

TEST_F(Pictures, ThatThePrinterHoldsOrThatAreOnlyPreviewedAreNotSent) {
  AddDots("Logo", Flag());
  Translate();
  Printer().GetDeviceStatus()->DeviceFileList().Add(
      {TzelQuillanFolder::zelqfImages, Downloads().at(0).Name()});
  Translate();
  EXPECT_THAT(Downloads(), IsEmpty());
  Qty.DontCheckExistingData = true;
  Translate();
  EXPECT_EQ(Downloads().size(), 1u);
  Qty.Preview = true;
  EXPECT_TRUE(Objects().at(0).startsWith("I:Logo;10,20,0;"));
  EXPECT_THAT(Downloads(), IsEmpty());
}

TEST_F(Pictures, AreStoredBesideAStoredLabel) {
  const TStandaloneServices services;
  AddDots("Logo", Flag());
  Qty.OutputMode = TzelOutputMode::StoreInPrinter;
  Qty.MemoryDevice = TzelDeviceMemory::zelmUSB;
  Translate();
  const TDownload download = Downloads().at(0);
  EXPECT_EQ(Downloads().at(1).Command, "M s IMG;/usbmem/" + download.Name());

  Qty.OutputMode = TzelOutputMode::CardFolder;
  Qty.OutputFolder = PathOf("card");
  QDir().mkpath(PathOf("card/IMAGES"));
  EXPECT_THAT(Objects(), ElementsAre("I:Logo;10,20,0,1,1,a;" + download.Name()));
  EXPECT_THAT(Downloads(), IsEmpty());
  EXPECT_EQ(base::ReadWholeFile(Folder / "card/IMAGES" / (download.Name().toStdString() + ".img")),
            download.File.toStdString());
}

TEST_F(Pictures, ChangeWithTheRecordEvenWhenTheirSumDoesNot) {
  UseBoard(7);
  AddFlags({"up", "up", "down", "up"}).SetWidth(28 / kDotsPerMM + 0.2f);
  AddDots("Fixed", Flag(), {50, 20});
  const QStringList first = Objects();
  const QString up = Downloads(0).at(0).Name();
  const QString down = Downloads(2).at(0).Name();
  EXPECT_NE(up, down);
  EXPECT_THAT(first.first(2),
              ElementsAre(Hidden("Logo1$00", up), "I:Logo123456;10,20,0,1,1,a;[Logo1$00]"));
  // A picture must not be erased before the label that shows it is printed.
  EXPECT_THAT(Updates(),
              ElementsAre("A 1", "R Logo1$00;" + down + "|A 1", "R Logo1$00;" + up + "|A 1"));
  EXPECT_THAT(Downloads(1), IsEmpty());
  EXPECT_EQ(Export.GetPictureCacheDelete(2), "e IMG;" + up + "\r\n");
  EXPECT_EQ(Downloads(3).size(), 1u);
}

TEST_F(Pictures, AreRenderedOnceWhileTheyDoNotChange) {
  struct TCounted : TzelPicture {
    void Paint(QPainter&, double, double, double, int, const TzelDeviceCapsInfo*) override {
      ++Times;
    }
    int Times = 0;
  };
  auto& records =
      dynamic_cast<TzelDatasource&>(*AddFlags(QStringList(20, "up")).DataLink().zelDatasource());
  auto& fixed = Add<TCounted>();
  auto& linked = Add<TCounted>();
  Link(linked, records, "A");
  Translate();
  EXPECT_EQ(fixed.Times, 1);
  EXPECT_EQ(linked.Times, 1);
}

TEST_F(Pictures, AreChosenByThePrintersQuery) {
  Link(AddPicture("Logo", Flag(), {10, 20, 30, 30}),
       AddRecords({{"a"}}, TzelKindOfDBSource::zelkofDBConnector), "A");
  Label.ShapeByName("Logo")->SetRotation(90);
  EXPECT_THAT(Objects().last(2),
              ElementsAre(Hidden("TLogo", "[SPLIT:ART,1]"), "I:Logo;15,35,90,1,1,a;[TLogo]"));
  EXPECT_THAT(Downloads(), IsEmpty());
}

TEST_F(Pictures, AreChosenByThePrintersFormulaUnlessTheyAreFilesHere) {
  auto& asked = Add<TzelFormula>("F");
  Link(AddStep(asked, TzelOperationType::optUpper, {""}).Operands().GetItem(0),
       Add<TzelPrompt>("P"));
  TzelPicture& logo = AddDots("Logo", Flag());
  Link(logo, asked);
  EXPECT_THAT(Objects().last(2), ElementsAre(Hidden("F", "[UPPER:P]"), "I:Logo;10,20,0,1,1,a;[F]"));

  Flag().save(PathOf("up.png"));
  auto& known = Add<TzelFormula>("G");
  Link(AddStep(known, TzelOperationType::optConcat, {PathOf(""), "", ".png"}).Operands().GetItem(1),
       AddText("Name", "up", {50, 20}));
  Link(logo, known);
  const QStringList lines = Objects();
  EXPECT_THAT(lines.last(2), ElementsAre(Hidden("TLogo", Downloads().at(0).Name()),
                                         "I:Logo;10,20,0,1,1,a;[TLogo]"));
}

TEST_F(Pictures, HaveTheirOwnHalftones) {
  QImage grey(20, 20, QImage::Format_RGB32);
  grey.fill(qRgb(100, 100, 100));
  TzelPicture& photo = AddDots("Photo", grey);
  std::vector<TDownload> sent;
  for (const TDitherMode mode :
       {TDitherMode::dmNearest, TDitherMode::dmStucki, TDitherMode::dmBurkes}) {
    photo.SetDitherMode(mode);
    Translate();
    // The printer may still have the previous picture, so each version needs a new name.
    EXPECT_EQ(std::ranges::count(sent, Downloads().at(0).Name(), &TDownload::Name), 0);
    EXPECT_EQ(std::ranges::count(sent, Downloads().at(0).File, &TDownload::File), 0);
    sent.push_back(Downloads().at(0));
  }
  EXPECT_EQ(InkBox(DecodeImg(sent[0].File)), QRect(0, 0, 20, 20));

  // A pack has those of its lowest picture.
  photo.SetDitherMode(TDitherMode::dmNearest);
  auto& pack = Add<TzelPackPackage>("Pack");
  pack.Add(photo);
  pack.Add(AddDots("Other", grey, {20, 20}));
  Translate();
  const QImage packed = DecodeImg(Downloads().at(0).File);
  int dots = 0;
  for (int y = 0; y < packed.height(); ++y)
    for (int x = 0; x < packed.width(); ++x) dots += IsInked(packed, x, y);
  EXPECT_GE(dots, 2 * 20 * 20);
}

// An element erases pictures before it sends its own. The text becomes a picture in the second
// element, where the computer begins to count.
TEST_F(Pictures, AreOnlyErasedAfterTheyWereSent) {
  auto& formula = Add<TzelFormula>("F");
  auto& step = AddStep(formula, TzelOperationType::optConcat, {"", ""});
  Link(step.Operands().GetItem(0), AddRecords({{"a"}, {"<B>b</B>"}}), "A");
  Link(step.Operands().GetItem(1), Add<TzelCounter>("N"));
  Showing(formula);
  Qty.Quantity = 3;
  Translate();
  QStringList held;
  for (int i = 0; i < Export.Count(); ++i) {
    for (const QString& line : Export.GetPictureCacheDelete(i).split("\r\n", Qt::SkipEmptyParts))
      EXPECT_TRUE(held.removeOne(line.section(u';', 1))) << line.toStdString();
    for (const TDownload& download : Downloads(i)) held += download.Name();
  }
  EXPECT_EQ(held.size(), 1);
}

TEST_F(Pictures, AreSplitBetweenTheTwoHeads) {
  UsePrinter(kColorModel).SetPictureFormat(TzelDirectDevicePictureFormat::zeldpfPNG);
  QImage image = Flag();
  QPainter(&image).fillRect(0, 0, 10, 5, Qt::red);
  AddDots("Logo", image);
  const QStringList lines = Objects();
  const QString name = Downloads().at(0).Name();
  EXPECT_THAT(lines,
              ElementsAre("I:Logo;10,20,0;" + name, "I:LogoC;110,20,0;" + name.chopped(1) + u'C'));
  EXPECT_TRUE(QImage::fromData(Downloads().at(0).File) == Flag());
  EXPECT_EQ(InkBox(QImage::fromData(Downloads().at(1).File)), QRect(0, 0, 10, 5));

  Add<TzelPackPackage>("Pack").Add(*Label.ShapeByName("Logo"));
  EXPECT_THAT(Objects().replaceInStrings(QRegularExpression(",.*"), ""),
              ElementsAre("I:Pack;10", "I:PackC;110"));
}

TEST_F(Pictures, OfAPieGoToTheHeadsOfItsOutlineAndItsFilling) {
  UsePrinter(kColorModel);
  auto& pie = Add<TzelArc>("Pie");
  pie.SetStyle(TzelArcStyle::zelasPie);
  pie.Pen().AssignRec({.Color = clBlue, .Width = 2});
  pie.Brush().AssignRec({clBlack});
  pie.SetBounds(TZWDeUtils::MMToInternalUnits(TRectF(10, 10, 30, 30)));
  EXPECT_EQ(Objects().size(), 2);
  const QRect filling = InkBox(DecodeImg(Downloads().at(0).File));
  const QImage outline = DecodeImg(Downloads().at(1).File);
  EXPECT_GT(filling.width(), 80);
  EXPECT_TRUE(InkBox(outline).contains(filling, /*proper=*/true));

  pie.Pen().SetColor(clRed);
  Translate();
  EXPECT_EQ(DecodeImg(Downloads().at(1).File), outline) << "red has a halftone";
}

TEST_F(Pictures, OfTextsAndOutlinesHaveNoHalftone) {
  const auto inkOf = [&](int model, TColor color) {
    UsePrinter(model);
    Label.GetActiveLayer()->Clear();
    TzelText& text = AddText("Text", "a <B>bold</B> word");
    text.Brush().SetColor(color);
    text.Pen().SetColor(color);
    Translate();
    int dots = 0;
    for (const TDownload& download : Downloads()) {
      const QImage image = DecodeImg(download.File);
      for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x) dots += IsInked(image, x, y);
    }
    return dots;
  };
  const int black = inkOf(kModel300, clBlack);
  EXPECT_GT(black, 500);
  for (const int model : {kModel300, kColorModel})
    for (const TColor color : {clRed, clBlue, clSilver}) EXPECT_EQ(inkOf(model, color), black);
}

TEST_F(Pictures, GetTheirLevelsStretched) {
  Printer().SetPictureFormat(TzelDirectDevicePictureFormat::zeldpfPNG);
  QImage pale(20, 20, QImage::Format_RGB32);
  pale.fill(qRgb(180, 180, 180));
  QPainter(&pale).fillRect(0, 0, 10, 20, QColor(100, 100, 100));
  AddDots("Photo", pale).GetColorManagementProperties().SetAutoLevels(true);
  Translate();
  const QImage sent = QImage::fromData(Downloads().at(0).File);
  EXPECT_EQ(sent.pixelColor(2, 10), Qt::black);
  EXPECT_EQ(sent.pixelColor(17, 10), Qt::white);
}

TEST_F(Pictures, AreMergedIntoOne) {
  Export.MergeGraphics = true;
  AddFlags({"up", "down"});
  AddDots("Other", Flag(), {5, 21});
  AddDots("Overlapping", Flag().mirrored(), {11, 20.5});
  EXPECT_THAT(Objects(), ElementsAre(";Merged graphics...", "I:Merged01;5,20,0;Merged01"));
  ExpectPrintedAsPainted(1);
  EXPECT_FALSE(Printed(0) == Printed(1));
}

class Covers : public Pictures {
 protected:
  TzelRectangle& AddBar(TColor color, const TRectF& bounds) {
    auto& bar = Add<TzelRectangle>();
    bar.Pen().SetColor(color);
    bar.Brush().AssignRec({color});
    bar.SetBounds(TZWDeUtils::MMToInternalUnits(bounds));
    return bar;
  }
  TzelText& AddWhiteText(TPointF at) {
    TzelText& text = AddText("White", "x", at);
    text.TextFont().SetHeight(10);
    text.Pen().SetColor(clWhite);
    text.Brush().SetColor(clWhite);
    return text;
  }
};

TEST_F(Covers, HideWhatLiesBelowThem) {
  AddBar(clBlack, {5, 5, 60, 20});
  Link(AddWhiteText({10, 15}), AddRecords({{"one"}, {"twin"}}), "A");
  AddText("Below", "half of it", {70, 15});
  AddBar(clWhite, {70, 5, 78, 20});
  auto& code = Add<TzelBC_QR>("Code");
  code.SetText("https://example.com");
  code.SetDotSize(0.8f);
  MoveRefPoint(code, {10, 45});
  AddDots("Logo", Flag(), {18, 35}).Picture().SetTransparent(false);

  const QStringList lines = Objects();
  EXPECT_EQ(lines.filter(QRegularExpression("^I:")).size(), 4) << lines.join('|').toStdString();
  EXPECT_THAT(lines.filter(QRegularExpression("^[^I]")),
              ElementsAre("T:White;10,15,0,3,10;[I]one"));
  ExpectPrintedAsPainted(1);
}

TEST_F(Covers, HideWhatALaterRecordBringsBelowThem) {
  TzelDatasource& records = AddRecords({{"1"}, {"1234567890123"}});
  Link(AddText("Below", "x", {10, 15}), records, "A");
  auto& code = Add<TzelBC_Code128>("Code");
  Link(code, records, "A");
  MoveRefPoint(code, {10, 45});
  AddBar(clWhite, {28, 5, 33, 50});
  EXPECT_EQ(Objects().filter(QRegularExpression("^[TB]:")).size(), 2);
  ExpectPrintedAsPainted(1);
}

TEST_F(Covers, HideWhatTheyGrowOver) {
  AddText("Fixed", "x", {40, 30});
  AddBar(clBlack, {50, 20, 60, 40});
  Link(AddWhiteText({20, 30}), AddRecords({{"1"}, {"1234567890123"}}), "A");
  EXPECT_THAT(Updates().at(0).toStdString(),
              ::testing::ContainsRegex("^R Fixed;.I:Fixed.1;.*.R Rectangle1;"));
  // The printer's own figures cannot be replaced, so this one was a picture from the start.
  EXPECT_THAT(LinesOf(0).filter(QRegularExpression("^[GI]")).join(u'|').toStdString(),
              ::testing::StartsWith("I:Rectangle1;"));
}

TEST_F(Covers, HideWhatTheyGrowOverInAPack) {
  auto& pack = Add<TzelPackPackage>("Pack");
  TzelText& white = AddWhiteText({20, 30});
  AddBar(clBlack, {30, 20, 40, 40});
  pack.Add(white);
  Label.GetActiveLayer()->BringToFront(pack);
  Link(white, AddRecords({{"1"}, {"1234567890123"}}), "A");
  Translate();
  ExpectPrintedAsPainted(1);
}

// On white paper, a light text is printed as dark as all others. On a dark background it must be
// white.
TEST_F(Covers, OfALightColorAreWhiteOnADarkGround) {
  TzelText& text = AddWhiteText({10, 15});
  text.Pen().SetColor(clSilver);
  text.Brush().SetColor(clSilver);
  EXPECT_THAT(Objects(), ElementsAre("T:White;10,15,0,3,10;x"));
  AddBar(clBlack, {5, 5, 60, 20});
  Label.GetActiveLayer()->BringToFront(text);
  const QStringList lines = Objects();
  EXPECT_TRUE(lines[0].startsWith("I:Rectangle1;")) << lines[0].toStdString();
  EXPECT_EQ(lines[1], "T:White;10,15,0,3,10;[I]x");

  // Behind the bar's end it is dark.
  text.SetText(QString(10, u'H'));
  Translate();
  const auto part = [label = Printed(0)](const QRectF& mm) {
    return label.copy(QRectF(mm.topLeft() * kDotsPerMM, mm.size() * kDotsPerMM).toRect());
  };
  EXPECT_FALSE(InkBox(part({10, 6, 45, 12}), Qt::white).isNull());
  EXPECT_FALSE(InkBox(part({65, 6, 10, 12}), Qt::black).isNull());
}

TEST_F(Covers, AreCountedByTheComputerButNotAskedByIt) {
  AddBar(clBlack, {5, 5, 60, 20});
  TzelText& white = AddWhiteText({10, 15});
  Link(white, Add<TzelCounter>("N"));
  Qty.Quantity = 2;
  EXPECT_TRUE(Updates().at(0).startsWith("R Rectangle1;"));

  Link(white, Add<TzelPrompt>("P"));
  EXPECT_THAT(Objects(), Contains("G4.9,4.9,0;R:55.2,15.2[F:100%]"));
  ASSERT_EQ(Done.Messages.size(), 1);
  EXPECT_TRUE(Done.Messages[0].startsWith("'White' cannot cover"));
}

TEST_F(Pictures, OfTextsLieWhereTheLabelShowsThem) {
  using enum TAlignment;
  TzelDatasource& records = AddRecords({{"-o-"}, {"Åland, jäger\nWide Ü"}});
  for (const TAlignment alignment : {taLeftJustify, taCenter, taRightJustify}) {
    for (const float rotation : {0, 30, 90, 135, 180, 200, 270, 315}) {
      SCOPED_TRACE(::testing::Message() << static_cast<int>(alignment) << " at " << rotation);
      TzelText& fixed = AddText("Fixed", "<U>Äpfel</U> <I>fj</I>");
      TzelText& changing = Showing(records, "A");
      for (TzelText* const text : {&fixed, &changing}) {
        text->Font().SetName("DejaVu Serif");
        text->SetAlignment(alignment);
        text->SetRotation(rotation);
        MoveRefPoint(*text, {text == &fixed ? 25 : 65, 25});
      }
      Translate();
      ExpectPrintedAsPainted(1);
      fixed.Destroy();
      changing.Destroy();
    }
  }
}

TEST_F(Pictures, OfInvertedMatrixCodesAndPacksLieThereToo) {
  TzelDatasource& records = AddRecords({{"1"}, {QString(60, u'x')}});
  auto& pack = Add<TzelPackPackage>("Pack");
  TzelText& member = Showing(records, "A");
  MoveRefPoint(member, {10, 48});
  pack.Add(member);
  pack.Add(AddDots("Logo", Flag(), {3, 40}));
  auto& code = Add<TzelBC_QR>("QR");
  code.SetInverted(true);
  code.SetDotSize(0.5f);
  Link(code, records, "A");
  for (const float rotation : {0, 90, 180, 270}) {
    SCOPED_TRACE(rotation);
    code.SetRotation(rotation);
    MoveRefPoint(code, {60, 25});
    EXPECT_EQ(Objects().filter(QRegularExpression("^I:(Pack|QR);")).size(), 2);
    ExpectPrintedAsPainted(1);
  }
}

}  // namespace
}  // namespace orv::testing
