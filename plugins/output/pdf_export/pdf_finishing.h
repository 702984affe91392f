// Gives a PDF what Qt's writer cannot: an exact page, a subject and JPEG of a chosen quality.
#pragma once

#include <QByteArray>
#include <QSizeF>
#include <QString>

namespace orv {

struct TPdfFinish {
  QSizeF PageSize;  // points from the lower left corner
  QString Description;
  int JpegQuality;
};

}  // namespace orv

// `draft` is a PDF whose pictures were stored without loss; their masks stay so. Throws
// std::runtime_error. Lies in a library of its own, because the PDF library brings many others with
// it.
extern "C" [[gnu::visibility("default")]] QByteArray FinishPdf(const QByteArray& draft,
                                                               const orv::TPdfFinish& finish);
