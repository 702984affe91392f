// Converts the drawings below data/catalogues/pictures to the pictures of the catalogues. The
// drawings contain no text, because this tool runs without a display or fonts.
#pragma once

#include <QByteArray>
#include <QDir>

namespace orv::compiler {

struct TPictureForm {
  const char* Format;  // format name for Qt's image writers
  int LongSide;        // pixels
};

// Renders a drawing. `name` is its path without ".svg"; a second path after "+" names a drawing
// that is laid on the lower right corner of the first. Throws std::runtime_error.
QByteArray RenderPicture(const QDir& folder, const QString& name, TPictureForm form);

}  // namespace orv::compiler
