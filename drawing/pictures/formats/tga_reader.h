// Reads TGA pictures. Qt knows only the uncompressed true-colour ones that end in a signature.
#pragma once

#include <QByteArray>
#include <QImage>

namespace orv {

// The format has no signature at its start: this tells whether the header makes sense.
bool IsTga(const QByteArray& file);

// Throws EInvalidGraphic.
QImage ReadTga(const QByteArray& file);

}  // namespace orv
