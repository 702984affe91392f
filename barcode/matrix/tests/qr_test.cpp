// These tests link with the encoder itself, because the exported function does not offer all of its
// options.
#include <gtest/gtest.h>

#include "barcode/barq2d.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/qr/codewords.h"
#include "barcode/matrix/qr/qrcode.h"
#include "barcode/matrix/qr/symbol.h"
#include "barcode/testing/matrix_call.h"
#include "barcode/testing/random_text.h"
#include "barcode/testing/symbol_reader.h"
#include "barcode/testing/symbol_writer.h"

namespace {

using namespace barq::testing;
namespace qr = barq::qr;

using Rows = std::vector<std::string>;

MatrixResult Encode(const std::u16string& data, int model = 1, int level = 1) {
  return CallMatrix(qrcode_Barcode, data, 1, 1, model, level);
}

std::string Read(const MatrixResult& symbol) {
  const auto read = ReadWithZXing(DrawModules(symbol.Words, 3), "QRCode");
  return read ? read->Bytes : "not readable";
}

Rows RowsOf(const barq::ModuleGrid& grid) {
  Rows rows;
  for (int row = 0; row < grid.Rows(); ++row) {
    rows.emplace_back();
    for (int column = 0; column < grid.Columns(); ++column)
      rows.back() += grid.At(row, column) ? '#' : '.';
  }
  return rows;
}

int32_t ResultOfCommand(const std::string& command) {
  return barq::ResultOf([&] {
    qr::QRmain(command, 1);
    return 0;
  });
}

TEST(QrCode, EveryVersionAndLevelIsThatOfAnotherEncoder) {
  for (int version = 1; version <= 40; ++version) {
    for (const char level : {'L', 'M', 'Q', 'H'}) {
      const int index = static_cast<int>(std::string("LMQH").find(level));
      const int capacity = qr::VersionOf(1, version, static_cast<qr::Level>(index)).DataWords;
      std::string text;  // small letters have only one encoding, so only the mask can differ
      for (int i = version < 10 ? 2 : 3; i < capacity; ++i)
        text += static_cast<char>('a' + i * 7 % 26);
      const Rows expected = WriteWithZXing(text, "QRCode", 2 * index + 1);
      ASSERT_EQ(expected.size(), 17u + 4 * version);
      bool same = false;
      for (char mask = '0'; mask <= '7' && !same; ++mask)
        same = RowsOf(qr::QRmain(std::string{level, mask, 'A', ','} + text, 1)) == expected;
      EXPECT_TRUE(same) << version << level;
    }
  }
}

// The standard's penalty rules for choosing a mask, in their simplest form on rows of text.
int BlockPenalty(const Rows& rows) {
  int count = 0;
  for (size_t y = 1; y < rows.size(); ++y)
    for (size_t x = 1; x < rows.size(); ++x)
      count += rows[y][x] == rows[y - 1][x] && rows[y][x] == rows[y][x - 1] &&
               rows[y][x] == rows[y - 1][x - 1];
  return 3 * count;
}

int LinePenalty(const std::string& line) {
  int penalty = 0;
  for (size_t start = 0; start < line.size();) {
    const size_t end = std::min(line.find_first_not_of(line[start], start), line.size());
    if (end - start >= 5) penalty += static_cast<int>(end - start) - 2;
    start = end;
  }
  const std::string outside(line.size(), '.');
  const std::string padded = outside + line + outside;
  for (size_t unit = 1; 7 * unit <= line.size(); ++unit) {
    const std::string light(unit, '.');
    const std::string dark(unit, '#');
    const std::string finder = '.' + dark + light + dark + dark + dark + light + dark + '.';
    const std::string quiet(4 * unit, '.');
    for (size_t at = 0; (at = padded.find(finder, at)) != std::string::npos; ++at) {
      const size_t end = at + finder.size() - 1;
      if (padded.compare(at + 1 - quiet.size(), quiet.size(), quiet) == 0 ||
          padded.compare(end, quiet.size(), quiet) == 0)
        penalty += 40;
    }
  }
  return penalty;
}

int PatternPenalty(const Rows& rows) {
  int penalty = 0;
  int dark = 0;
  for (size_t i = 0; i < rows.size(); ++i) {
    std::string column;
    for (const std::string& row : rows) column += row[i];
    penalty += LinePenalty(rows[i]) + LinePenalty(column);
    dark += static_cast<int>(std::count(rows[i].begin(), rows[i].end(), '#'));
  }
  const int modules = static_cast<int>(rows.size() * rows.size());
  return penalty + 10 * std::abs((dark / (modules / 100) - 50) / 5);
}

TEST(QrCode, TakesTheMaskThatReadsBest) {
  RandomText texts;
  for (int i = 0; i < 60; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 900 : 60);
    std::vector<std::pair<int, int>> masks;
    Rows symbols[qr::kMasks];
    for (int mask = 0; mask < qr::kMasks; ++mask) {
      symbols[mask] = RowsOf(qr::QRmain("M" + std::to_string(mask) + "A," + text, 1));
      masks.emplace_back(BlockPenalty(symbols[mask]), mask);
    }
    // Only the three masks with the fewest blocks are compared in full.
    std::sort(masks.begin(), masks.end());
    int best = -1;
    int least = 0;
    for (size_t place = 0; place < 3; ++place) {
      const auto& [blocks, mask] = masks[place];
      const int penalty = blocks + PatternPenalty(symbols[mask]);
      if (best < 0 || penalty < least) best = mask, least = penalty;
    }
    EXPECT_EQ(ModuleRows(Encode(Widened(text), 1, 2).Words), symbols[best]);
  }
}

TEST(QrCode, CutsDataIntoTheCheapestSegments) {
  const auto segments = [](const std::string& data) {
    std::string modes;
    for (const qr::Segment& segment : qr::auto_conv(data, 0))
      modes += "NABK"[static_cast<int>(segment.In)] + std::to_string(segment.Data.size()) + ' ';
    return modes;
  };
  EXPECT_EQ(segments("01234567"), "N8 ");
  EXPECT_EQ(segments("xyz"), "B3 ");
  EXPECT_EQ(segments("XYZ"), "A3 ");
  EXPECT_EQ(segments("123A456"), "A7 ");
  EXPECT_EQ(segments("abcdefgh123456789012"), "B8 N12 ");
  EXPECT_EQ(segments("\x93\x5F"), "K2 ");
  // Letters with accents are no Kanji, in Latin-1 or in UTF-8 with a byte order mark.
  EXPECT_EQ(segments("\xE9\xE8\xE9\xE8\xE9\xE8"), "B6 ");
  EXPECT_EQ(segments("\xEB\x6C\xEB\x6C\xEB\x6C"), "B6 ");
  EXPECT_EQ(segments("НАИМЕНОВАНИЕ"), "B24 ") << "nor is UTF-8 without that mark";
  EXPECT_EQ(segments("\xEF\xBB\xBF\xE6\x97\xA5\xE6\x9C\xAC\x93\x5F\x93\x5F"), "B13 ");
}

TEST(QrCode, ReadsAsWritten) {
  RandomText texts;
  for (int i = 0; i < 400; ++i) {
    const std::string text = texts.Next(i % 10 == 0 ? 1200 : 40);
    EXPECT_EQ(Read(Encode(Widened(text), 1, i % 5)), text);
  }
  EXPECT_EQ(Read(Encode(u"\xEF\xBB\xBFZ\xC3\xBCrich")), "\xEF\xBB\xBFZ\xC3\xBCrich");
  const auto other = ReadWithZBar(DrawModules(Encode(u"Another reader").Words, 4));
  ASSERT_TRUE(other);
  EXPECT_EQ(other->Text, "Another reader");
}

TEST(QrCode, FollowsCommands) {
  const auto read = [](const std::string& command) {
    const barq::ModuleGrid grid = qr::QRmain(command, 1);
    std::vector<uint16_t> words(32768);
    barq::WriteModules(grid, words.data());
    return Read({0, words});
  };
  EXPECT_EQ(read("HMN0123,AABC\r\nB0005a,b,c,N7"), "0123ABCa,b,c7");
  EXPECT_EQ(read("D0102FF,QA,first of two"), "first of two");
  const struct {
    const char* Command;
    int32_t Result;
  } refused[] = {{"D0302FF,QA,x", -3},
                 {"D11FF,QA,x", -3},
                 {"D0102G0,QA,x", -3},
                 {"LA,", -1},
                 {"LMN12x", -1},
                 {"LMK\x93", -1},
                 {"", -1}};
  for (const auto& c : refused) EXPECT_EQ(ResultOfCommand(c.Command), c.Result) << c.Command;
}

TEST(QrCode, RefusesWhatItCannotHold) {
  EXPECT_EQ(Encode(u"").Result, -1);
  EXPECT_EQ(Encode(u"x", 2).Result, -1);
  EXPECT_EQ(Encode(std::u16string(7089, u'1')).Result, 0);
  EXPECT_EQ(Encode(std::u16string(7090, u'1')).Result, -1);
  std::u16string many;
  for (int i = 0; i < 101; ++i) many += u"abcdef12345678901234";
  EXPECT_EQ(Encode(many).Result, -2);
}

// No reader library knows Model 1. This is its smallest symbol: the upper left module of each
// codeword's block, in the order of the codewords. A tall block is two modules wide and four high,
// others are four wide and two high.
struct Block {
  int Column, Row;
  bool Tall;
};
constexpr Block kModel1Blocks[] = {
    {19, 17, true},  {19, 13, true},  {19, 9, true},   {17, 17, true},  {17, 13, true},
    {17, 9, true},   {13, 19, false}, {13, 17, false}, {13, 15, false}, {13, 13, false},
    {13, 11, false}, {13, 9, false},  {9, 19, false},  {9, 17, false},  {9, 15, false},
    {9, 13, false},  {9, 11, false},  {9, 9, false},   {9, 7, false},   {9, 4, false},
    {9, 2, false},   {9, 0, false},   {7, 9, true},    {4, 9, true},    {2, 9, true},
    {0, 9, true}};

int Multiply(int a, int b) {
  int product = 0;
  for (; b; b >>= 1, a = a << 1 ^ (a >> 7) * 0x11D)
    if (b & 1) product ^= a;
  return product;
}

TEST(QrCode, Model1HoldsItsCodewords) {
  const Rows rows = RowsOf(qr::QRmain("M0A,01234567", 0));  // mask 0 inverts every other module
  ASSERT_EQ(rows.size(), 21u);
  std::vector<int> codewords;
  for (const Block& block : kModel1Blocks) {
    const int width = block.Tall ? 2 : 4;
    int value = 0;
    for (int bit = 0; bit < 8; ++bit) {
      const int column = block.Column + width - 1 - bit % width;
      const int row = block.Row + 8 / width - 1 - bit / width;
      const bool fixed =
          column >= 19 && row >= 19;  // the corner whose first four bits are always 0
      value = value << 1 | (!fixed && (rows[row][column] == '#') != ((row + column) % 2 == 0));
    }
    codewords.push_back(value);
  }
  // The data: four empty bits, the mode 0001, the length in ten bits, then the digits 012, 345 and
  // 67.
  const std::vector<int> data = {0x01, 0x02, 0x00, 0xC5, 0x66, 0x18, 0x00, 0xEC};
  EXPECT_EQ(std::vector<int>(codewords.begin(), codewords.begin() + 8), data);
  for (int i = 0, root = 1; i < 10; ++i, root = Multiply(root, 2)) {
    int sum = 0;
    for (const int codeword : codewords) sum = Multiply(sum, root) ^ codeword;
    EXPECT_EQ(sum, 0);
  }
  EXPECT_EQ(rows[20].substr(19), ".#");
  EXPECT_EQ(rows[19].substr(19), "..");
}

// In larger symbols, every free module belongs to a codeword, apart from the first four bits.
TEST(QrCode, Model1SymbolsAreFull) {
  for (int version = 1; version <= 14; ++version) {
    const int words = qr::VersionOf(0, version, qr::Level::L).Codewords;
    const qr::Symbol dark = qr::set_pattern(0, version, std::vector<uint16_t>(words, 0xFF));
    const qr::Symbol shorter = qr::set_pattern(0, version, std::vector<uint16_t>(words - 1, 0xFF));
    int free = 0;
    int dark1 = 0;
    int dark2 = 0;
    for (int row = 0; row < dark.Side(); ++row) {
      for (int column = 0; column < dark.Side(); ++column) {
        if (!dark.IsData.At(row, column)) continue;
        ++free;
        dark1 += dark.Modules.At(row, column);
        dark2 += shorter.Modules.At(row, column);
      }
    }
    EXPECT_EQ(free, 8 * words - 4);
    EXPECT_EQ(dark1, free);
    EXPECT_EQ(dark2, free - 8);
  }
  // Of the 489 codewords, the first four bits, the mode and the length take a part.
  EXPECT_EQ(Encode(std::u16string(1167, u'1'), 0).Result, 0);
  EXPECT_EQ(Encode(std::u16string(1168, u'1'), 0).Result, -1);
}

}  // namespace
