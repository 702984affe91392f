#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"
#include "barcode/testing/symbol_reader.h"

namespace {

using namespace barq::testing;

struct Positions {
  int32_t Result;
  std::vector<uint16_t> Xs;
  std::vector<uint16_t> Ys;
};

Positions Encode(const std::u16string& data, int mode, int dotsPerMm = 8) {
  Positions positions{0, std::vector<uint16_t>(32768), std::vector<uint16_t>(32768)};
  positions.Result =
      ups_Barcode(data.c_str(), positions.Xs.data(), positions.Ys.data(), mode, dotsPerMm);
  return positions;
}

std::string Read(const Positions& symbol, int dotsPerMm = 8) {
  if (symbol.Result != 0) return "refused";
  const auto read = ReadWithZXing(DrawHexagons(symbol.Xs, symbol.Ys, dotsPerMm), "MaxiCode");
  return read ? read->Bytes : "not readable";
}

// 93 capital letters fill the symbol without padding, and there is only one way to encode them.
constexpr const char* kOfAnotherEncoder[] = {
    "..#.#.....#.....#.#.....#.#.##", "##...##.###....#..#.#..#...##.",
    "..##.###.##..##...##..##.##.##", "#.....#.#.....#.......#.......",
    "..###..#...#..#.##.#..#.###.##", "##..#...#..###.###..#...#..#..",
    "#.....#.....#.#.....#.#......#", ".##.###....#..#.#..#...##.##..",
    ".###.##..##...##..##.##..##..#", "....#...#.##.......#......#...",
    ".#..#.##..##.#.##......#..#.#.", ".###.#####........#.....#.....",
    "#.#...#...........#.##..#.#..#", "...##...#.........###.##...#..",
    "#...#...#..........#....##.#.#", "#......#..............#.....#.",
    "...#..#.#...........#.#.###..#", "..#..#.#............#.#..###..",
    "#......##...........#.#.#....#", "#.#..#####........##.....##...",
    "##..##.###..........##.##..#..", "..#.....##.........##...#...#.",
    "..#.##.#..#...######....#.####", "##.###..###...#..#.##.#...#.#.",
    "..#.#.....#.#.....#.#..#..##.#", ".#...##.##...##.###.#..#..#...",
    ".##...#...##.###.##.####.#.#.#", ".#.##.##...#.#.##..#.######.#.",
    ".####.###....##.#...###...####", "#....##.#..#.#.#.##.#.#####...",
    "##..###........##..##.#..##.##", "##...##.#######.#.#..#....###.",
    "####.###.#....###.###.#.....#."};

TEST(MaxiCode, SymbolIsThatOfAnotherEncoder) {
  std::u16string text;
  for (int i = 0; i < 93; ++i) text += static_cast<char16_t>(u'A' + i * 7 % 26);
  std::vector<std::string> rows(33, std::string(30, '.'));
  const Positions symbol = Encode(text, 4);
  for (size_t i = 1; symbol.Xs[i] != 1234; ++i) rows[symbol.Ys[i] / 6][symbol.Xs[i] / 7] = '#';
  for (size_t row = 0; row < rows.size(); ++row) EXPECT_EQ(rows[row], kOfAnotherEncoder[row]);
  EXPECT_EQ(Encode(text + u"A", 4).Result, 1);
}

TEST(MaxiCode, CarrierMessagesRead) {
  const struct {
    int Mode;
    std::u16string Data;
    std::string Expected;  // | for GS
  } cases[] = {
      {2, u"12345,840,001,Hello!", "123450000|840|001|Hello!"},
      {2, u"12345,276,7,Hello!", "12345|276|007|Hello!"},
      {2,
       u"\xF10C"
       u"96152382802,840,001,1Z00004951",
       "[)>\x1E"
       "01|96152382802|840|001|1Z00004951"},
      {3, u"b1050xyz,056,999,Hello!", "B1050X|056|999|Hello!"},
      {3, u"B1,056,999,", "B1    |056|999|"},
      {2, u"1234567890,840,001,", "refused"},
      {2, u"12a45,840,001,", "refused"},
      {2, u"12345,84x,001,", "refused"},
      {2, u"12345,840", "refused"},
      {3, u"B;,056,999,", "refused"},
      {5, u"Hello", "refused"},
      {-1, u"Hello", "refused"},
      {4, u"\x4E2D", "refused"},
  };
  for (const auto& c : cases) {
    std::string read = Read(Encode(c.Data, c.Mode));
    std::replace(read.begin(), read.end(), '\x1D', '|');
    read.erase(std::find_if_not(read.rbegin(), read.rend(), [](char x) { return x == ' '; }).base(),
               read.end());
    EXPECT_EQ(read, c.Expected);
  }
}

TEST(MaxiCode, ReadsAsWritten) {
  RandomText texts;
  for (int i = 0; i < 400; ++i) {
    std::string text = texts.Next(60);
    const Positions symbol = Encode(Widened(text), i % 2 ? 4 : 6);
    if (symbol.Result != 0) continue;
    text.resize(std::max<size_t>(text.size(), 14), ' ');
    EXPECT_EQ(Read(symbol), text);
  }
  for (const int dotsPerMm : {8, 12, 24})
    EXPECT_EQ(Read(Encode(u"What reads in all sizes", 0, dotsPerMm), dotsPerMm),
              "What reads in all sizes");
}

TEST(MaxiCode, OtherResolutionsStayEmpty) {
  const Positions symbol = Encode(u"HELLO", 4, 10);
  EXPECT_EQ(symbol.Result, 0);
  EXPECT_EQ(symbol.Xs[0], 0);
  EXPECT_EQ(symbol.Xs[1], 1234);
}

}  // namespace
