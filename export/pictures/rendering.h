// Paints objects in the printer's dots, exactly as they lie on the label: turned by their own angle
// but not by that of the print, which the printer adds.
#pragma once

#include <QImage>
#include <span>

#include "drawing/geometry/rects.h"
#include "drawing/pictures/picture_holder.h"
#include "export/run/helper.h"

namespace orv {

struct TRendered {
  QImage Main;
  QImage Colored;       // for the colour head; null unless the picture was split
  qint64 Checksum = 0;  // of the whole picture, before it was split
  TDitherMode DitherMode = TDitherMode::dmBurkes;
};

// The box that the object's ink covers, in internal units.
TRectF PaintedBox(const TQLHelper& helper, TZWDeShapeBase& shape);
// Paints what `part` of the label shows of the objects, the first of them lowest.
QImage PaintPart(const TQLHelper& helper, const TRectF& part,
                 std::span<TZWDeShapeBase* const> shapes, QColor ground);

// Where the top left corner of the object's picture lies, in millimetres. Later elements replace a
// picture without moving it, so for an object that can change it leaves room to grow.
TPointF PictureCorner(TQLHelper& helper, TZWDeShapeBase& shape);

// Whether the object goes to both heads of a colour printer.
bool NeedsTwoPictures(const TQLHelper& helper, TZWDeShapeBase& shape);

// Whether a colour printer would print what lies beyond the label's edge with the other head, at
// the opposite edge. Pictures are cut there.
bool ReachesOtherHead(TQLHelper& helper, TZWDeShapeBase& shape);

// Renders the object from `corner` to its right and lower end, on white, without the dots that
// other objects hide, and with its colour corrections. Throws std::bad_alloc.
TRendered Render(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner, bool twoPictures);

// Whether the picture can look different on another label.
bool CanChange(TQLHelper& helper, TZWDeShapeBase& shape);
// A hash of the data that the object and its covers show, which tells whether the picture has
// changed.
QByteArray ContentOf(const TQLHelper& helper, TZWDeShapeBase& shape);

}  // namespace orv
