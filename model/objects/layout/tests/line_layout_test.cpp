#include "model/objects/layout/line_layout.h"

#include <gtest/gtest.h>

#include "common/testing/print_qt.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

// The width of every character in Liberation Mono, a font with a fixed pitch.
constexpr float kCell = 1229;

class LineLayout : public ::testing::Test {
 protected:
  TLineLayouts Lines(const QString& text) const {
    TzelLexer lexer(text);
    lexer.ParseAll();
    return LayOutText(lexer, Setting);
  }
  // Returns the lines of a text that is wrapped at a width of `characters` characters and a hyphen.
  QString Wrapped(const QString& text, float characters) {
    Setting.MaxWidth = (characters + 1.5f) * kCell / 2048 * Setting.Height;
    QStringList texts;
    for (const TLineLayout& line : Lines(text)) texts += line.Text;
    return texts.join('|');
  }

  const testing::TStartedModel Model;
  TTextSetting Setting{.FontName = "Monospace 821", .Style = {}, .Height = 4, .Language = "en-US"};
};

TEST_F(LineLayout, BreaksBetweenAndWithinWords) {
  const struct {
    const char* Text;
    float Characters;
    bool Hyphenate;
    const char* Lines;
  } cases[] = {
      {"alpha beta", 10, false, "alpha beta"},
      {"alpha beta", 6, false, "alpha|beta"},
      {"hyphenation is fine", 5, false, "hyphenation|is|fine"},
      {"one two\nsix\n\nten", 7, false, "one two|six||ten"},
      {"one two\nI\nten", 5, false, "one|two I|ten"},
      {"a long hyphenation", 9, true, "a long hy-|phenation"},
      {"a long hyphenation", 8, true, "a long|hyphen-|ation"},
      {"a long <B>hyph</B>enation", 13, true, "a long <B>hyph</B>en-|ation"},
      {"well,hyphenation", 6, true, "well,|hyphen-|ation"},
      {"ab “hyphenation”", 6, true, "ab “hy-|phen-|ation”"},
  };
  for (const auto& [text, characters, hyphenate, lines] : cases) {
    Setting.DoNotHyphenate = !hyphenate;
    EXPECT_EQ(Wrapped(text, characters), lines) << text << " at " << characters;
  }
}

// These line breaks don't depend on hyphenation.
TEST_F(LineLayout, CutsWhereReadersExpectIt) {
  const std::tuple<const char*, float, const char*> cases[] = {
      {"Dose 0,5 mg", 8, "Dose|0,5 mg"},
      {"Am 31.12.2026 um 12:30", 9, "Am|31.12.2026|um 12:30"},
      {"Dose 0,<B>5</B> mg", 8, "Dose|0,<B>5</B> mg"},
      {"net 10\u00A0kg dry", 7, "net|10\u00A0kg|dry"},
      {"egg (soy) , milk", 6, "egg|(soy) ,|milk"},
      {"egg, nut", 4, "egg,|nut"},
      {"or info@exam.com", 13, "or|info@exam.com"},
      {"wheat,milk,soy", 11, "wheat,milk,|soy"},
      {"eggs wheat,milk", 11, "eggs|wheat,milk"},
      {"wheat(milk)", 6, "wheat|(milk)"},
      {"1.000.000,50 EUR", 5, "1.000.000,50|EUR"},
      {"10001,10002", 7, "10001,|10002"},
      {"含有牛奶、大豆和小麦。", 5, "含有牛奶、|大豆和小|麦。"},
      {"ขนมปังและนม", 7, "ขนมปัง|และนม"},
      {"at -123456 °C", 6, "at|-123456|°C"},
      {"<123456 mg", 6, "<123456|mg"},
      {"\"quoted\" egg", 7, "\"quoted\"|egg"},
      {"“egg” (soy)", 7, "“egg”|(soy)"},
      {"milk\u00ADshakes", 6, "milk-|shakes"},
      {"milk\u00ADshakes", 10, "milkshakes"},
  };
  for (const bool hyphenates : {false, true}) {
    Setting.DoNotHyphenate = !hyphenates;
    for (const auto& [text, characters, lines] : cases)
      EXPECT_EQ(Wrapped(text, characters), lines) << text;
  }
}

TEST_F(LineLayout, KeepsACharacterOnEveryLineHoweverNarrow) {
  EXPECT_EQ(Wrapped(",hyphenation  a b", -1.4f), ",|hy|phen|ation|a|b");
  EXPECT_EQ(Wrapped(",hyphenation", 1), ",|hy|phen|ation");
}

TEST_F(LineLayout, NoLineIsWiderThanAllowedWhateverItsStyle) {
  Setting.FontName = "Swiss 721";
  Setting.Tracking = 0.3f;
  Setting.Squeeze = 130;
  Setting.MaxWidth = 60;
  const auto lines =
      Lines("<B><UPPER>" + QString("little filling stirs its liberalisation ").repeated(9));
  EXPECT_GT(lines.size(), 9u);
  for (const TLineLayout& line : lines)
    EXPECT_LE(line.Scaling(line.Box).Width(), 60 * CoordsPixelsPerMMConvertValue);
}

TEST_F(LineLayout, PlacesCharacters) {
  const TLineLayout line = Lines("<U>ab</U>c<x>😀<U>d").front();
  ASSERT_EQ(line.Chars.size(), 8u);
  ASSERT_EQ(line.Underlines.size(), 2u);
  EXPECT_EQ(line.Underlines[0].first.x, 0);
  EXPECT_EQ(line.Underlines[0].second.x, 2 * kCell);
  EXPECT_EQ(line.Underlines[1].second.x, line.Box.Right);
  EXPECT_EQ(line.Box.Bottom, line.Underlines[0].first.y);

  const auto glyphs = [&](const QString& text) {
    std::vector<const TGlyph*> all;
    const auto lines = Lines(text);
    for (const auto& c : lines.back().Chars) all.push_back(c.Glyph);
    return all;
  };
  EXPECT_EQ(glyphs("<UPPER>\nä"), glyphs("Ä"));
  EXPECT_EQ(glyphs("<UPPER>Eiweiß"), glyphs("EIWEISS"));
  EXPECT_NE(glyphs("<B>a"), glyphs("a"));
  EXPECT_EQ(glyphs("א<U>ב</U>x"), (std::vector{glyphs("x")[0], glyphs("ב")[0], glyphs("א")[0]}));
  EXPECT_EQ(glyphs(""), glyphs(" "));
}

// `Standing` lists the characters from left to right, as they appear on paper.
TEST_F(LineLayout, OrdersAndJoinsRightToLeftScripts) {
  Setting.FontName = "DejaVu Sans";
  TGlyphCache& face = TGlyphCache::Of(Setting.FontName, {});
  const struct {
    const char* Text;
    const char32_t* Standing;
  } cases[] = {
      {"מחיר 12.50 (ab)", U"(ab) 12.50 ריחמ"},
      {"<B></B>מידה (XL)!", U"!(XL) הדימ"},
      {"Size מידה", U"Size הדימ"},
      {"سلام 15", U"15 \uFEE1\uFEFC\uFEB3"},  // the joined forms of seen, lam with alef, and meem
      // The text begins with a number, so it runs from left to right.
      {"15 سلام", U"15 \uFEE1\uFEFC\uFEB3"},
      {"بَب", U"\uFE90\u064E\uFE91"},  // with a vowel sign between two letters
  };
  for (const auto& [text, standing] : cases) {
    const TLineLayouts lines = Lines(text);
    std::vector<const TGlyph*> expected;
    for (const char32_t c : std::u32string_view(standing)) expected.push_back(face.Find(c));
    std::vector<const TGlyph*> found;
    for (const auto& c : lines.front().Chars) found.push_back(c.Glyph);
    EXPECT_EQ(found, expected) << text;
  }
}

TEST_F(LineLayout, KernsTracksAndSpacesLines) {
  Setting.FontName = "Swiss 721";
  EXPECT_EQ(Lines("AV").front().Chars[1].X, 1366 - 152);
  Setting.Kerning = false;
  Setting.Tracking = 1;
  EXPECT_EQ(Lines("AV").front().Chars[1].X, 1366 + 2048 / 4);

  const double pitch = (1854 + 434 + 67) * 4 * CoordsPixelsPerMMConvertValue / 2048;
  EXPECT_NEAR(Lines("a\nb").back().Scaling.Shift.y(), pitch, 1e-4);
  Setting.LineSpacing = 100;
  EXPECT_NEAR(Lines("a\nb").back().Scaling.Shift.y(), 2 * pitch, 1e-4);
}

}  // namespace
}  // namespace orv
