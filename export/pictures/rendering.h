// Paints objects with the printer's resolution in their position on the label. Their own rotation
// is included, but that of the print is not, because the printer adds it.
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
  qint64 Checksum = 0;  // checksum of the whole picture before it was split
  TDitherMode DitherMode = TDitherMode::dmBurkes;
};

// The number of the printer's dots per internal unit.
double ZoomOf(const TQLHelper& helper);
// The box that the object's ink covers, in internal units.
TRectF PaintedBox(const TQLHelper& helper, TZWDeShapeBase& shape);
// Paints the objects within this `part` of the label, beginning with the lowest one.
QImage PaintPart(const TQLHelper& helper, const TRectF& part,
                 std::span<TZWDeShapeBase* const> shapes, QColor ground);

// Returns the position of the picture's top left corner in millimetres. The picture of an object
// that can change has additional space for its growth, because later elements replace the picture
// without moving it.
TPointF PictureCorner(TQLHelper& helper, TZWDeShapeBase& shape);

// Returns whether the object is printed with both heads of a colour printer.
bool NeedsTwoPictures(const TQLHelper& helper, TZWDeShapeBase& shape);

// Returns whether a colour printer would print the part outside the label with the other head, at
// the opposite edge. Pictures are cut there.
bool ReachesOtherHead(TQLHelper& helper, TZWDeShapeBase& shape);

// Renders the object from `corner` to its right and lower end, on white, without the dots that
// other objects hide, and with its colour corrections. Throws std::bad_alloc.
TRendered Render(const TQLHelper& helper, TZWDeShapeBase& shape, TPointF corner, bool twoPictures);

// Returns whether the picture can change from label to label.
bool CanChange(TQLHelper& helper, TZWDeShapeBase& shape);
// Returns a hash of the data of the object and the objects that cover it. If the hash changes, so
// does the picture.
QByteArray ContentOf(const TQLHelper& helper, TZWDeShapeBase& shape);

}  // namespace orv
