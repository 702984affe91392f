// The preview of a label document, an IMG picture or an SVG drawing.
#pragma once

#include <QImage>
#include <optional>

#include "zelpreviewhandler_export.h"

namespace orv {

struct TFilePreview {
  QImage Picture;  // null if the file contains none
  std::optional<QString> Description;
};

// Reads the file's preview. The file's type is determined by its extension. Returns nullopt if the
// extension is that of a label document, but the file is not one. Throws if the file cannot be
// read.
ZELPREVIEWHANDLER_EXPORT std::optional<TFilePreview> ReadFilePreview(const QString& path);

// Writes the file's picture to `target`, as a PNG of at most `size` pixels a side. Returns false
// when there is no picture.
ZELPREVIEWHANDLER_EXPORT bool WriteThumbnail(const QString& path, int size, const QString& target);

}  // namespace orv
