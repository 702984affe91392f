// Paints one object in the printer's dots, exactly as it lies on the label: turned by its own angle
// but not by that of the print, which the printer adds.
#pragma once

#include <QImage>

#include "export/run/helper.h"

namespace orv {

struct TRendered {
  QImage Main;
  QImage Colored;       // for the colour head; null unless the picture was split
  qint64 Checksum = 0;  // of the whole, as it was painted
};

// Where the top left corner of the object's picture lies, in millimetres. Later elements replace a
// picture without moving it, so for an object that can change it leaves room to grow.
TPointF PictureCorner(TQLHelper& helper, TZWDeShapeBase& shape);

// Whether the object goes to both heads of a colour printer.
bool NeedsTwoPictures(const TQLHelper& helper, TZWDeShapeBase& shape);

// The colour of a shape's outline, or of its filling when it has none. It chooses the print head.
TColor InkColor(const TZWDeShapeBase& shape);

// Whether a colour printer would print what lies beyond the label's edge with the other head, at
// the opposite edge. Pictures are cut there.
bool ReachesOtherHead(TQLHelper& helper, TZWDeShapeBase& shape);

// From the corner as far as the object reaches, on white, and with its colour corrections. Throws
// std::bad_alloc.
TRendered Render(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner, bool twoPictures);

// Differs when the data that the object shows does.
QByteArray ContentOf(TZWDeShapeBase& shape);

}  // namespace orv
