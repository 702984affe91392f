#include "model/objects/barcodes/parts/room.h"

#include "drawing/containers/shape_tree.h"
#include "drawing/geometry/convert.h"
#include "model/document/objects_db.h"
#include "model/document/printed_shapes.h"
#include "model/document/roots/package.h"
#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {
namespace {

bool IsBarcode(const TZWDeShapeBase& shape) {
  const auto* const package = dynamic_cast<const TzelPackage*>(&shape);
  return package && dynamic_cast<const TzelBarcodePart*>(package->GetItem(0));
}

// Compares the barcode's neighbours with the box, after turning them back like the barcode.
class TRoomFinder {
 public:
  TRoomFinder(const TZWDeShapeBase& barcode, const TRectF& box) : FBarcode(barcode), FBox(box) {
    // Readers look at the middle of the bars, so a caption may touch their upper or lower end.
    const float end = box.Height() / 10;
    FBox.Top += end;
    FBox.Bottom -= end;
  }

  bool IsFreeOn(TzelObjectsDB& label) const {
    constexpr float kTolerance = 0.25f;  // about half a dot
    if (!LiesWithin(label.GetBounds().Grown(kTolerance))) return false;
    const TRectF onPage = Turned(FBox, FBarcode.Rotation());
    return std::ranges::none_of(PrintedShapesIn(onPage, label),
                                [this](TZWDeShapeBase* shape) { return IsInTheWay(*shape); });
  }

 private:
  TRectF Turned(const TRectF& r, double angle) const {
    return TZWDeUtils::RotateRectToScreen(r, angle, FBarcode.RotationPoint());
  }
  // Whether the box lies between the left and the right edge of an area on the page.
  bool LiesWithin(const TRectF& area) const {
    const TRectF around = Turned(area, -FBarcode.Rotation());
    return around.Left <= FBox.Left && around.Right >= FBox.Right;
  }

  bool IsInTheWay(TZWDeShapeBase& shape) const {
    if (&shape == &FBarcode || !shape.Visible()) return false;
    if (const std::span members = MembersOf(shape); !members.empty())
      return std::ranges::any_of(members,
                                 [this](const ShapePtr& member) { return IsInTheWay(*member); });
    if (!dynamic_cast<const TDrawnObject*>(&shape)) return false;  // a counter, for example

    const TRectF bounds = shape.GetRotatedBounds();
    const float pen = shape.HasPen() ? shape.Pen().Width() * CoordsPixelsPerMMConvertValue : 0;
    TRectF printed = bounds.Grown(pen / 2);
    // The extent also includes arrow heads, and what another barcode may grow itself. But that of a
    // turned text or box is too large: it includes the place where the object would lie unturned.
    if (IsBarcode(shape) || shape.BoundsAngle() == 0) printed = shape.Extent();
    const TRectF sides = Turned(printed, -FBarcode.Rotation());
    // Upwards and downwards, the bounds are compared, so that barcodes in a column do not count as
    // neighbours.
    const TRectF ends = Turned(bounds, -FBarcode.Rotation());
    const bool isBeside = sides.Left < FBox.Right && sides.Right > FBox.Left &&
                          ends.Top < FBox.Bottom && ends.Bottom > FBox.Top;
    // A frame or a ground around the barcode leaves the room within its pen.
    return isBeside && !LiesWithin(bounds.Grown(-pen / 2));
  }

  const TZWDeShapeBase& FBarcode;
  TRectF FBox;
};

}  // namespace

bool HasRoom(const TZWDeShapeBase& barcode, const TRectF& box) {
  TzelObjectsDB* const label = TzelObjectsDB::GetObjectsDB(&barcode);
  return label && TRoomFinder(barcode, box).IsFreeOn(*label);
}

}  // namespace orv
