// What there is to see of a label document, an IMG picture or an SVG drawing.
#pragma once

#include <QImage>
#include <optional>

#include "zelpreviewhandler_export.h"

namespace orv {

struct TFilePreview {
  QImage Picture;  // null when the file has none
  std::optional<QString> Description;
};

// Reads the file's preview; its extension tells the kind. Returns nothing for a file that should be
// a label document but is not one. Throws when the file cannot be read.
ZELPREVIEWHANDLER_EXPORT std::optional<TFilePreview> ReadFilePreview(const QString& path);

// Writes the file's picture to `target`, as a PNG of at most `size` pixels a side. Returns false
// when there is no picture.
ZELPREVIEWHANDLER_EXPORT bool WriteThumbnail(const QString& path, int size, const QString& target);

}  // namespace orv
