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

// Renders a drawing. `name` is its path without ".svg"; a second path after "+" names a drawing
// that is laid on the lower right corner of the first. Throws std::runtime_error.
QByteArray RenderPicture(const QDir& folder, const QString& name, TPictureForm form);

}  // namespace orv::compiler
