#include "drawing/pictures/picture_holder.h"

#include <gtest/gtest.h>

#include <QBuffer>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "drawing/pictures/formats/empty_picture.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

QImage Blue(int width, int height) {
  QImage image(width, height, QImage::Format_RGB32);
  image.fill(Qt::blue);
  return image;
}

QByteArray Png(const QImage& image) {
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  image.save(&buffer, "png");
  return bytes;
}

struct Shape : TPictureOwner {
  void BeginUpdate() override { ++Depth; }
  void EndUpdate() override { --Depth; }
  void Changed(bool) override {
    EXPECT_EQ(Depth, 1);
    ++Changes;
  }
  void PictureLoadFailed(const QString& message) override { Error = message; }
  int Depth = 0;
  int Changes = 0;
  QString Error;
};

class PictureHolder : public testing::Test {
 protected:
  QString File(const char* name, const QByteArray& bytes) {
    base::WriteFileSafely(FFolder / name, bytes.toStdString());
    return QString::fromStdString(FFolder / name);
  }
  // Saves the picture as XML in FText, and returns a holder that was loaded from it.
  std::unique_ptr<TZWDePicture> Reloaded(const TZWDePicture& picture,
                                         TPictureOwner* owner = nullptr) {
    pugi::xml_document document;
    picture.SaveToXML(document);
    FText = xml::ToText(document);
    auto loaded = std::make_unique<TZWDePicture>(owner);
    loaded->LoadFromXML(document);
    return loaded;
  }

  base::testing::TemporaryFolder FFolder;
  QByteArray FText;
};

TEST_F(PictureHolder, StoresTheFileThatItWasGiven) {
  TZWDePicture picture;
  int changes = 0;
  picture.OnChange = [&] { ++changes; };
  EXPECT_TRUE(picture.Empty());
  EXPECT_TRUE(picture.Transparent());
  qputenv("ORV_TEST_PICTURES", FFolder.Path().c_str());
  const QByteArray png = Png(Blue(300, 150));
  File("a.png", png);
  picture.LoadFromFile("%ORV_TEST_PICTURES%/a.png");
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(picture.WHRatio(), 2);
  EXPECT_TRUE(picture.PictureChanged());

  std::filesystem::remove(FFolder / "a.png");
  const auto loaded = Reloaded(picture);
  EXPECT_EQ(FText,
            "<Store>1</Store><Path>%ORV_TEST_PICTURES%/a.png</Path><KeepRatio>1</KeepRatio>"
            "<DitherMode>6</DitherMode><NoAntialiasingAllowed>0</NoAntialiasingAllowed>"
            "<Visible>1</Visible><Data Class=\"TPngImage\" File=\"1\"><![CDATA[" +
                png.toBase64() + "]]></Data>");
  EXPECT_EQ(loaded->ImageFileStream(), png);
  EXPECT_EQ(loaded->Width(), 300);
}

TEST_F(PictureHolder, ShowsThePlaceholderForAMissingFile) {
  Shape shape;
  TZWDePicture picture(&shape);
  picture.LoadFromFile(File("a.png", Png(Blue(9, 9))));
  picture.SetStorePicture(false);
  EXPECT_EQ(shape.Changes, 1);
  EXPECT_FALSE(Reloaded(picture, &shape)->HasEmptyPicture());

  std::filesystem::remove(FFolder / "a.png");
  const auto loaded = Reloaded(picture, &shape);
  EXPECT_TRUE(loaded->HasEmptyPicture());
  EXPECT_EQ(loaded->Width(), 580);
  EXPECT_TRUE(shape.Error.contains("a.png")) << shape.Error.toStdString();
  EXPECT_EQ(shape.Depth, 0);

  EXPECT_THROW(picture.LoadFromFile("/dev/zero"), std::system_error);
  EXPECT_THROW(picture.LoadFromFile(File("a.xyz", "?")), EInvalidGraphic);
  picture.LoadFromFile("");
  EXPECT_TRUE(picture.Empty());
}

// EndUpdate of a shape calls everything that reacts to the change, and any of that may throw.
TEST_F(PictureHolder, TellsTheCallerWhenItsOwnerFails) {
  struct Failing : Shape {
    void EndUpdate() override { throw std::runtime_error("no data"); }
  } shape;
  TZWDePicture picture(&shape);
  EXPECT_THROW(picture.SetKeepRatio(false), std::runtime_error);
}

TEST_F(PictureHolder, NeverLosesAPictureThatHasNoFile) {
  TPicture pasted;
  pasted.SetImage(Blue(30, 20));
  TZWDePicture picture;
  picture.LoadFromFile(File("a.png", Png(Blue(9, 9))));
  picture.Assign(pasted);
  EXPECT_EQ(picture.PicturePath(), "Clipboard");
  EXPECT_THROW(picture.SetStorePicture(false), std::exception);
  EXPECT_TRUE(picture.StorePicture());

  const auto loaded = Reloaded(picture);
  EXPECT_EQ(loaded->Width(), 30);
  EXPECT_FALSE(loaded->HasEmptyPicture());

  // A picture pasted over a placeholder is a real picture, and so is a copy of it.
  EXPECT_ANY_THROW(picture.LoadFromFile("missing.png"));
  picture.Assign(pasted);
  TZWDePicture copy;
  copy.Assign(picture);
  EXPECT_EQ(Reloaded(copy)->Width(), 30);
  // When the owner draws a new image into the picture, the old file's data must not be stored.
  copy.LoadFromFile(File("a.png", Png(Blue(9, 9))));
  copy.Picture().SetImage(Blue(70, 7));
  EXPECT_EQ(Reloaded(copy)->Width(), 70);
}

TEST_F(PictureHolder, KeepsStoredDataThatItCannotRead) {
  pugi::xml_document document;
  ASSERT_TRUE(xml::Parse(document,
                         "<a><Store>1</Store><Path>a.png</Path><DitherMode>9</DitherMode>"
                         "<Data File=\"1\"><![CDATA[bm90aGluZw==]]></Data></a>"));
  TZWDePicture picture;
  picture.LoadFromXML(document.child("a"));
  EXPECT_TRUE(picture.HasEmptyPicture());
  EXPECT_EQ(picture.DitherMode(), TDitherMode::dmNearest);
  Reloaded(picture);
  EXPECT_TRUE(FText.contains("bm90aGluZw=="));

  // A placeholder without stored data is not saved.
  document.child("a").remove_child("Data");
  picture.LoadFromXML(document.child("a"));
  EXPECT_TRUE(picture.HasEmptyPicture());
  Reloaded(picture);
  EXPECT_FALSE(FText.contains("Data"));
}

TEST_F(PictureHolder, TurnsDrawingsOnly) {
  TZWDePicture picture;
  picture.LoadFromFile(
      File("a.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='20' height='10'/>"));
  EXPECT_EQ(picture.WHRatio(), 2);
  picture.SetRotation(90);
  EXPECT_EQ(picture.WHRatio(), 0.5);
  picture.LoadFromFile(File("a.png", Png(Blue(20, 10))));
  EXPECT_EQ(picture.Rotation(), 0);
  picture.SetRotation(90);
  EXPECT_EQ(picture.WHRatio(), 2);
  picture.SetStorePicture(false);
  picture.SetRotation(30);
  EXPECT_EQ(Reloaded(picture)->Rotation(), 30);
}

TEST_F(PictureHolder, FadesForDisabledOwners) {
  TZWDePicture picture;
  picture.Picture().SetImage(Blue(8, 8));
  const auto shown = [&] {
    return static_cast<const TRasterGraphic*>(picture.DisabledPicture().Graphic())
        ->Image()
        .pixelColor(4, 4);
  };
  EXPECT_NEAR(shown().red(), 205, 1);
  EXPECT_EQ(shown().blue(), 255);
  picture.Picture().SetImage(EmptyPicture());
  EXPECT_EQ(picture.DisabledPicture().Width(), 580);
}

}  // namespace
}  // namespace orv
