// One picture or drawing in memory, whatever its format is.
#pragma once

#include <QByteArray>
#include <QImage>
#include <QSize>
#include <QString>
#include <functional>
#include <memory>

#include "common/errors.h"
#include "orvdrawengr_export.h"

class QPainter;
class QRectF;

namespace orv {

// Thrown when data is not a valid picture of its format.
class EInvalidGraphic : public Ezel {
 public:
  using Ezel::Ezel;
};

class ORVDRAWENGR_EXPORT TGraphic {
 public:
  // The stored form of a graphic whose original file is not available.
  struct Stored {
    QString ClassName;
    QByteArray Data;
  };

  virtual ~TGraphic() = default;

  // The class name that documents store for this kind of graphic.
  virtual QString ClassName() const = 0;
  virtual std::unique_ptr<TGraphic> Clone() const = 0;
  // Loads the bytes of a file. Throws EInvalidGraphic and then leaves the graphic unchanged.
  virtual void Load(const QByteArray& file) = 0;
  virtual Stored Store() const = 0;
  // Loads the data that Store returned. Some kinds of graphic have the size of the data before it.
  virtual void LoadStored(const QByteArray& data);

  // The size in pixels.
  virtual QSize Size() const = 0;
  bool IsEmpty() const { return Size().isEmpty(); }
  virtual void Draw(QPainter& painter, const QRectF& target) const = 0;
  // Draws the graphic at the given size into an image with a transparent background.
  virtual QImage Render(QSize size) const;
  // Renders the graphic at its own size, but a huge one smaller: the image has at most 16 million
  // pixels, as many as a label has dots, and drawings with much detail take some seconds at most.
  QImage RenderForWork() const;

  // Whether the background shows through where the picture has no colour of its own.
  bool Transparent() const { return FTransparent; }
  virtual void SetTransparent(bool value) { FTransparent = value; }
  virtual bool SupportsPartialTransparency() const { return false; }

  // Whether this is a vector drawing, which is rotated with Rotate. Of other pictures the pixels
  // are rotated.
  virtual bool IsDrawing() const { return false; }
  // Rotates a vector drawing counter-clockwise by a number of degrees. Does nothing for other
  // pictures.
  virtual void Rotate(double) {}

 protected:
  TGraphic() = default;
  TGraphic(const TGraphic&) = default;
  TGraphic& operator=(const TGraphic&) = default;

  // Estimates how long it takes to draw the graphic at its own size.
  virtual double SecondsToDraw() const { return 0; }

 private:
  bool FTransparent = false;
};

// Allocates an image filled with zeros, for a file whose header states its size. Throws
// EInvalidGraphic for one that is larger than Qt's own image readers allow.
QImage AllocateImage(QSize size, QImage::Format format);

// Throws EInvalidGraphic when `bytes` of data are too few for a picture of the given size, even if
// each byte holds `mostPixelsPerByte`. A small file could otherwise claim all the memory.
void CheckDataFills(QSize size, qsizetype bytes, int mostPixelsPerByte);
[[noreturn]] void ThrowIncompletePicture();

// Adjusts a graphic that was just loaded, before a picture takes it over.
using TGraphicClassCallbackProc = std::function<void(TGraphic&)>;

}  // namespace orv
