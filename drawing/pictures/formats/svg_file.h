// Checks an SVG file before Qt's renderer gets it. The renderer trusts the file: it unpacks any
// amount of data, and opens any file that an image or a style sheet names.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

struct TSvgFile {
  QByteArray Text;  // unpacked
  // Whether the file uses clip paths, masks, patterns, markers or filters, which Qt's renderer
  // ignores.
  bool HasEffects = false;
  bool FillsItsSize = false;  // preserveAspectRatio="none", which Qt ignores too
};

bool IsSvg(const QByteArray& file);

// Throws EInvalidGraphic for a file that is damaged, or that would take too much time or memory.
TSvgFile OpenSvg(const QByteArray& file);

}  // namespace orv
