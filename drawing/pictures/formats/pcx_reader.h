// Reads PCX pictures, which Qt does not know.
#pragma once

#include <QByteArray>
#include <QImage>

namespace orv {

bool IsPcx(const QByteArray& file);

// Throws EInvalidGraphic. What the data does not reach stays black.
QImage ReadPcx(const QByteArray& file);

}  // namespace orv
