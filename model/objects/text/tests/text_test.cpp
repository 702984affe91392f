#include "model/objects/text/text.h"

#include <gtest/gtest.h>

#include "drawing/testing/compare_geometry.h"
#include "model/document/groups/group.h"
#include "model/objects/testing/rendering.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using namespace testing;
using enum TAlignment;

// The fixture has a black text, 10 mm high, whose baseline starts at (40, 100).
class Text : public DocumentTest {
 protected:
  Text() {
    Object.Brush().SetColor(clBlack);
    Object.TextFont().SetHeight(10);
    Object.SetRefPoint({40, 100});
    Object.SetText("HEH");
  }

  QStringList ShownLines() const {
    QStringList lines;
    for (auto line = Object.GetFormattedLinesEnumerator(); line.MoveNext();)
      lines += line.Current()->GetText();
    return lines;
  }

  TzelText& Object = Add<TzelText>();
};

TEST_F(Text, StandsOnItsReferencePointWhateverItSays) {
  EXPECT_EQ(InkBox(Render(Object)), TZWDeUtils::Rect(Object.GetBounds()).ToQt());
  ExpectNear({Object.GetBounds().Left, Object.GetBounds().Bottom}, TPointF(40, 100));
  EXPECT_EQ(Object.GetEMSquareMaxCharHeight(), 1409);

  const TRectF before = Object.GetBounds();
  Object.SetAlignment(taRightJustify);
  ExpectNear(Object.GetBounds(), before);
  Object.MoveBy(100, 10);
  Object.SetText("gy\nHEHEH \n");
  EXPECT_EQ(Object.GetText(), "gy\nHEHEH");
  EXPECT_NEAR(Object.GetTextLine(0)->GetBounds().Right, before.Right + 100, 1e-3);
  EXPECT_NEAR(Object.GetTextLine(1)->GetBounds().Right, before.Right + 100, 1e-3);
  EXPECT_EQ(Object.GetBaseLineIU(), 110);
  EXPECT_NEAR(Object.GetBaseLineIU(1), Object.GetBounds().Bottom, 1e-3);
  EXPECT_LT(Object.GetEMSquareMaxDescent(), 0);
}

TEST_F(Text, StaysInPlaceWhenItIsTurnedAndAligned) {
  Object.SetRotation(90);
  const TRectF before = Object.GetRotatedBounds();
  Object.SetAlignment(taCenter);
  ExpectNear(Object.GetRotatedBounds(), before);
  EXPECT_NEAR(InkBox(Render(Object)).top(), before.Top, 1.5);
}

TEST_F(Text, PaintsNoLinesFarFromThePage) {
  const TRendering wide{.Size = {600, 300}};
  Object.SetText(QString("HEH\n").repeated(12));
  Object.SetRotation(90);
  Object.MoveBy(-Object.GetRotatedBounds().Left, -Object.GetRotatedBounds().Top);
  const QImage all = Render(Object, wide);  // the label has no size yet
  Document.LayoutProperties().SetWidth(40);
  Document.LayoutProperties().SetHeight(60);
  Document.LayoutProperties().SetLayoutOrientation(TzelLayoutOrientation::zelLayLandscape);
  Document.UpdateLayersSize();
  const QRect label = TZWDeUtils::Rect(Document.GetBounds()).ToQt();
  const QImage shown = Render(Object, wide);
  EXPECT_FALSE(InkBox(all.copy(label)).isEmpty());
  EXPECT_TRUE(shown.copy(label) == all.copy(label));
  EXPECT_LT(InkBox(shown).right(), InkBox(all).right());
}

TEST_F(Text, PaintsWhatReachesIntoAPartOfThePage) {
  Object.SetText("<U>HEH</U>\nsecond");
  Object.SetRotation(90);
  const QImage whole = Render(Object, {.Device = nullptr});
  const QRect part = InkBox(whole).adjusted(20, 30, -15, -30);
  QImage image(whole.size(), whole.format());
  image.fill(Qt::white);
  QPainter canvas(&image);
  Object.PaintIn(canvas, 0, 0, 1, TZWDeUtils::Rect(TRect::FromQt(part)));
  EXPECT_FALSE(InkBox(whole.copy(part)).isEmpty());
  EXPECT_TRUE(image.copy(part) == whole.copy(part));
}

TEST_F(Text, IsPutTogetherFromPrefixMaskEscapesAndSuffix) {
  Object.SetPrefix("[U:65]: ");
  Object.SetSuffix(" kg");
  Object.SetText("7");
  Object.GetMask().SetDigits(3);
  EXPECT_EQ(Object.GetCompleteText(), "A: 007 kg");
  Object.GetMask().Clear();
  Object.SetText("1[U:CR][U:LF]2");
  EXPECT_EQ(ShownLines(), (QStringList{"A: 1", "2 kg"}));
  Object.SetUnicodeInterpretation(false);
  EXPECT_EQ(ShownLines().first(), "[U:65]: 1");
}

TEST_F(Text, IsSizedThroughItsFontAndItsSqueeze) {
  const TRectF r = Object.GetBounds();
  const struct {
    float Width;
    float Height;
    bool KeepsHeight;
    float FontHeight;
    int Squeeze;
  } cases[] = {{2, 1, false, 10, 200},     {2, 2, true, 10, 200},    {2, 2, false, 20, 100},
               {1, 0.5, false, 5, 200},    {50, 1, false, 10, 1000}, {0, 1, false, 10, 10},
               {1.003f, 1, false, 10, 100}};
  for (const auto& [width, height, keepsHeight, fontHeight, squeeze] : cases) {
    Object.SetForceTextHeight(keepsHeight);
    Object.SetBounds(10, 20, r.Width() * width, r.Height() * height);
    EXPECT_EQ(std::pair(Object.FontHeight(), Object.Squeeze()), std::pair(fontHeight, squeeze));
    ExpectNear(Object.GetBounds(), {10, 20, 10 + r.Width() * std::clamp(width, 0.1f, 10.0f),
                                    20 + r.Height() * fontHeight / 10});
  }
}

TEST_F(Text, KeepsItsLinesWhenItIsSized) {
  Object.SetText("wheat flour, hazelnuts and milk");
  Object.SetMaxWidth(60);
  const QStringList lines = ShownLines();
  ASSERT_EQ(lines.size(), 3);
  const TRectF before = Object.GetBounds();
  Object.SetBounds(before.Left, before.Top, before.Width() * 0.37f, before.Height() * 1.6f);
  EXPECT_EQ(ShownLines(), lines);
  EXPECT_NEAR(Object.MaxWidth(), 60 * 0.37f, 0.3f);
  EXPECT_NEAR(Object.GetBounds().Width(), before.Width() * 0.37f, 1);

  const TSkipDefaults keepFont(*Document.GetActiveLayer());
  auto& group = Add<TzelGroup>();
  group.Add(Object);
  group.Resize(group.GetBounds().Width() * 2, group.GetBounds().Height() * 2);
  EXPECT_EQ(ShownLines(), lines);
  EXPECT_NEAR(Object.MaxWidth(), 60 * 0.74f, 0.6f);
}

TEST_F(Text, ShowsAccentsOnTheirLetters) {
  Object.SetText("Cre\u0300me bru\u0302le\u0301e");
  EXPECT_EQ(ShownLines(), QStringList("Crème brûlée"));
}

TEST_F(Text, ManyLinesAreSizedLikeOne) {
  Object.SetText(QString("H\n").repeated(30));
  Object.Resize(Object.GetBounds().Width() / 2, Object.GetBounds().Height() / 2);
  EXPECT_EQ(std::pair(Object.FontHeight(), Object.Squeeze()), std::pair(5.0f, 100));
}

TEST_F(Text, KeepsItsSettingsWithinTheirLimits) {
  Object.SetSqueeze(5);
  Object.SetLineSpacing(500);
  Object.SetForceTextHeight(true);
  Object.SetText("a\nb");
  Object.SetNegative(true);
  EXPECT_EQ(std::tuple(Object.Squeeze(), Object.LineSpacing(), Object.ForceTextHeight(),
                       Object.Negative()),
            std::tuple(10, 400, true, false));
}

TEST_F(Text, IsWhiteOnABoxWhileItIsNegative) {
  const TRectF glyphs = Object.GetBounds();
  Object.Pen().SetColor(clBlue);
  Object.SetTextFrame({.Up = 2.54f});
  Object.SetNegative(true);
  const float least = 0.3f * CoordsPixelsPerMMConvertValue;
  ExpectNear(Object.GetBounds(), {40, glyphs.Top - 9.6, glyphs.Right + 2 * least, 100 + least});
  const QImage image = Render(Object);
  EXPECT_EQ(image.pixelColor(50, 68), Qt::blue);
  EXPECT_EQ(image.pixelColor(43, 90), Qt::white);
  EXPECT_EQ(Object.GetNbLines(), 1);

  Object.SetText("");
  EXPECT_TRUE(InkBox(Render(Object), Qt::blue).isNull());
  EXPECT_TRUE(Object.PointOnShape(Object.GetBounds().Center(), 0, true));

  Object.SetText("a\nb");
  EXPECT_FALSE(Object.Negative());
  EXPECT_EQ(Object.ItemCount(), 2);
}

TEST_F(Text, IsNegativeAgainAfterARecordOfSeveralLines) {
  auto& source = Add<TzelText>();
  source.SetText("one");
  Object.DataLink().SetVariable(&source);
  Object.SetNegative(true);
  for (const auto& [shown, isNegative] : {std::pair("a\nb", false), {"c", true}}) {
    source.SetText(shown);
    EXPECT_EQ(Object.Negative(), isNegative);
    EXPECT_EQ(Object.ItemCount(), 2);
    pugi::xml_document xml;
    Object.SaveToXML(xml);
    EXPECT_STREQ(xml.child_value("Negative"), "1");
  }
  source.SetText("a\nb");
  Object.DataLink().SetVariable(nullptr);
  Object.SetText("c");
  EXPECT_FALSE(Object.Negative());
}

TEST_F(Text, KeepsTheColoursOfItsMarkupUnlessItIsGreyedOut) {
  Object.SetText("H<COLOR=\"red\">E</COLOR></COLOR>H");
  EXPECT_TRUE(Object.HasSeveralStyles());
  Object.Brush().SetColor(clBlue);
  Object.Pen().SetColor(clBlue);
  const QImage image = Render(Object);
  EXPECT_TRUE(InkBox(image, Qt::blue).contains(InkBox(image, Qt::red)));

  TZWDeLayer& unprinted = *Document.GetLayer(Document.CreateNewLayer());
  unprinted.SetPrintingAllowed(false);
  unprinted.SkipDefaultProperty();
  unprinted.Add(Object);
  EXPECT_EQ(InkBox(Render(Object), ToQColor(clSilver)), InkBox(Render(Object)));
  unprinted.SetPrintingAllowed(true);
  EXPECT_EQ(Render(Object), image);
}

TEST_F(Text, AsksItsDocumentForKeywords) {
  Document.OnWordFormatting = [](TZWDeShapeBase&, const QString& word, bool& apply, bool&) {
    apply = word == "milk";
  };
  Document.OnGetKWGlobalFormat = [](TZWDeShapeBase&, TzelTextFormatting& formatting) {
    formatting.Style = TFontStyle::fsBold;
  };
  Object.SetText("Milk, salt");
  Object.SetKeyWordFormatting({.Style = TFontStyle::fsItalic});
  Object.SetUseKeyword(true);
  EXPECT_EQ(ShownLines(), QStringList{"<B>Milk</B>, salt"});

  // A copy that is loaded without a document cannot find keywords. Without the bold words it is
  // narrower, but it must not be stretched to the stored width.
  const auto copy = MakeShape<TzelText>();
  copy->LoadFromXML(TParsed(XmlOf(Object)), false);
  EXPECT_EQ(copy->Squeeze(), 100);
  Object.SetUseGlobalSettingsForKeyword(false);
  EXPECT_EQ(ShownLines(), QStringList{"<I>Milk</I>, salt"});
}

TEST_F(Text, IsFittedIntoItsStoredBox) {
  const char* const stored =
      "<o><Name>Text1</Name><Text>H\nH</Text><Interline>33</Interline><TFont><Height>5</Height></"
      "TFont><Rect>"
      "<Left>10</Left><Top>10</Top><Right>16</Right><Bottom>30</Bottom></Rect></o>";
  Object.LoadFromXML(TParsed(stored), true);
  EXPECT_NEAR(Object.GetRight(), 16, 0.001);
  EXPECT_NEAR(Object.GetBottom(), 30, 0.02);
  EXPECT_EQ(Object.RotationCenter(), TZWDeRotationCenter::zwdroRefPoint);

  Object.SetInterlineCorrection();
  Object.LoadFromXML(TParsed(stored), true);
  EXPECT_EQ(std::tuple(Object.LineSpacing(), Object.FontHeight(), Object.Squeeze()),
            std::tuple(0, 5, 100));
}

TEST_F(Text, GivesACopyItsContentAndLooks) {
  Object.SetMaxWidth(12);
  Object.SetPrefix("<U>the ");
  Object.TextFont().SetName("Swiss 721 Bold");
  TzelText& copy = Add<TzelText>();
  copy.SetRefPoint(Object.RefPoint());
  copy.Assign(Object);
  EXPECT_EQ(copy.GetNbLines(), 2);
  EXPECT_EQ(Render(copy), Render(Object));
}

}  // namespace
}  // namespace orv
