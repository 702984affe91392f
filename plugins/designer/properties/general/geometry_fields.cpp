#include "plugins/designer/properties/general/geometry_fields.h"

#include "drawing/geometry/angles.h"
#include "drawing/geometry/convert.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/boxes/ellipse.h"
#include "model/objects/boxes/rectangle.h"
#include "model/objects/lines/poly_line.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

using TEdge = TGeometryField;

constexpr double kTolerance = 0.01;

// Returns the width of the pen if the bounds in the dialog include it, as with rectangles, ellipses
// and pictures.
float PenAround(const TZWDeShapeBase& object) {
  return dynamic_cast<const TzelCustomRectangle*>(&object) ? object.Pen().Width() : 0;
}

TRectF ShownBounds(const TZWDeShapeBase& object) {
  const TRectF bounds = dynamic_cast<const TDrawnObject&>(object).GetMMBounds();
  const TPointF center = dynamic_cast<const TzelPackage*>(&object) ? object.RotationPoint()
                                                                   : object.GetGravityCenter();
  return TZWDeUtils::RotateRectToScreen(bounds.Grown(PenAround(object) / 2), object.BoundsAngle(),
                                        TZWDeUtils::InternalUnitsToMM(center));
}

// Returns the difference between the two heights of a barcode: GetHeight does not include the
// corner marks of one with a readable line, but SetHeight expects them.
float MarksBeyondHeight(const TzelBarcode& barcode) {
  return barcode.GetInterpretation() ? barcode.GetWSAreaMarkerSize() : 0;
}

bool IsSquareBarcode(const TZWDeShapeBase& object) {
  using enum TzelBarcodeType;
  constexpr TSet kSquare{bcBarcode_Aztec, bcBarcode_DataMatrix, bcBarcode_EAN_Datamatrix};
  const auto* const barcode = dynamic_cast<const TzelBarcode*>(&object);
  return barcode && kSquare.Contains(barcode->GetBarcodeType());
}

void ResizeBarcode(TzelBarcode& barcode, float height) {
  const float side = height * CoordsPixelsPerMMConvertValue;
  IsSquareBarcode(barcode) ? barcode.Resize(side, side)
                           : barcode.SetHeight(height + MarksBeyondHeight(barcode));
}

ShapePtr TurnedCopy(const TZWDeShapeBase& object, double angle) {
  pugi::xml_document state;
  object.SaveToXML(state.append_child("o"));
  ShapePtr copy = TZWDeRegister::FindShape(QLatin1String(object.ClassName()))->Create();
  copy->LoadFromXML(state.first_child(), false);
  copy->SetRotation(static_cast<float>(angle));
  return copy;
}

}  // namespace

bool IsLevel(double rotation) {
  using enum TZWDeSizeRotation;
  return TSet{zwsrNorthEast, zwsrSouthWest}.Contains(TZWDeUtils::Quadrant(rotation));
}

void RecordBounds(TZWDeShapeBase& object) {
  TShapeAction(object, TZWDeAction::zwacSizing).NotifyUndo();
}

TGeometryFields TGeometryFields::Of(const TZWDeShapeBase& object) {
  const auto& drawn = dynamic_cast<const TDrawnObject&>(object);
  const TRectF r = ShownBounds(object);
  return {.Top = r.Top,
          .Left = r.Left,
          .Bottom = r.Bottom,
          .Right = r.Right,
          .Width = drawn.GetWidth(),
          .Height = drawn.GetHeight(),
          .Rotation = object.BoundsAngle(),
          .IsSquare = dynamic_cast<const TzelCircle*>(&object) || IsSquareBarcode(object),
          .IsOutline = dynamic_cast<const TzelCustomPolyLine*>(&object) ||
                       dynamic_cast<const TzelArc*>(&object)};
}

double& TGeometryFields::operator[](TGeometryField field) {
  return *std::array{&Top, &Left, &Bottom, &Right, &Width, &Height}[static_cast<int>(field)];
}

TGeometryField TGeometryFields::FarEdge() const {
  constexpr TEdge kByQuadrant[] = {TEdge::Bottom, TEdge::Left, TEdge::Top, TEdge::Right};
  return kByQuadrant[static_cast<int>(TZWDeUtils::Quadrant(BoundsAngle()))];
}

QSizeF TGeometryFields::ShownSize() const {
  return TZWDeUtils::RotatedSize(QSizeF(Width, Height), BoundsAngle());
}

void TGeometryFields::Turn(const TZWDeShapeBase& object, double angle) {
  TGeometryFields entered = *this;
  *this = Of(IsOutline ? *TurnedCopy(object, angle) : object);
  Rotation = angle;
  if (!IsOutline) {
    const QPointF corner = QPointF(Left + Right, Top + Bottom) / 2 -
                           QPointF(ShownSize().width(), ShownSize().height()) / 2;
    Left = corner.x();
    Top = corner.y();
    Right = Left + ShownSize().width();
    Bottom = Top + ShownSize().height();
  }
  for (const TEdge field :
       {TEdge::Width, TEdge::Height, TEdge::Top, TEdge::Left, TEdge::Bottom, TEdge::Right})
    if (entered.Modified.Contains(field)) Change(field, entered[field]);
}

double TGeometryFields::Change(TGeometryField field, double value) {
  const double shift = value - std::exchange((*this)[field], value);
  const bool isLevel = IsLevel(BoundsAngle());
  Modified.Include(field);
  switch (field) {
    case TEdge::Top:
      Bottom = Top + ShownSize().height();
      return isLevel ? shift : 0;
    case TEdge::Bottom:
      Top = Bottom - ShownSize().height();
      return isLevel ? shift : 0;
    case TEdge::Left:
    case TEdge::Right: {
      const TEdge opposite = field == TEdge::Left ? TEdge::Right : TEdge::Left;
      (*this)[opposite] += shift;
      Modified.Exclude(opposite);
      return isLevel ? 0 : shift;
    }
    default:
      if (IsSquare) {
        Width = Height = value;
        Modified += {TEdge::Width, TEdge::Height};
      }
      Stretch();
      return 0;
  }
}

void TGeometryFields::Stretch() {
  const QSizeF size = ShownSize();
  if (FarEdge() == TEdge::Left)
    Left = Right - size.width();
  else
    Right = Left + size.width();
  if (FarEdge() == TEdge::Top)
    Top = Bottom - size.height();
  else
    Bottom = Top + size.height();
}

bool TGeometryFields::SetShapeBounds(TZWDeShapeBase& object) const {
  // Resizes the object first, because the entered edges refer to its new size.
  Resize(object);
  return Move(object);
}

bool TGeometryFields::Move(TZWDeShapeBase& object) const {
  const TRectF r = ShownBounds(object);
  const auto differs = [this](TEdge edge, double value, double present) {
    return Modified.Contains(edge) && std::abs(value - present) > kTolerance;
  };
  const bool byBottom = differs(TEdge::Bottom, Bottom, r.Bottom);
  const bool byRight = differs(TEdge::Right, Right, r.Right);
  const bool movesDown = byBottom || differs(TEdge::Top, Top, r.Top);
  const bool movesAside = byRight || differs(TEdge::Left, Left, r.Left);
  if (!movesDown && !movesAside) return false;
  const double aside = byRight ? Right - r.Right : Left - r.Left;
  const double down = byBottom ? Bottom - r.Bottom : Top - r.Top;
  const TPointF shift =
      TZWDeUtils::MMToInternalUnits(TPointF(movesAside ? aside : 0, movesDown ? down : 0));
  RecordBounds(object);
  object.MoveByWithRef(shift.x, shift.y);
  return IsLevel(BoundsAngle()) ? movesDown : movesAside;
}

void TGeometryFields::Resize(TZWDeShapeBase& object) const {
  const bool byWidth = Modified.Contains(TEdge::Width);
  const bool byHeight = Modified.Contains(TEdge::Height);
  if (!byWidth && !byHeight) return;
  if (auto* const text = dynamic_cast<TzelText*>(&object))
    return byWidth ? text->SetWidth(static_cast<float>(Width))
                   : text->SetHeight(static_cast<float>(Height));
  const auto inside = [&](double mm) {
    return static_cast<float>(std::max(mm - PenAround(object), 0.0) *
                              CoordsPixelsPerMMConvertValue);
  };
  const TRectF r = object.GetBounds();
  const TRectF before = ShownBounds(object);
  RecordBounds(object);
  if (auto* const barcode = dynamic_cast<TzelBarcode*>(&object)) {
    ResizeBarcode(*barcode, static_cast<float>(Height));
  } else {
    object.Resize(byWidth ? inside(Width) : r.Width(), byHeight ? inside(Height) : r.Height());
  }
  // Resizing has moved the object's rotation centre. Move the object back, so that the edges that
  // the user has not changed remain in place.
  const TRectF after = ShownBounds(object);
  const TPointF shift = TZWDeUtils::MMToInternalUnits(
      TPointF(FarEdge() == TEdge::Left ? before.Right - after.Right : before.Left - after.Left,
              FarEdge() == TEdge::Top ? before.Bottom - after.Bottom : before.Top - after.Top));
  object.MoveByWithRef(shift.x, shift.y);
}

}  // namespace orv
