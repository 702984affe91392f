// Opens an SVG file for Qt's renderer, and checks it before. The renderer trusts the file: it
// unpacks any amount of data, opens any file that an image or a style sheet names, and paints for
// hours.
#pragma once

#include <QByteArray>
#include <QString>
#include <memory>

#include "drawing/pictures/formats/painting_time.h"

class QSvgRenderer;

namespace orv {

struct TSvgFile {
  // Throws EInvalidGraphic when the renderer would take too long to paint so many dots.
  void CheckPaintingTime(QSizeF dots) const;

  QByteArray Text;  // unpacked, and with all prefixes declared
  std::shared_ptr<QSvgRenderer> Renderer;
  QSizeF Size;  // empty if the drawing has none
  TPaintingTime PaintingTime;
  // Whether the file contains what the renderer leaves out: clip paths, masks, patterns, markers,
  // filters, or the end of a very long path.
  bool HasEffects = false;
  bool FillsItsSize = false;  // preserveAspectRatio="none", which the renderer ignores too
};

bool IsSvg(const QByteArray& file);

// Throws EInvalidGraphic for a file that is damaged, or that would take too much time or memory to
// open.
TSvgFile OpenSvg(const QByteArray& file);

}  // namespace orv
