#include "plugins/output/pdf_export/pdf_finishing.h"

#include <QBuffer>
#include <QImage>

#define POINTERHOLDER_TRANSITION 4  // makes qpdf use std::shared_ptr only
#include <qpdf/QPDF.hh>
#include <qpdf/QPDFPageDocumentHelper.hh>
#include <qpdf/QPDFWriter.hh>

namespace orv {
namespace {

using Object = QPDFObjectHandle;

// Compresses an image as JPEG. Images with one bit per pixel, and those that JPEG does not support,
// remain unchanged.
void StoreAsJpeg(Object image, int quality) {
  Object facts = image.getDict();
  if (!facts.getKey("/ColorSpace").isNameAndEquals("/DeviceRGB")) return;
  const int width = facts.getKey("/Width").getIntValueAsInt();
  const int height = facts.getKey("/Height").getIntValueAsInt();
  const std::shared_ptr<Buffer> pixels = image.getStreamData();
  const qsizetype rowSize = qsizetype{width} * 3;
  if (pixels->getSize() != static_cast<size_t>(rowSize * height)) return;

  QBuffer jpeg;
  const QImage picture(pixels->getBuffer(), width, height, rowSize, QImage::Format_RGB888);
  if (picture.save(&jpeg, "JPEG", quality))
    image.replaceStreamData(jpeg.data().toStdString(), Object::newName("/DCTDecode"),
                            Object::newNull());
}

}  // namespace
}  // namespace orv

QByteArray FinishPdf(const QByteArray& draft, const orv::TPdfFinish& finish) {
  using namespace orv;
  QPDF pdf;
  pdf.processMemoryFile("label", draft.constData(), static_cast<size_t>(draft.size()));
  const Object::Rectangle box(0, 0, finish.PageSize.width(), finish.PageSize.height());
  for (QPDFPageObjectHelper& page : QPDFPageDocumentHelper(pdf).getAllPages()) {
    page.getObjectHandle().replaceKey("/MediaBox", Object::newFromRectangle(box));
    for (const auto& [name, image] : page.getImages()) StoreAsJpeg(image, finish.JpegQuality);
  }
  pdf.getTrailer().getKey("/Info").replaceKey(
      "/Subject", Object::newUnicodeString(finish.Description.toStdString()));

  QPDFWriter writer(pdf);
  writer.setOutputMemory();
  writer.setDecodeLevel(qpdf_dl_none);
  writer.write();
  const std::shared_ptr<Buffer> file = writer.getBufferSharedPointer();
  return {reinterpret_cast<const char*>(file->getBuffer()),
          static_cast<qsizetype>(file->getSize())};
}
