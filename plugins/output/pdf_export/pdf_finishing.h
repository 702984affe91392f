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

// `draft` has its pictures without loss. Their masks stay so. Throws std::runtime_error.
QByteArray FinishPdf(const QByteArray& draft, const TPdfFinish& finish);

}  // namespace orv
