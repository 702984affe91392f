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

// The data is no picture of the format.
class EInvalidGraphic : public Ezel {
 public:
  using Ezel::Ezel;
};

class ORVDRAWENGR_EXPORT TGraphic {
 public:
  // The form in which a graphic is stored when the file that it came from is not at hand.
  struct Stored {
    QString ClassName;
    QByteArray Data;
  };

  virtual ~TGraphic() = default;

  // The name of its kind, as stored documents have it.
  virtual QString ClassName() const = 0;
  virtual std::unique_ptr<TGraphic> Clone() const = 0;
  // Takes the bytes of a file. Throws EInvalidGraphic and is then as it was.
  virtual void Load(const QByteArray& file) = 0;
  virtual Stored Store() const = 0;
  // Takes back the data of Store. Some kinds have its size before it.
  virtual void LoadStored(const QByteArray& data);

  // In pixels.
  virtual QSize Size() const = 0;
  bool IsEmpty() const { return Size().isEmpty(); }
  virtual void Draw(QPainter& painter, const QRectF& target) const = 0;
  // At the given size, on a transparent ground.
  virtual QImage Render(QSize size) const;
  // At its own size, but a huge one smaller: with no more pixels than a label has dots.
  QImage RenderForWork() const;

  // Whether what lies behind shows through where the picture has no colour of its own.
  bool Transparent() const { return FTransparent; }
  virtual void SetTransparent(bool value) { FTransparent = value; }
  virtual bool SupportsPartialTransparency() const { return false; }

  // A drawing of lines, which is turned itself where the pixels of other pictures are.
  virtual bool IsDrawing() const { return false; }
  // By degrees, counter-clockwise. Only drawings turn.
  virtual void Rotate(double) {}

 protected:
  TGraphic() = default;
  TGraphic(const TGraphic&) = default;
  TGraphic& operator=(const TGraphic&) = default;

 private:
  bool FTransparent = false;
};

// An image of zeros for data whose header states the size. Throws EInvalidGraphic for one that is
// larger than Qt's own image readers allow.
QImage AllocateImage(QSize size, QImage::Format format);

// Throws EInvalidGraphic when so many bytes cannot hold a picture of the size, however well its
// format packs. A small file could otherwise claim all the memory.
void CheckDataFills(QSize size, qsizetype bytes, int mostPixelsPerByte);
[[noreturn]] void ThrowIncompletePicture();

// Adjusts a graphic that was just loaded, before a picture takes it over.
using TGraphicClassCallbackProc = std::function<void(TGraphic&)>;

}  // namespace orv
