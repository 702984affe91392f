// Reads PCX pictures, which Qt does not know.
#pragma once

#include <QByteArray>
#include <QImage>

namespace orv {

bool IsPcx(const QByteArray& file);

// Throws EInvalidGraphic. Pixels that are missing at the end of the data stay black.
QImage ReadPcx(const QByteArray& file);

}  // namespace orv
