// What has to be known of an SVG file before Qt's renderer gets it. That one trusts a file: it
// unpacks any amount of data, and opens whatever an image or a style sheet names.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

struct TSvgFile {
  QByteArray Text;  // unpacked
  // Clip paths, masks, patterns, markers or filters, which Qt's renderer leaves out.
  bool HasEffects = false;
  bool FillsItsSize = false;  // whatever its ratio is, which the renderer does not read either
};

bool IsSvg(const QByteArray& file);

// Throws EInvalidGraphic for a file that is damaged, or that would take too much time or memory.
// The names in it are relative to `folder`, or else to the current one.
TSvgFile OpenSvg(const QByteArray& file, const QString& folder = {});

}  // namespace orv
