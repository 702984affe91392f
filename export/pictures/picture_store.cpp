#include "export/pictures/picture_store.h"

#include <QBuffer>

#include "drawing/pictures/dithering.h"
#include "drawing/pictures/formats/img_codec.h"
#include "drawing/pictures/formats/pcx_writer.h"
#include "export/pictures/bitmap_tools.h"
#include "model/devices/printer/direct_printer.h"
#include "model/document/objects_db.h"

namespace orv {
namespace {

struct TFormat {
  const char* Type;
  const char* EraseType;
  bool IsBilevel;
  QByteArray (*Encode)(const QImage&);
};

QByteArray EncodePng(const QImage& image) {
  QBuffer file;
  if (!image.save(&file, "PNG"))
    throw EInvalidGraphic(QStringLiteral("Cannot write a PNG picture"));
  return file.data();
}

// The formats in the order of TzelDirectDevicePictureFormat.
constexpr TFormat kFormats[] = {
    {"IMG", "IMG", true, EncodeImg},
    {"ASC", "IMG", true, [](const QImage& image) { return ImgToText(EncodeImg(image)); }},
    {"PNG", "PNG", false, EncodePng},
    {"PCX", "PCX", true, WritePcx}};

// Returns the format of the printer's pictures, or null when the document contains an unknown
// number.
const TFormat* FormatOf(const TzelDirectPrinterDevice& printer) {
  const auto index = static_cast<size_t>(printer.PictureFormat());
  return index < std::size(kFormats) ? &kFormats[index] : nullptr;
}

size_t DigestOf(const QImage& image, size_t seed) {
  return qHashBits(image.constBits(), static_cast<size_t>(image.sizeInBytes()),
                   qHash(image.width(), seed));
}

// Returns whether the name is free or already stands for the same pixels. Printers keep pictures
// from job to job, so a name stays in use until the program ends.
bool Claim(const QString& name, size_t digest) {
  static std::unordered_map<QString, size_t> digests;
  return digests.try_emplace(name, digest).first->second == digest;
}

}  // namespace

void TPictureStore::EraseReplaced() {
  for (const QString& name : std::exchange(FReplaced, {})) Erase(name);
}

QString TPictureStore::Seed(const QString& objectName, const QString& checksum) const {
  const QString name = objectName + checksum;
  return FHelper.Qty.LayoutNameInPictureChecksum ? FHelper.Label.FileName() + u'/' + name : name;
}

QString TPictureStore::PreviewName(const QString& objectName, const QString& checksum) const {
  return GenerateHashValue(Seed(objectName, checksum));
}

QString TPictureStore::Send(const QString& objectName, const TRendered& picture) {
  const bool twoPictures = !picture.Colored.isNull();
  const size_t digest = DigestOf(picture.Colored, DigestOf(picture.Main, 0));
  QString seed = Seed(objectName, QString::number(picture.Checksum));
  // The printer may still have the same picture with other halftones, so the dither mode is part of
  // the name.
  if (picture.DitherMode != TDitherMode::dmBurkes && HasHalftones(picture.Main))
    seed += u'/' + QString::number(static_cast<int>(picture.DitherMode));
  QString name = GenerateHashValue(seed);
  while (!Claim(name, digest) || (twoPictures && !Claim(GetColorPictureName(name), digest)))
    name = GenerateHashValue(seed += QString::number(digest));

  SendIfMissing(picture.Main, name, picture.DitherMode);
  if (twoPictures) SendIfMissing(picture.Colored, GetColorPictureName(name), picture.DitherMode);
  return name;
}

void TPictureStore::SendIfMissing(const QImage& image, const QString& name, TDitherMode mode) {
  FReplaced.removeOne(name);
  const bool isHeld = !FHelper.DirectToDrive() && !FHelper.Qty.DontCheckExistingData &&
                      FHelper.DeviceFileList.FindImageByName(name) >= 0;
  if (!isHeld && !FSent.contains(name)) WriteImageStream(Reduce(image, mode), name);
}

QImage TPictureStore::Reduce(const QImage& image, TDitherMode mode) const {
  const TFormat* const format = FormatOf(FHelper.Printer);
  return format && format->IsBilevel ? Dither(image, mode) : image;
}

void TPictureStore::WriteImageStream(const QImage& image, const QString& name) {
  const TFormat* const format = FormatOf(FHelper.Printer);
  if (!format) return;
  FSent[name] = &FHelper.ExportElem();
  const QString type = format->Type;
  const QByteArray file = format->Encode(image);
  if (FHelper.DirectToDrive())
    return FHelper.SaveToCard("IMAGES", name + u'.' + type.toLower(), file);

  QString command = "d " + type + u';' + name;
  if (const int brightness = FHelper.Printer.GraphicsBrightness())
    command += FunctionCall("B", {QString::number(brightness)});
  TQLBinStream& stream = FHelper.ExportElem().ImageStream;
  WriteDownload(stream, command, file);
  if (FHelper.Qty.OutputMode == TzelOutputMode::StoreInPrinter)
    WriteRawText(stream, FHelper.GetMCAccessSyntax(true, "IMG", name));
}

QString TPictureStore::EraseCommand(const QString& name) const {
  const TFormat* const format = FormatOf(FHelper.Printer);
  return format ? CommandLine(QStringLiteral("e ") + format->EraseType + u';' + name) : QString();
}

void TPictureStore::Erase(const QString& name) {
  // An element erases pictures before it sends its own.
  if (FSent.value(name) == &FHelper.ExportElem()) {
    FReplaced += name;
    return;
  }
  FHelper.ExportElem().PictureDelete.Append(EraseCommand(name));
  // A later record may show the picture again, which then has to be sent again.
  FSent.remove(name);
  FHelper.DeviceFileList.DeleteItem(name, TzelQuillanFolder::zelqfImages);
}

QString TPictureStore::GetImageDelete() const {
  return EraseCommand("*");
}

}  // namespace orv
