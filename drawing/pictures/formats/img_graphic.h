// A GEM raster image, read from and written to IMG files, their text form and the clipboard.
#pragma once

#include "drawing/pictures/formats/raster_graphic.h"

class QMimeData;

namespace orv {

class ORVDRAWENGR_EXPORT TIMGGraphic : public TRasterGraphic {
 public:
  using TRasterGraphic::TRasterGraphic;

  // The MIME type of IMG files on the clipboard.
  static inline const QString kMimeType = QStringLiteral("image/x-img");

  // Whether Load and Save use the hexadecimal text form.
  bool ASCIIMode = false;

  // Loads a file and sets ASCIIMode when its name ends in ".asc". Throws std::system_error when the
  // file cannot be read.
  void LoadFromFile(const QString& fileName);

  QString ClassName() const override { return QStringLiteral("TIMGGraphic"); }
  std::unique_ptr<TGraphic> Clone() const override;
  void Load(const QByteArray& file) override;
  // Returns the content of an IMG file, or its text form with ASCIIMode.
  QByteArray Save() const;
  // A document that lacks the IMG file stores the picture like any other bitmap.
  void LoadStored(const QByteArray& data) override;

  // Adds the picture to clipboard data as an IMG file. An empty picture adds nothing.
  void SaveToClipboardFormat(QMimeData& data) const;
  // Loads an IMG file or any other bitmap from clipboard data. Throws EImgException when there is
  // neither.
  void LoadFromClipboardFormat(const QMimeData& data);
};

// Converts an image of 24 or more bits per pixel to greys. Others, and those with an alpha channel,
// are left unchanged.
ORVDRAWENGR_EXPORT void ConvertToGrayScale(QImage& image);

}  // namespace orv
