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

// The extension tells the kind. Nothing for a file that is taken for a document and is none.
// Throws when the file cannot be read.
ZELPREVIEWHANDLER_EXPORT std::optional<TFilePreview> ReadFilePreview(const QString& path);

// Writes a PNG file of at most so many pixels a side. False, without a word, when there is no
// picture.
ZELPREVIEWHANDLER_EXPORT bool WriteThumbnail(const QString& path, int size, const QString& target);

}  // namespace orv
