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

// `draft` has its pictures without loss. Their masks stay so. Throws std::runtime_error. It lies in
// a library of its own, because the one for PDF files brings many others with it.
extern "C" [[gnu::visibility("default")]] QByteArray FinishPdf(const QByteArray& draft,
                                                               const orv::TPdfFinish& finish);
