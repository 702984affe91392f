// The bounds of a container, which enclose its children, and its corners.
#include "drawing/containers/container.h"
#include "drawing/geometry/handle_square.h"
#include "drawing/geometry/polygons.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/lengths.h"

namespace orv {
namespace {

// Scales a child's position and size. `corner` is the point that stays in place.
void ScaleChild(TZWDeShapeBase& item, TPointF corner, double factorX, double factorY) {
  const auto scaled = [&](TPointF p) {
    return TPointF(corner.x + (double{p.x} - corner.x) * factorX,
                   corner.y + (double{p.y} - corner.y) * factorY);
  };
  const TRectF r = item.GetBounds();
  const double angle = item.BoundsAngle() * PiRadian;
  if (angle == 0) {
    const TPointF topLeft = scaled(r.TopLeft());
    return item.SetBounds(topLeft.x, topLeft.y, static_cast<float>(r.Width() * factorX),
                          static_cast<float>(r.Height() * factorY));
  }
  // Scaling a rotated child changes its sides depending on their direction. Its centre is scaled
  // like any other point.
  const double width = r.Width() * std::hypot(factorX * std::cos(angle), factorY * std::sin(angle));
  const double height =
      r.Height() * std::hypot(factorX * std::sin(angle), factorY * std::cos(angle));
  const TPointF center = scaled(item.GetRotatedBounds().Center());
  item.SetBounds(r.Left, r.Top, static_cast<float>(width), static_cast<float>(height));
  const TPointF shift = center - item.GetRotatedBounds().Center();
  item.MoveByWithRef(shift.x, shift.y);
}

}  // namespace

void TZWDeContainer::RecalculateBounds(bool force) {
  if (!force && (InUpdate() || InPointUpdate())) return;
  TRectF bounds(FBounds.Left, FBounds.Top, FBounds.Left, FBounds.Top);
  if (!FItems.empty()) bounds = FItems.front()->GetRotatedBounds();
  for (const ShapePtr& item : FItems) bounds = bounds.United(item->GetRotatedBounds());
  if (bounds == FBounds) return;
  FBounds = bounds;
  LookChanged();
  // Hidden children do not report that they have moved.
  if (force && !NeedsUpdate()) Changed();
}

TRectF TZWDeContainer::CalculateExtent() const {
  TRectF extent = TZWDeShapeBase::CalculateExtent();
  for (const ShapePtr& item : FItems) extent = extent.United(item->Extent());
  return extent;
}

void TZWDeContainer::DoChanged(bool /*force*/) {
  RecalculateBounds(false);
}

void TZWDeContainer::SetBounds(float left, float top, float width, float height) {
  if (width < 0) left += width;
  if (height < 0) top -= height;
  width = std::abs(width);
  height = std::abs(height);
  const TPointF shift = TPointF(left, top) - FBounds.TopLeft();
  if (shift == TPointF() && width == FBounds.Width() && height == FBounds.Height()) return;
  const TShapeUpdate update(*this);
  if (shift != TPointF()) {
    MoveBy(shift.x, shift.y);
    RecalculateBounds(true);
  }
  Resize(width, height);
}

void TZWDeContainer::Resize(float width, float height) {
  constexpr float kSmallest = 0.01f;
  if (InPointUpdate() || FItems.empty()) return;
  const TRectF bounds = FBounds;
  width = std::max(width, kSmallest);
  height = std::max(height, kSmallest);
  const double factorX = bounds.Width() == 0 ? 1 : double{width} / bounds.Width();
  const double factorY = bounds.Height() == 0 ? 1 : double{height} / bounds.Height();
  if (factorX == 1 && factorY == 1) return;
  const TShapeUpdate update(*this);
  for (int i = 0; i < ItemCount(); ++i) ScaleChild(*GetItem(i), bounds.TopLeft(), factorX, factorY);
  RecalculateBounds(true);
}

bool TZWDeContainer::InRect(const TRectF& r) const {
  return !r.IsEmpty() &&
         std::ranges::any_of(FItems, [&](const ShapePtr& item) { return item->InRect(r); });
}

TPointF TZWDeContainer::GetPointValue(int index) const {
  return index >= 0 && index < 4 ? FBounds.RectToArray()[static_cast<size_t>(index)] : TPointF();
}

void TZWDeContainer::SetPointValue(int index, TPointF value) {
  if (index < 0 || index > 3) return;
  const TPointF move = TZWDeUtils::TurnedIntoShape(value - GetPointValue(index), BoundsAngle());
  TRectF r = FBounds;
  r.MoveCorner(index, move);
  SetBounds(r);
}

int TZWDeContainer::PointAt(TPointF p, float fuzz) const {
  if (FItems.empty()) return -1;
  for (int i = 0; i < 4; ++i) {
    const auto square = SquareAround(GetPointValue(i), std::max(fuzz, 1.0f)).RectToArray();
    if (TZWDeUtils::PtInPolygon(TZWDeUtils::RotatePolygon(square, BoundsAngle(), RotationPoint()),
                                p))
      return i;
  }
  return -1;
}

void TZWDeContainer::SaveBoundsToXML(pugi::xml_node node) const {
  xml::WriteRect(node.append_child("Rect"), FBounds);
}

void TZWDeContainer::LoadBoundsFromXML(pugi::xml_node node) {
  const TShapeUpdate update(*this);
  const TRectF bounds = xml::ReadRect(node.child("Rect"));
  SetBounds(bounds);
  // SetBounds works with width and height, so rounding would change the far edges. This keeps them
  // exact.
  if (IsPack() && FItems.empty() && !bounds.IsEmpty()) StoreBounds(bounds);
}

}  // namespace orv
