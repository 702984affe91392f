#include "drawing/pictures/vectors/converted/converter.h"

#include <QElapsedTimer>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "drawing/pictures/vectors/tests/sample_drawings.h"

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
