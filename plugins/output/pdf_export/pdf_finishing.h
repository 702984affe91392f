// Adds to a PDF what Qt's PDF writer does not support: an exact page size, a subject, and JPEG
// compression with a chosen quality.
#pragma once

#include <QByteArray>
#include <QSizeF>
#include <QString>

namespace orv {

struct TPdfFinish {
  QSizeF PageSize;  // in points
  QString Description;
  int JpegQuality;
};

}  // namespace orv

// `draft` is a PDF whose pictures are compressed without loss; their masks stay so. Throws
// std::runtime_error. This function is in a separate library, because the PDF library depends on
// many others.
extern "C" [[gnu::visibility("default")]] QByteArray FinishPdf(const QByteArray& draft,
                                                               const orv::TPdfFinish& finish);
