#include "drawing/pictures/formats/picture_formats.h"

#include "drawing/pictures/formats/img_graphic.h"
#include "drawing/pictures/formats/svg_graphic.h"

namespace orv {
namespace {

template <typename Graphic>
TPictureFormat Read(const char* extension, const char* description, const char* className) {
  return {extension, description, className, [] { return std::make_unique<Graphic>(); }};
}

QList<TPictureFormat>& Formats() {
  static QList<TPictureFormat> formats{
      Read<TSvgGraphic>("svg", "Scalable Vector graphics", "TsgSVGImage"),
      Read<TRasterGraphic>("pcx", "PCX Image", "TPCXGraphic"),
      Read<TRasterGraphic>("gif", "GIF Image", "TGIFImage"),
      Read<TRasterGraphic>("png", "Portable Network Graphics", "TPngImage"),
      Read<TRasterGraphic>("jpg", "JPEG Image File", "TJPEGImage"),
      Read<TRasterGraphic>("jpeg", "JPEG Image File", "TJPEGImage"),
      Read<TRasterGraphic>("bmp", "Bitmaps", "TBitmap"),
      Read<TRasterGraphic>("tif", "TIFF Images", "TWICImage"),
      Read<TRasterGraphic>("tiff", "TIFF Images", "TWICImage"),
      Read<TRasterGraphic>("tga", "Truevision Images", "TTargaGraphic"),
      Read<TRasterGraphic>("ico", "Icons", "TIcon"),
      Read<TIMGGraphic>("img", "IMG Image", "TIMGGraphic"),
  };
  return formats;
}

const TPictureFormat* Find(QString TPictureFormat::*name, const QString& value) {
  for (const TPictureFormat& format : std::as_const(Formats())) {
    if ((format.*name).compare(value, Qt::CaseInsensitive) == 0) return &format;
  }
  return nullptr;
}

}  // namespace

void RegisterPictureFormat(TPictureFormat format) {
  Formats().removeIf([&](const TPictureFormat& old) { return old.Extension == format.Extension; });
  Formats().append(std::move(format));
}

const QList<TPictureFormat>& GetListOfRegisteredPictureFileFormats() {
  return Formats();
}

const TPictureFormat* GraphicClassForExtension(const QString& extension) {
  return Find(&TPictureFormat::Extension,
              extension.startsWith('.') ? extension.sliced(1) : extension);
}

const TPictureFormat* GraphicClassByName(const QString& className) {
  return Find(&TPictureFormat::ClassName, className);
}

}  // namespace orv
