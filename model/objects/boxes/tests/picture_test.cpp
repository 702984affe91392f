#include "model/objects/boxes/picture.h"

#include <gtest/gtest.h>

#include <fstream>

#include "drawing/testing/compare_geometry.h"
#include "model/objects/testing/rendering.h"
#include "model/objects/text/text.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using namespace testing;

// The fixture writes a "logo" as .png and as .svg: 200 by 100 pixels, red on the left and blue on
// the right.
class PictureObject : public DocumentTest {
 protected:
  PictureObject() {
    QImage image(200, 100, QImage::Format_RGB32);
    image.fill(Qt::blue);
    QPainter(&image).fillRect(0, 0, 100, 100, Qt::red);
    image.save(PathOf("logo.png"));
    std::ofstream(Folder / "logo.svg")
        << "<svg xmlns='http://www.w3.org/2000/svg' width='200' height='100'>"
           "<rect width='100' height='100' fill='red'/>"
           "<rect x='100' width='100' height='100' fill='blue'/></svg>";
    Object.SetBounds(50, 50, 100, 100);
  }

  TzelPicture& Object = Add<TzelPicture>();
};

TEST_F(PictureObject, LoadsTheFileThatItsSourceNames) {
  Document.LayoutProperties().SetDefaultPicturePath(PathOf(""));
  Document.LayoutProperties().SetDefaultPictureExt("png");
  TzelText& source = Add<TzelText>();
  Object.DataLink().SetVariable(&source);

  source.SetText("logo   ");
  EXPECT_EQ(Object.GetText(), PathOf("logo.png"));
  EXPECT_TRUE(Object.HasPicture());
  source.SetText("missing");
  EXPECT_TRUE(Object.HasEmptyPicture());
  source.SetText(PathOf("logo.svg"));
  EXPECT_TRUE(Object.Picture().Graphic()->IsDrawing());

  source.SetText("   ");
  EXPECT_FALSE(Object.HasPicture() || Object.HasEmptyPicture());
  const QImage frame = Render(Object);
  EXPECT_NEAR(InkBox(frame).width(), 101, 1);
  EXPECT_FALSE(IsInked(frame, 100, 100));
  Document.SetDBState({DBState::odbInPrinting});
  EXPECT_TRUE(InkBox(Render(Object)).isEmpty());
  source.SetText("missing");
  EXPECT_TRUE(InkBox(Render(Object)).isEmpty());
}

TEST_F(PictureObject, TurnsPicturesAndDrawingsAlikeOnEveryDevice) {
  constexpr TzelDeviceCapsInfo kSystemPrinter{.IsGDIPrinting = true};
  Object.SetRotation(90);
  for (const char* file : {"logo.png", "logo.svg"}) {
    Object.Picture().LoadFromFile(PathOf(file));
    const QString stored = XmlOf(Object);
    for (const TzelDeviceCapsInfo* device : {&kPaper, &kSystemPrinter, {}}) {
      const QImage image = Render(Object, {.Device = device});
      EXPECT_EQ(InkBox(image), QRect(75, 50, 50, 100)) << file;
      EXPECT_EQ(image.pixelColor(100, 125), Qt::red) << file;
    }
    EXPECT_EQ(XmlOf(Object), stored);
  }
}

TEST_F(PictureObject, AdjustsItsFrameToThePicture) {
  Object.Picture().LoadFromFile(PathOf("logo.png"));
  Object.AdjustFrame();
  ExpectNear(Object.GetBounds(), {50, 75, 150, 125});
  Object.Resize(200, 50);
  Object.AdjustFrame();
  ExpectNear(Object.GetBounds(), {100, 75, 200, 125});
}

}  // namespace
}  // namespace orv
