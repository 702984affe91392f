// Tests how a picture is rotated, split into cells and embedded in commands.
#include <gtest/gtest.h>

#include <set>
#include <sstream>

#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/graphic_object.h"
#include "driver/render/graphics/page_raster.h"
#include "driver/render/graphics/tests/decoders.h"
#include "driver/render/testing/hostile_context.h"

namespace thermdrv::testing {
namespace {

using namespace std::string_literals;
using Ink = std::set<std::pair<int, int>>;

constexpr int kPageWidth = 800, kPageHeight = 600;

// Returns a picture of separate areas with random dots. The gaps between them are wide enough to
// split it there.
Raster Islands(Dice& dice) {
  Raster picture(203, 150, 28, 0xFF);
  for (const Point corner : {Point{0, 3}, {21, 10}, {5, 60}, {21, 130}})
    for (int y = 0; y < 17; ++y)
      for (int byte = 0; byte < 4; ++byte)
        picture.Row(corner.Y + y)[corner.X + byte] = uint8_t(dice.Below(256));
  return picture;
}

void AddInk(const BitRows& rows, Point corner, Ink& ink) {
  for (int y = 0; y < rows.Height; ++y) {
    const std::string bits = BitsOf(AsText(rows.Row(y)));
    for (int x = 0; x < rows.Width; ++x)
      if (bits[x] == '0') ink.emplace(corner.X + x, corner.Y + y);
  }
}

Ink TurnedLeft(Ink ink, int turns) {
  for (int turn = 0; turn < turns; ++turn) {
    const int width = turn % 2 == 0 ? kPageWidth : kPageHeight;
    for (const auto& [x, y] : std::exchange(ink, {})) ink.emplace(y, width - 1 - x);
  }
  return ink;
}

// Draws the cells of a job and returns their number. Each cell is "x y width height;" followed by
// its rows.
int DrawCells(const std::string& job, Ink& ink) {
  std::istringstream in(job);
  int count = 0;
  for (int x, y, width, height; in >> x >> y >> width >> height && in.get() == ';'; ++count) {
    std::string rows(BytesFor(width) * height, '\0');
    in.read(rows.data(), std::ssize(rows));
    AddInk({AsBytes(rows).data(), width, height, BytesFor(width)}, {x, y}, ink);
  }
  return count;
}

TEST(GraphicCells, EveryWayOfCuttingKeepsEachDotInItsPlaceInEachRotation) {
  Dice dice;
  const Raster picture = Islands(dice);
  Ink onPage;
  AddInk(picture.Rows(), {37, 21}, onPage);
  for (const auto& [mode, cuts] : {std::pair{0, false},
                                   {1, true},
                                   {2, false},
                                   {3, true},
                                   {4, false},
                                   {7, true},
                                   {8, true},
                                   {9, true}}) {
    for (int turns = 0; turns < 4; ++turns) {
      SCOPED_TRACE(::testing::Message() << "mode " << mode << ", turns " << turns);
      TestContext context(
          {{"Optimize"_param, mode},
           {"Orientation"_param, turns},
           {"Download"_param, 1},
           {"MinVBlockSize"_param, 8},
           {"MaxHBlockNum"_param, 3},
           {"MaxVBlockNum"_param, 2},
           {"MinBuffer"_param, 1000}},
          {{"GrStart"_slot, "{x} {y} {width} {height};"}, {"GrLine"_slot, "{Data}"}});
      EmitGraphicObject(context, 37, 21, picture.Rows());
      Ink printed;
      EXPECT_EQ(DrawCells(context.TakeOutput(), printed) > 1, cuts);
      EXPECT_TRUE(printed == TurnedLeft(onPage, turns));
    }
  }
}

const Templates kCommands = {
    {"GrStart"_slot, "<{x},{y},{width},{height}>"},
    {"GrLine"_slot, "({Data})"},
    {"GrEnd"_slot, "."},
    {"DlGrStart"_slot, "[{ID} {width},{height}]"},
    {"DlGrLine"_slot, "({CharNum}:{Data})"},
    {"DlGrEnd"_slot, "!"},
    {"DlGrRecall"_slot, "@{ID} {x},{y}"},
};

// Sends a picture of two rows of 16 dots in the page's last band.
std::string SendSmallPicture(TestContext& context) {
  context->BandRect = {0, 0, kPageWidth, kPageHeight};
  EmitGraphicObject(context, 8, 2, {AsBytes("abcd").data(), 16, 2, 2});
  EmitPageRaster(context);
  const std::string sent = context.TakeOutput();
  return sent + context.TakeQueued();
}

TEST(GraphicCells, EachPrinterFramesTheRowsInItsWay) {
  const std::pair<Settings, std::string> cases[] = {
      {{}, "<8,2,16,2>(ab)(cd)."},
      {{{"InvertGr"_param, 1}}, "<8,2,16,2>(\x9E\x9D)(\x9C\x9B)."},
      {{{"NativeGrSupport"_param, 3}}, "<8,2,16,2>()()(ab)(cd)."},
      {{{"NativeGrSupport"_param, 17}}, "<8,2,16,2>(cd)(ab)."},
      {{{"PrinterType"_param, 402}}, "<8,2,16,2>\x1BG01\0\x1BG01\0(ab)(cd)."s},
      {{{"PrinterType"_param, 801}}, "<8,2,16,2>(ab)(cd)" + std::string(12, '\0') + '.'},
      {{{"PrinterType"_param, 1210}}, ""},
      {{{"Download"_param, 7}}, ""},
      {{{"Download"_param, 3}}, "[0 16,2](0:ab)(1:cd)!@0 8,2"},
      {{{"Download"_param, 3}, {"GrMaxCount"_param, 1}}, ""},
      // This format sends a line for each column of the page.
      {{{"Download"_param, 3}, {"NativeGrSupport"_param, 15}, {"ConstPar1"_param, 1}},
       "[0 16,2]" + std::string(8, '\0') + "ac" + std::string(kPageWidth - 10, '\0') + "!@0 8,2"},
      // With this setting, the picture is sent at the end of the page, and its rows start at the
      // edge of the print head.
      {{{"Optimize"_param, 5}},
       "<40,2,16,2>(\0\0\0\0\0\0\0)(\0\0\0\0\0\0\0)(\0\0\0\0\0ab)(\0\0\0\0\0cd)"s},
      {{{"Optimize"_param, 5}, {"Download"_param, 2}}, "<1,2,16,2>(ab)(cd)"},
      {{{"Optimize"_param, 5}, {"NativeGrSupport"_param, 12}, {"DrawMode"_param, 1}},
       "[0 16,2](0:ab)(1:cd)!@0 8,2"},
  };
  for (const auto& [settings, expected] : cases) {
    TestContext context(settings, kCommands);
    context->ElementFirst = 1;
    EXPECT_EQ(SendSmallPicture(context), expected) << ::testing::PrintToString(settings);
  }
}

TEST(GraphicCells, APictureIsDownloadedOnceAndOnlyWhenItFits) {
  for (const int mode : {0, 6}) {
    TestContext context({{"Download"_param, 4}, {"Optimize"_param, mode}}, kCommands);
    context->FreeMem = 1000;
    EXPECT_TRUE(SendSmallPicture(context).ends_with("abcd!@0 8,2"));
    EXPECT_EQ(context->FreeMem, mode == 0 ? 1000 - 132 : 1000 - 29);
    context->ElementFirst = 0;
    EXPECT_EQ(SendSmallPicture(context), "@0 8,2");

    context->ElementId = context->ElementFirst = 1;
    context->FreeMem = 29;
    EXPECT_EQ(SendSmallPicture(context), "@1 8,2");
    EXPECT_EQ(context->FreeMem, -1);
  }
}

TEST(GraphicCells, SomePrintersTakeColumnsForRows) {
  Raster picture(16, 32, 2, 0xFF);
  picture.Row(1)[0] = 0x7F;
  for (const auto& [format, column] : {std::pair{0, "\xBF"}, {21, "\xFD"}}) {
    TestContext context({{"HWRotGR"_param, 1}, {"NativeGrSupport"_param, format}},
                        {{"GrStart"_slot, "{width},{height}"}, {"GrLine"_slot, "{Data}"}});
    EmitGraphicObject(context, 0, 0, picture.Rows());
    EXPECT_EQ(context.TakeOutput(), "32,16"s + column + std::string(63, '\xFF'));
  }
}

TEST(GraphicCells, AWideDownloadIsCutAtMultiplesOf1024Dots) {
  TestContext context({{"Optimize"_param, 5}, {"NativeGrSupport"_param, 12}, {"DrawMode"_param, 1}},
                      {{"DlGrLine"_slot, "{Data}"}, {"DlGrRecall"_slot, "@{ID} {x}"}});
  context->BandRect = {0, 0, kPageWidth, kPageHeight};
  EmitGraphicObject(context, 104, 0, Raster(2400, 1, 300, 'x').Rows());
  EXPECT_EQ(context.TakeOutput(), std::string(13, '\0') + std::string(300, 'x'));
  EXPECT_EQ(context.TakeQueued(), "@0 0@1 1024@2 2048");
}

TEST(GraphicCells, ATextFileGetsPicturesInHexadecimal) {
  TestContext context({{"NativeGrSupport"_param, 23}}, kCommands);
  context.UseLabelProgram(kExportToSap);
  EXPECT_EQ(SendSmallPicture(context), "<8,2,16,2>1B2A623457006100621B2A62345700630064.");
}

}  // namespace
}  // namespace thermdrv::testing
