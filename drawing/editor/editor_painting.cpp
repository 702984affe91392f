// Draws everything that an editor shows over the shapes. The marks of the selection are part of the
// page's image. Everything that follows the mouse is drawn over that image.
#include "drawing/editor/editor.h"
#include "drawing/editor/guides/orientation_icon.h"
#include "drawing/geometry/convert.h"
#include "drawing/painting/outlines.h"
#include "drawing/painting/painter_state.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using TZWDeGraphicUtils::Line;

namespace {

// Returns the area that a shape's marks may cover, without the size of their handles.
TRectF MarkedPart(TZWDeShapeBase& shape) {
  TRectF part = shape.Extent();
  if (shape.RotationCenter() == TZWDeRotationCenter::zwdroRefPoint || AsContainer(shape))
    part = part.United(shape.RefPoint());
  for (int i = 0; i < shape.GetPointCount(); ++i) {
    const TZWDePoint& point = *shape.GetPoint(i);
    for (const TZWDePointControl* const handle : {point.Control_1(), point.Control_2()}) {
      if (handle) part = part.United(point.GetValue() + handle->GetValue());
    }
  }
  return part;
}

TZWDePointType PointTypeOf(TZWDeHitType hit) {
  using enum TZWDePointType;
  if (hit == TZWDeHitType::zwhtControl) return zwptControl;
  return hit == TZWDeHitType::zwhtPointControl ? zwptPointControl : zwptPoint;
}

}  // namespace

void TZWDeCustomEditor::InvalidateOverlay() {
  const QRegion area = OverlayArea();
  update((std::exchange(FOverlayArea, area) + area).translated(ClientBounds().TopLeft().ToQt()));
}

QRegion TZWDeCustomEditor::OverlayArea() const {
  const QRect client = GetClientRect().ToQt();
  const bool isDragging = MouseIsDown() && FEditState != zwesNone;
  if (FNewShape || (isDragging && FEditState != zwesMoving)) return client;
  QRegion area;
  if (FCursorPos) {
    // The marks on the rulers at the cursor's position, and the guides that extend from them.
    const bool hasGuide = Has(zwdoShowCursorGuide);
    area += QRect(FCursorPos->x, 0, 1, hasGuide ? client.height() : FRulers.Thickness());
    area += QRect(0, FCursorPos->y, hasGuide ? client.width() : FRulers.Thickness(), 1);
  }
  if (FHotShape) area += MarksArea({&FHotShape, 1}, {});
  if (FEditState == zwesMoving) area += MarksArea(Selections(), MoveOffset());
  return area & client;
}

QRect TZWDeCustomEditor::MarksArea(TShapeSpan shapes, TPointF offset) const {
  if (shapes.empty()) return {};
  TRectF part = MarkedPart(*shapes.front());
  for (TZWDeShapeBase* const shape : shapes.subspan(1)) part = part.United(MarkedPart(*shape));
  const TPointF from = PageToClient(part.TopLeft() + offset);
  const TPointF to = PageToClient(part.BottomRight() + offset);
  const TRect area = TZWDeUtils::Rect(TRectF(from.x, from.y, to.x, to.y));
  return TRect(area.Grown(FHottrackProps.PointSize() + 2).Intersected(GetClientRect())).ToQt();
}

void TZWDeCustomEditor::DrawMarks(QPainter& canvas, TShapeSpan shapes, const TMarkProperties& marks,
                                  const TZWDeDragPoint& drag, TPointF offset) const {
  const double zoom = GetZoom();
  const TPoint origin = TZWDeUtils::Point(PageToClient(offset));
  const TRectF view = GetViewRect()
                          .Moved(-offset.x, -offset.y)
                          .Grown(static_cast<float>(marks.Data().PointSize / zoom));
  const TPainterState state(canvas);
  for (TZWDeShapeBase* const shape : shapes) {
    // A dragged handle can reach into the view from a shape that lies outside it.
    if (drag.PartIndex >= 0 || shape == NewShape() || shape->Extent().Intersects(view))
      shape->DrawSelection(canvas, origin.x, origin.y, drag, marks.Data(), zoom);
  }
}

bool TZWDeCustomEditor::DrawSelection(QPainter& canvas) {
  DrawMarks(canvas, Selections(), FSelectionProps);
  return SelectionCount() > 0;
}

void TZWDeCustomEditor::Paint(QPainter& painter) {
  TEditorCommands::Paint(painter);
  if (FHotShape && !InUpdate()) DrawMarks(painter, {&FHotShape, 1}, FHottrackProps);
  DrawGuides(painter);
  if (HasDragged() || FNewShape) DrawGesture(painter);
  DrawCursorGuide(painter);
  DrawRulers(painter);
}

void TZWDeCustomEditor::DrawGesture(QPainter& canvas) const {
  switch (FEditState) {
    case zwesRectSelect:
    case zwesZoomRect:
      return DrawSelectionRect(canvas);
    case zwesMoving:
      return DrawMarks(canvas, Selections(), FMoveSizeProps, {}, MoveOffset());
    case zwesSizing:
      return DrawSelectionSize(canvas);
    case zwesNewGuide:
      if (RulerAt(PageToClient(FMousePoint)) != TZWDeHitType::zwhtNone) return;
      [[fallthrough]];
    case zwesDragGuide:
      return DrawGuide(canvas, DraggedGuide());
    case zwesCreateNew:
      return DrawNewCreation(canvas);
    default:
      return;
  }
}

void TZWDeCustomEditor::DrawSelectionSize(QPainter& canvas) const {
  if (!IsSelected(FHitRec.Shape)) return;
  const TPointF offset = TZWDeUtils::TurnedIntoShape(HandleOffset(), FHitRec.Shape->BoundsAngle());
  DrawMarks(canvas, {&FHitRec.Shape, 1}, FMoveSizeProps,
            {FHitRec.PartIndex, FHitRec.SubIndex, PointTypeOf(FHitRec.HitType), offset});
}

void TZWDeCustomEditor::DrawSelectionRect(QPainter& canvas) const {
  if (!MouseIsDown() || !FSelectionRectProperties.HasLine()) return;
  const TPoint from = TZWDeUtils::Point(PageToClient(FHitRec.Test));
  const TPoint to = TZWDeUtils::Point(PageToClient(FMousePoint));
  const TPainterState state(canvas);
  FSelectionRectProperties.SetUpLine(canvas);
  // The two long sides of a flat rectangle would erase each other.
  if (from.x == to.x || from.y == to.y) return Line(canvas, from, to);
  TZWDeGraphicUtils::Rectangle(canvas, TRect::At(from).United(to), false);
}

void TZWDeCustomEditor::DrawNewCreation(QPainter& canvas) const {
  TZWDeShapeBase* const shape = NewShape();
  if (!shape) return;
  constexpr int kBothHandles = 3;
  TZWDeDragPoint drag;
  if (IsBendingNewShape())
    drag = {shape->GetPointCount() - 1, kBothHandles, TZWDePointType::zwptPointControl, {}};
  DrawMarks(canvas, {&shape, 1}, FMoveSizeProps, drag);
}

void TZWDeCustomEditor::DrawGuide(QPainter& canvas, const TZWDeGuide& guide) const {
  const TRect page = PageOnScreen();
  // Draws only the visible part, since clipping a long dashed line is slow.
  const TRect shown = page.Intersected(GetClientRect());
  const int at = RoundToEven(guide.Position() * GetZoom());
  const TPoint from =
      guide.IsVertical() ? TPoint{page.Left + at, shown.Top} : TPoint{shown.Left, page.Top + at};
  if (!FGuideProperties.HasLine() || !shown.Contains(from)) return;
  const TPainterState state(canvas);
  FGuideProperties.SetUpLine(canvas);
  Line(canvas, from,
       guide.IsVertical() ? TPoint{from.x, shown.Bottom - 1} : TPoint{shown.Right - 1, from.y});
}

void TZWDeCustomEditor::DrawGuides(QPainter& canvas) const {
  if (!Has(zwdoShowGuides)) return;
  for (int i = 0; i < FGuides.Count(); ++i) DrawGuide(canvas, *FGuides.Items(i));
}

void TZWDeCustomEditor::DrawCursorGuide(QPainter& canvas) const {
  if (!Has(zwdoShowCursorGuide) || !FCursorPos || !FCursorGuideProperties.HasLine()) return;
  const TRect area = GetPaintRect();
  const auto [x, y] = *FCursorPos;
  const TPainterState state(canvas);
  FCursorGuideProperties.SetUpLine(canvas);
  if (x >= area.Left) Line(canvas, {x, area.Top}, {x, area.Bottom});
  if (y >= area.Top) Line(canvas, {area.Left, y}, {area.Right, y});
}

void TZWDeCustomEditor::DrawRulers(QPainter& canvas) {
  if (FRulers.Thickness() == 0) return;
  const TPoint mouse = FCursorPos.value_or(TPoint());
  FRulers.HorzRuler().SetPosition(mouse.x - FRulers.Thickness());
  FRulers.VertRuler().SetPosition(mouse.y - FRulers.Thickness());
  FRulers.Paint(canvas, GetClientRect(), PageOnScreen(), GetZoom());
  const TRect corner = FRulers.IconRect();
  if (corner.IsEmpty()) return;
  constexpr int kSharpest = 256;
  const int side = std::min(RoundToEven(corner.Width() * devicePixelRatioF()), kSharpest);
  if (FOrientationIcon.width() != side) FOrientationIcon = OrientationIcon(FEditorOrient, side);
  canvas.drawImage(corner.ToQt(), FOrientationIcon);
}

}  // namespace orv
