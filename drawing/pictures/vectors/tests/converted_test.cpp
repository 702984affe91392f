#include "drawing/pictures/vectors/converted/converter.h"

#include <QElapsedTimer>
#include <QStandardPaths>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "drawing/pictures/vectors/tests/sample_drawings.h"
#include "drawing/pictures/vectors/tests/sample_dwg.h"

namespace orv::testing {
namespace {

using namespace std::chrono_literals;

TEST(ConvertedDrawings, PlotsAndMetafilesAreDrawnUprightAndKeepTheirBytes) {
  for (const auto& [extension, file] : {std::pair{"plt", Plot()}, {"wmf", Wmf()}, {"emf", Emf()}}) {
    SCOPED_TRACE(extension);
    const auto graphic = ReadDrawing(extension, file);
    const QImage image = Print(*graphic);
    EXPECT_TRUE(HasInkNear(image, {25, 25}));
    EXPECT_TRUE(HasInkNear(image, {75, 75}));
    EXPECT_FALSE(HasInkNear(image, {25, 75}));
    EXPECT_EQ(graphic->Store().Data, file);
  }
}

// Prints a metafile that shows a text of two bytes in letters 60 pixels high.
QImage PrintWmfText(const QByteArray& text) {
  const QByteArray font = Numbers<int16_t>({28, 0, 0x2FB, -60, 0, 0, 0, 400, 0, 0, 0, 0}) +
                          QByteArray("Arial").leftJustified(32, '\0');
  const QByteArray file = Numbers<int16_t>({1, 9, 0x300, 61, 0, 1, 28, 0, 0, 5, 0, 0x20B, 0, 0, 5,
                                            0, 0x20C, 100, 100}) +
                          font + Numbers<int16_t>({4, 0, 0x12D, 0, 7, 0, 0x521, 2}) + text +
                          Numbers<int16_t>({10, 5, 3, 0, 0});
  return Print(*ReadDrawing("wmf", file));
}

TEST(ConvertedDrawings, MetafileTextsKeepUmlautsAndMarkupCharacters) {
  EXPECT_NE(PrintWmfText("\xC4-"), PrintWmfText("\xD6-"));
  EXPECT_NE(PrintWmfText("<L"), PrintWmfText("&L"));
  EXPECT_NO_THROW(PrintWmfText("L\x01"));
}

TEST(ConvertedDrawings, AnOldDwgShowsTheLinesOfAllItsLayers) {
  if (QStandardPaths::findExecutable("ogr2ogr").isEmpty()) GTEST_SKIP() << "needs gdal-bin";
  const QImage image = Print(*ReadDrawing("dwg", Dwg()));
  EXPECT_TRUE(HasInkNear(image, {50, 50}));
  EXPECT_TRUE(HasInkNear(image, {50, 0}));
  EXPECT_FALSE(HasInkNear(image, {25, 75}));
}

TEST(ConvertedDrawings, ANewerDwgKeepsItsDataAndAsksForDxf) {
  try {
    ReadDrawing("dwg", "AC1032 and more");
    FAIL();
  } catch (const EUnsupportedGraphic& error) {
    EXPECT_THAT(error.what(), ::testing::HasSubstr("save it as DXF"));
    EXPECT_EQ(error.File, "AC1032 and more");
  }
}

TEST(Converter, RunsOnceForAContent) {
  const base::testing::TemporaryFolder folder;
  const QString script = "cp in out; echo >> " + QString::fromStdString(folder / "runs");
  const TConverter copy{"sh", {"-c", script}, "in", "out"};
  for (const char* const content : {"a", "b", "a"}) EXPECT_EQ(Convert(copy, content), content);
  EXPECT_EQ(base::ReadWholeFile(folder / "runs"), "\n\n");
}

TEST(Converter, EndsAProgramThatTakesTooLongOrTooMuch) {
  QElapsedTimer time;
  time.start();
  EXPECT_THROW(Convert({"sleep", {"100"}, "in", "out", 200ms}, "x"), EInvalidGraphic);
  EXPECT_LT(time.elapsed(), 20'000);
  EXPECT_THROW(Convert({"dd", {"if=in", "of=out", "bs=1G"}, "in", "out"}, "x"), EInvalidGraphic);
  EXPECT_THROW(Convert({"no-such-program", {}, "in", "out"}, "x"), EUnsupportedGraphic);
}

}  // namespace
}  // namespace orv::testing
