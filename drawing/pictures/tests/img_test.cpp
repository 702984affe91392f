#include <gtest/gtest.h>

#include <QMimeData>
#include <random>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"
#include "drawing/pictures/formats/img_codec.h"
#include "drawing/pictures/formats/img_graphic.h"

namespace orv {
namespace {

// Creates an image from lines of text, in which "#" is black.
QImage Drawn(const QStringList& lines) {
  QImage image(static_cast<int>(lines[0].size()), static_cast<int>(lines.size()),
               QImage::Format_Mono);
  image.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  for (int y = 0; y < image.height(); ++y) {
    for (int x = 0; x < image.width(); ++x) image.setPixel(x, y, lines[y][x] != '#');
  }
  return image;
}

QByteArray Data(const QImage& image) {
  return EncodeImg(image).sliced(16).toHex(' ');
}

QImage Decoded(const char* header, const char* data) {
  return DecodeImg(QByteArray::fromHex(header) + QByteArray::fromHex(data));
}

QString Line(const QImage& image, int y) {
  QString line;
  for (int x = 0; x < image.width(); ++x) line += qGray(image.pixel(x, y)) < 128 ? '#' : '.';
  return line;
}

TEST(Img, WritesRunsStringsAndRepeatedLines) {
  EXPECT_EQ(EncodeImg(Drawn({"#########"})).toHex(), "0001000800010001000000000009000182");
  EXPECT_EQ(Data(Drawn({"........", "........", "........", "#......."})),
            "00 00 ff 03 01 80 01 80");
  EXPECT_EQ(Data(Drawn(QStringList(256, "########"))), "00 00 ff ff 81 81");

  QImage mixed(40, 1, QImage::Format_Mono);
  mixed.setColorTable({qRgb(255, 255, 255), qRgb(0, 0, 0)});
  std::ranges::copy(QByteArray::fromHex("123456789a"), mixed.scanLine(0));
  EXPECT_EQ(Data(mixed), "80 05 12 34 56 78 9a");
  EXPECT_THROW(EncodeImg(QImage(5, 5, QImage::Format_RGB32)), EImgException);
}

TEST(Img, ReadsWhatOthersWrite) {
  // The data has a pattern, a run that is longer than the rest of its line, and ends early.
  const QImage image =
      Decoded("0001 0008 0001 0001 0000 0000 0018 0004", "0003aa 81 83 0000ff02 80010f");
  EXPECT_EQ(Line(image, 0), "#.#.#.#.#.#.#.#.#.#.#.#.");
  EXPECT_EQ(Line(image, 1), "########................");
  EXPECT_EQ(Line(image, 2), "########################");
  EXPECT_EQ(Line(image, 3), "....####################");

  // This file has a longer header and a pattern of two bytes.
  EXPECT_EQ(Line(Decoded("0001 0009 0001 0002 0000 0000 0020 0001 ffff", "0002f00f"), 0),
            "####........########........####");
}

TEST(Img, RefusesOrSurvivesBrokenFiles) {
  EXPECT_THROW(DecodeImg("short"), EImgException);
  EXPECT_THROW(Decoded("0001 0008 0001 0001 0000 0000 0000 0001", ""), EImgException);
  EXPECT_THROW(TextToImg("00 0"), EImgException);
  EXPECT_THROW(Decoded("0001 0008 0001 0001 0000 0000 ffff ffff", "81"), EInvalidGraphic);
  EXPECT_TRUE(Decoded("0001 0008 0004 0001 0000 0000 0008 0001", "81").isNull());

  std::mt19937 random(1);
  for (int round = 0; round < 3000; ++round) {
    QByteArray file = QByteArray::fromHex("00010008000100030000000000210009");
    for (unsigned n = random() % 60; n > 0; --n)
      file.append(static_cast<char>(random() % 4 ? random() % 5 : random()));
    DecodeImg(file);
  }
}

TEST(Img, ComesBackFromFilesAndTheClipboard) {
  const base::testing::TemporaryFolder folder;
  std::mt19937 random(2);
  QImage image(301, 90, QImage::Format_Mono);
  image.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  for (int y = 0; y < image.height(); ++y) {
    for (int x = 0; x < image.width(); ++x)
      image.setPixel(x, y, y > 60 ? 1 : x > 150 ? random() % 2 : x / 40 % 2);
  }
  TIMGGraphic graphic(image);
  for (const bool text : {false, true}) {
    graphic.ASCIIMode = text;
    const auto path = folder / (text ? "picture.ASC" : "picture.img");
    base::WriteFileSafely(path, graphic.Save().toStdString());
    TIMGGraphic loaded;
    loaded.LoadFromFile(QString::fromStdString(path));
    EXPECT_EQ(loaded.ASCIIMode, text);
    EXPECT_EQ(loaded.Image(), image);
  }
  QMimeData clipboard;
  graphic.SaveToClipboardFormat(clipboard);
  TIMGGraphic pasted;
  pasted.LoadFromClipboardFormat(clipboard);
  EXPECT_EQ(pasted.Image(), image);
  EXPECT_THROW(pasted.LoadFromClipboardFormat(QMimeData()), EImgException);
}

}  // namespace
}  // namespace orv
