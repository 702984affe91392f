// Reads TGA pictures. Qt knows only the uncompressed true-colour ones that end in a signature.
#pragma once

#include <QByteArray>
#include <QImage>

namespace orv {

// Whether the file has a plausible TGA header. The format has no signature at its start.
bool IsTga(const QByteArray& file);

// Throws EInvalidGraphic.
QImage ReadTga(const QByteArray& file);

}  // namespace orv
