// A GEM raster image, read from and written to IMG files, their text form and the clipboard.
#pragma once

#include "drawing/pictures/formats/raster_graphic.h"

class QMimeData;

namespace orv {

class ORVDRAWENGR_EXPORT TIMGGraphic : public TRasterGraphic {
 public:
  using TRasterGraphic::TRasterGraphic;

  // Its format on the clipboard.
  static inline const QString kMimeType = QStringLiteral("image/x-img");

  // Whether it is read and written as hexadecimal text.
  bool ASCIIMode = false;

  // A file that ends in ".asc" switches to the text form. Throws std::system_error when the file
  // cannot be read.
  void LoadFromFile(const QString& fileName);

  QString ClassName() const override { return QStringLiteral("TIMGGraphic"); }
  std::unique_ptr<TGraphic> Clone() const override;
  void Load(const QByteArray& file) override;
  // The file.
  QByteArray Save() const;
  // Without its file it is stored as any other bitmap.
  void LoadStored(const QByteArray& data) override;

  // An empty picture leaves the clipboard's data empty.
  void SaveToClipboardFormat(QMimeData& data) const;
  // Takes an IMG file or any other bitmap. Throws EImgException when there is neither.
  void LoadFromClipboardFormat(const QMimeData& data);
};

// Turns the colours of an image of 24 bits into their greys; others stay as they are.
ORVDRAWENGR_EXPORT void ConvertToGrayScale(QImage& image);

}  // namespace orv
