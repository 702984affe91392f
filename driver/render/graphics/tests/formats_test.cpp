// Tests that each graphic format can be decoded to the same dots.
#include <gtest/gtest.h>

#include "driver/render/graphics/cell_output.h"
#include "driver/render/graphics/formats/lz.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/formats/raster_graphic.h"
#include "driver/render/graphics/formats/row_codings.h"
#include "driver/render/graphics/tests/decoders.h"
#include "driver/render/testing/hostile_context.h"

namespace thermdrv::testing {
namespace {

using enum GraphicFormat;
using namespace std::string_literals;

// Returns a short length, or one near a limit at which one of the formats must begin a new run.
int RandomLength(Dice& dice) {
  constexpr int kLimits[] = {8, 26, 32, 64, 128, 254, 256, 992, 1024};
  return dice.Below(4) ? 1 + dice.Below(9) : dice.Pick(kLimits) - 2 + dice.Below(5);
}

std::string RandomRow(Dice& dice, size_t length) {
  constexpr char kSpecial[] = {'\0', '\xFF', '\x1B', '\xC0', '\x80', '\x55'};
  std::string row;
  std::vector<bool> bits;
  for (bool dot = dice.Below(2); bits.size() < 8 * length; dot = !dot)
    bits.insert(bits.end(), RandomLength(dice), dot);
  for (const bool ofBits = dice.Below(2); row.size() < length;) {
    if (ofBits) {
      uint8_t byte = 0;
      for (int i = 0; i < 8; ++i) byte = byte << 1 | bits[8 * row.size() + i];
      row += char(byte);
    } else if (dice.Below(2)) {
      row.append(RandomLength(dice), dice.Pick(kSpecial));
    } else {
      for (int count = RandomLength(dice); count > 0; --count) row += char(dice.Below(256));
    }
  }
  return row.substr(0, length);
}

// The rows are padded to 16 dots, like those of a page. The last row has black and white dots,
// because some formats omit blank rows at the end.
Raster RandomPicture(Dice& dice, int width, int height, bool repeatsRows) {
  Raster picture(width, height, (width + 15) / 16 * 2, 0);
  for (int y = 0; y < height;) {
    const std::string row = RandomRow(dice, picture.Rows().Stride);
    for (int count = repeatsRows ? RandomLength(dice) : 1; count > 0; --count)
      picture.PutBytes(0, y++, AsBytes(row));
  }
  picture.Row(height - 1)[0] = 0x5A;
  return picture;
}

// The last picture is so large that it is sent in several strips, blocks or pieces.
std::vector<Raster> RandomPictures() {
  Dice dice;
  std::vector<Raster> pictures;
  for (const auto& [width, height] : {std::pair{1, 1}, {21, 3000}, {203, 600}, {2032, 300}})
    pictures.push_back(RandomPicture(dice, width, height, true));
  pictures.push_back(RandomPicture(dice, 4091, 600, false));
  return pictures;
}

::testing::AssertionResult ShowSameDots(const Dots& decoded, const BitRows& picture) {
  if (std::ssize(decoded) != picture.Height)
    return ::testing::AssertionFailure() << decoded.size() << " rows of " << picture.Height;
  for (int y = 0; y < picture.Height; ++y)
    if (!decoded[y].starts_with(BitsOf(AsText(picture.Row(y))).substr(0, picture.Width)))
      return ::testing::AssertionFailure() << "row " << y << " of width " << picture.Width;
  return ::testing::AssertionSuccess();
}

struct SentCell {
  int Size, Height;
  std::string Data;
};

std::vector<SentCell> Send(const BitRows& picture, const Settings& settings) {
  const std::string start = "<cell>", command = start + "{Size} {height};";
  TestContext context(settings, {{"GrStart"_slot, command},
                                 {"DlGrStart"_slot, command},
                                 {"GrLine"_slot, "{Data}"},
                                 {"DlGrLine"_slot, "{Data}"}});
  context->FreeMem = INT32_MAX;
  EmitGraphicCell(context, {0, 0, picture});
  const std::string job = context.TakeOutput();
  std::vector<SentCell> cells;
  for (size_t at = job.find(start); at != job.npos;) {
    const size_t data = job.find(';', at) + 1, end = job.find(start, data);
    cells.push_back({std::atoi(&job[at + start.size()]), std::atoi(&job[job.find(' ', at)]),
                     job.substr(data, end - data)});
    at = end;
  }
  return cells;
}

constexpr int kInPage = 0, kPcxInPage = 2, kDownload = 3, kPcxDownload = 4;

TEST(GraphicFormats, EachGivesBackRandomPictures) {
  const struct {
    GraphicFormat Format;
    int Download;
    bool TellsSize = false;
  } roads[] = {
      {BitRuns, kDownload},
      {RowRepeat, kInPage, true},
      {LinesFromTop, kInPage, true},
      {MirroredRuns, kInPage},
      {FramedRuns, kInPage, true},
      {MarkedRuns, kInPage},
      {Img, kPcxDownload},
      {DeflatedText, kInPage},
      {ZippedBitmap, kDownload},
      {CountedFills, kDownload},
      {EscapedRuns, kInPage},
      {LetterRuns, kInPage},
      {BitTree, kInPage, true},
      {ReversedRuns, kInPage, true},
      {Base64Bitmap, kDownload},
      {Lz, kInPage, true},
      {LengthFills, kInPage},
      {PclRuns, kInPage},
      {GraphicFormat{}, kDownload, true},
  };
  for (const Raster& picture : RandomPictures()) {
    const BitRows rows = picture.Rows();
    for (const auto& [format, download, tellsSize] : roads) {
      SCOPED_TRACE("format " + std::to_string(int(format)));
      Dots dots;
      for (const SentCell& cell : Send(rows, {{"NativeGrSupport"_param, int(format)},
                                              {"Download"_param, download},
                                              {"NativeGr"_param, 1},
                                              {"ImmediatePrint"_param, 2}})) {
        const Dots strip = DecodeGraphic(format, cell.Data, {rows.Width, cell.Height, rows.Stride});
        dots.insert(dots.end(), strip.begin(), strip.end());
        EXPECT_TRUE(!tellsSize || cell.Size == std::ssize(cell.Data));
        EXPECT_TRUE(format != BitTree || cell.Size <= 64000);
      }
      EXPECT_TRUE(ShowSameDots(dots, rows));
    }
    for (const int download : {kPcxInPage, kPcxDownload}) {
      const SentCell cell = Send(rows, {{"Download"_param, download}}).at(0);
      EXPECT_TRUE(ShowSameDots(DecodePcx(cell.Data), rows));
      EXPECT_EQ(cell.Size, std::ssize(cell.Data));
    }
    // This format stores the length of a row in one byte.
    if (rows.Stride > 255) continue;
    EXPECT_TRUE(
        ShowSameDots(DecodeGraphic(FedPackBits, EncodeFedRows(rows, 0, 0, 0, 0), {}), rows));
  }
}

TEST(GraphicFormats, UnpackedLinesInAnotherOrderGiveBackRandomPictures) {
  Dice dice;
  const Raster picture = RandomPicture(dice, 208, 96, false);
  const BitRows rows = picture.Rows();
  const auto linesOf = [&](GraphicFormat format, Settings settings, size_t length) {
    settings.push_back({"NativeGrSupport"_param, int(format)});
    const std::string data = Send(rows, settings).at(0).Data;
    Dots lines;
    for (size_t at = 0; at < data.size(); at += length)
      lines.push_back(BitsOf(data.substr(at, length)));
    return lines;
  };

  Dots upward = linesOf(LinesUpward, {{"Download"_param, 1}}, 26);
  std::ranges::reverse(upward);
  EXPECT_TRUE(ShowSameDots(upward, rows));

  // Lines of a fixed length, followed by blank lines to the end of the page.
  Dots fixed = linesOf(LineRaster, {{"Download"_param, kDownload}, {"ConstPar1"_param, 40}}, 40);
  while (!fixed.empty() && fixed.back().find('1') == std::string::npos) fixed.pop_back();
  EXPECT_TRUE(ShowSameDots(fixed, rows));

  // Each line is a column, whose top dot is the lowest bit of a byte.
  Dots turnedBack(rows.Height);
  for (const std::string& column :
       linesOf(LinesLowBitFirst, {{"Download"_param, 1}, {"HWRotGR"_param, 1}}, 12))
    for (int y = 0; y < rows.Height; ++y) turnedBack[y] += column.at(y ^ 7);
  EXPECT_TRUE(ShowSameDots(turnedBack, rows));
}

// The rows consist of bytes that occur in the reserved sequences. Some are inverted, as in the IMG
// format.
Raster PictureOfTraps(Dice& dice, int length) {
  const std::string pieces[] = {
      "\x1B"
      "end-of-data",
      "\x1B##",
      "\x1B",
      "#",
      "\x1B#",
      std::string(27, '\0'),
      std::string(35, '\0'),
      std::string(27, '#')};
  std::string bytes;
  while (bytes.size() < 20000) bytes += dice.Pick(pieces);
  for (size_t i = 0; i < bytes.size() / 2; ++i) bytes[i] = char(~bytes[i]);
  Raster picture(8 * length, int(bytes.size()) / length, length, 0);
  for (int y = 0; y < picture.Rows().Height; ++y)
    picture.PutBytes(0, y, AsBytes(bytes).subspan(y * length, length));
  return picture;
}

bool HasReservedSequence(std::string_view data) {
  return data.find("\x1B##") != data.npos || data.find(
                                                 "\x1B"
                                                 "end-of-data") != data.npos;
}

TEST(GraphicFormats, NoPictureSpellsTheEndOfItsDownloadOrAMonitorMarker) {
  Dice dice;
  int traps[2] = {};
  for (const int length : {2, 7, 35, 104}) {
    const Raster picture = PictureOfTraps(dice, length);
    for (const int isImg : {0, 1}) {
      const auto send = [&](int type) {
        return Send(picture.Rows(), {{"PrinterType"_param, type},
                                     {"NativeGrSupport"_param, int(Img)},
                                     {"Download"_param, kPcxDownload},
                                     {"NativeGr"_param, isImg}})
            .at(0);
      };
      const SentCell plain = send(0), safe = send(850);
      traps[isImg] += HasReservedSequence(plain.Data);
      EXPECT_FALSE(HasReservedSequence(safe.Data));
      EXPECT_EQ(safe.Data != plain.Data, HasReservedSequence(plain.Data));
      EXPECT_EQ(safe.Size, std::ssize(safe.Data));
      EXPECT_TRUE(ShowSameDots(isImg ? DecodeGraphic(Img, safe.Data, {}) : DecodePcx(safe.Data),
                               picture.Rows()));
    }
  }
  EXPECT_GT(traps[0] * traps[1], 0);
}

// Compares the encoded bytes: a round trip would not show a different split into runs, but some
// printers could fail on it.
TEST(GraphicFormats, RowsAreCodedAsThePrintersExpect) {
  const std::tuple<GraphicFormat, std::string, std::string> cases[] = {
      {ReversedRuns, "\0\0\0ABB"s, "!B\0Ab"s},
      {FedPackBits, "\0\0\0ABB"s, "\xFE\0\0A\xFF"s + "B"},
      {PclRuns, std::string(300, 'U'), "\xFFU+U"},
      {FramedRuns, "\xFF\0"s, "\0\x08\x08"s},
      {FramedRuns, std::string(8, '\0'), " \0 "s},
      {MarkedRuns, "\xFF\0"s, "\0\x08"s},
      {LetterRuns, std::string(7, '\0') + "\x0F", "zzhD"},
      {MirroredRuns, "\x80", "&\x87\x81\""},
      {MirroredRuns, "\x55", "'\xD5\x80\""},
  };
  for (const auto& [format, row, expected] : cases) {
    std::string coded;
    EncodeRasterRow(format, AsBytes(row), coded);
    EXPECT_EQ(coded, expected) << int(format);
  }
  EXPECT_EQ(PackLzData(AsBytes("PQRPQRPQRPQRX")), "\0PQRPQR\0\6\6X"s);

  const uint8_t dot = 0x80;
  EXPECT_EQ(EncodeFedRows({&dot, 8, 1, 1}, 24, 300, 0, 303),
            "\x1BJ\xFF\x1BJ-\x1Bv\1\4\xFE\0\0\x80\x1BJ\2"s);
}

TEST(GraphicFormats, PackedDataIsUnpackedAsFarAsItIsSound) {
  const std::pair<std::string, std::string> cases[] = {
      {"!ab!\4\2!\0"s, "ababab!"}, {"!ab!\4\3c", "ab"},  // copies from before the start of the data
      {"!ab!\x09\2c", "ab"},                             // is longer than the row
      {"!ab!\x84", "ab"},                                // ends too early
      {"!abcdefghij", "abcdefgh"},
  };
  for (const auto& [packed, expected] : cases) {
    std::vector<uint8_t> output(8);
    output.resize(UnpackLzData(AsBytes(packed), output));
    EXPECT_EQ(AsText(output), expected);
  }
}

}  // namespace
}  // namespace thermdrv::testing
