#include "model/objects/markup/lexer.h"

#include <gtest/gtest.h>

#include "common/testing/print_qt.h"
#include "model/objects/markup/html_colors.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using enum TFontStyle;
using enum TzelTextCase;

std::vector<TzelLexerTag> TagsOf(const QString& text, const TzelTextFormatting& start = {}) {
  TzelLexer lexer(text, start);
  lexer.ParseAll();
  return {lexer.LexerTags().begin(), lexer.LexerTags().end()};
}

TEST(Lexer, KnowsItsTagsInCapitalsOnly) {
  for (const char* text : {"<b>x</b>", "a < b > c", "<>", "</>", "<B", "<BOLD>", "<COLOR=red>",
                           "<COLOR>", "<UPPER >", "<COLOR=\"re\nd\">"})
    EXPECT_TRUE(TagsOf(text).empty()) << text;
  const auto tags = TagsOf("1 < 2 <B>x\n</B>");
  ASSERT_EQ(tags.size(), 2u);
  EXPECT_EQ(std::tuple(tags[0].Tag, tags[0].Line, tags[0].Position), std::tuple("<B>", 0, 7));
  EXPECT_EQ(std::tuple(tags[1].Line, tags[1].Position, tags[1].ClosingTag), std::tuple(1, 1, true));
}

TEST(Lexer, FollowsTheFormattingFromTagToTag) {
  const auto tags = TagsOf(
      "<I></B><COLOR=\"#FF0000\"><COLOR=\"Blue\"></COLOR></COLOR></COLOR><LOWER></UPPER></I>",
      {fsBold, clLime});
  const TFontStyles both{fsBold, fsItalic};
  const TzelTextFormatting expected[] = {
      {both, clLime}, {both, clLime},  {both, clRed},  {both, clBlue},
      {both, clRed},  {both, clLime},  {both, clNone}, {both, clNone, TzeltcToLower},
      {both, clNone}, {fsBold, clNone}};
  ASSERT_EQ(tags.size(), std::size(expected));
  for (size_t i = 0; i < tags.size(); ++i) EXPECT_TRUE(tags[i].After == expected[i]) << i;
  EXPECT_EQ(tags[4].Before.Color, clBlue);
}

TEST(Lexer, ReadsColours) {
  const std::pair<QStringView, TColor> cases[] = {{u"#ff8000", TRgb{255, 128, 0}},
                                                  {u"#0000FF99", clBlue},
                                                  {u"Gray", clGray},
                                                  {u"lightgrey", TRgb{211, 211, 211}},
                                                  {u"grey", clBlack},
                                                  {u"lightgray", clBlack},
                                                  {u"yellowgreen", clBlack},
                                                  {u"dark red", clBlack},
                                                  {u"#F00", clBlack},
                                                  {u"#GG0000", clBlack},
                                                  {u"", clBlack}};
  for (const auto& [value, color] : cases)
    EXPECT_EQ(HTML2Color(value), color) << value.toString().toStdString();
}

TEST(Lexer, RemovesWhateverLooksLikeATag) {
  EXPECT_EQ(TzelLexer::RemoveTags(u"ab<B>cd < x <y> e > f <"), "abcd < x  e > f <");
}

TEST(Lexer, SplitsForLineBreaks) {
  QStringList words;
  TzelLexer::SplitIntoWords2(u"Hello, <COLOR=\"#FF0000\">wide</COLOR> wörld\r\na/b",
                             [&](QStringView word) { return words += word.toString(), true; });
  EXPECT_EQ(words,
            (QStringList{"Hello,", " ", "<COLOR=\"#FF0000\">wide</COLOR> ", "wörld", "a/", "b"}));
}

TEST(Lexer, WrapsKeywordsInTags) {
  TzelLexer lexer("(ab)  cd\nab cd");
  QStringList words;
  lexer.SplitIntoWords([&](QStringView word) {
    words += word.toString();
    if (word == u"ab") lexer.ApplyFormattingToCurrentWord({fsBold, clRed, TzeltcToUpper});
    return words.size() < 4;
  });
  EXPECT_EQ(words, (QStringList{"", "ab", "cd", "ab"}));
  const QString marked = "<UPPER><COLOR=\"#FF0000\"><B>ab</B></COLOR></UPPER>";
  EXPECT_EQ(lexer.Data(), "(" + marked + ")  cd\n" + marked + " cd");
}

TEST(Lexer, FindsKeywordsBesideAnyMark) {
  QStringList words;
  TzelLexer(u"„Milch“–‘Soja’ d’orzo… Ei/<B>Nüsse</B>"_s).SplitIntoWords([&](QStringView word) {
    if (!word.isEmpty()) words += word.toString();
    return true;
  });
  EXPECT_EQ(words, (QStringList{"Milch", "Soja", "d’orzo", "Ei", "<B>Nüsse</B>"}));
}

}  // namespace
}  // namespace orv
