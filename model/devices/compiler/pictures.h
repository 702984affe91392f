// Turns the drawings below data/catalogues/pictures into the pictures that catalogues hold.
// The drawings hold no text: the tool runs without a screen or fonts.
#pragma once

#include <QByteArray>
#include <QDir>

namespace orv::compiler {

struct TPictureForm {
  const char* Format;  // as Qt's image writers name it
  int LongSide;        // pixels
};

// `name` is a drawing's path without ".svg". A second one after "+" is laid on its lower right
// corner. Throws std::runtime_error.
QByteArray RenderPicture(const QDir& folder, const QString& name, TPictureForm form);

}  // namespace orv::compiler
