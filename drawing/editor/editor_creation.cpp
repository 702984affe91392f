// How the user draws a new shape: a box with two clicks, a line with one for each point, a
// free-hand line with the button held, and a text or barcode with a single click.
#include "drawing/containers/shape_tree.h"
#include "drawing/editor/editor.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using enum TZWDeShapeStyle;
using enum TZWShapeType;

namespace {

TZWDePoint* LastPoint(const TZWDeShapeBase& shape) {
  return shape.GetPoint(shape.GetPointCount() - 1);
}

// Returns whether dragging with the button held bends the line.
bool IsCurve(const TZWDeShapeBase& shape) {
  return shape.GetShapeType() == zwtyPolyPoints && shape.Has(zwssUsesPointControls) &&
         !shape.Has(zwssSingleClickCreation) && shape.GetPointCount() > 0;
}

void BendLastPoint(TZWDeShapeBase& curve, TPointF towards) {
  const TZWDePoint* const before = curve.GetPoint(curve.GetPointCount() - 2);
  if (before && before->GetValue() == LastPoint(curve)->GetValue())
    curve.RemovePoint(LastPoint(curve));
  TZWDePoint& point = *LastPoint(curve);
  point.SetControl_1(std::make_unique<TZWDePointControl>(point.GetValue() - towards));
  point.SetControl_2(std::make_unique<TZWDePointControl>(towards - point.GetValue()));
}

// Removes superfluous points. Returns false when nothing is left of the shape.
bool Tidy(TZWDeShapeBase& shape) {
  if (shape.GetShapeType() == zwtyRectangle)
    return !shape.GetBounds().IsEmpty() || shape.Has(zwssSingleClickCreation);
  if (shape.GetShapeType() == zwtyPolyPoints) {
    // If two points are equal, the first one is kept, because it has the curve handles.
    for (int i = shape.GetPointCount() - 1; i > 0; --i) {
      if (shape.GetPointValue(i) == shape.GetPointValue(i - 1))
        shape.RemovePoint(shape.GetPoint(i));
    }
  }
  return shape.GetPointCount() > 0;
}

}  // namespace

void TZWDeCustomEditor::SetNewShapeClass(const TZWDeShapeClass* value) {
  if (value == FNewShapeClass) return;
  FNewShapeClass = value;
  SetEditState(value ? zwesCreateNew : zwesNone);
  Announce(&TZWDeEditorClient::DoNewShapeClass, OnNewShapeClass);
}

TZWDeShapeBase* TZWDeCustomEditor::CreateNewShape() {
  EndNewShape();
  const TZWDeLayer* const layer = GetActiveLayer() ? GetActiveLayer() : DoNewLayer();
  const TZWDeShapeClass* shapeClass = FNewShapeClass;
  if (OnBeforeCreateNewShape) OnBeforeCreateNewShape(*this, shapeClass);
  if (!shapeClass || !layer) return nullptr;
  SetEditState(zwesCreateNew);
  FNewShape = shapeClass->Create();
  FNewShapeNotifier.RegisterShape(*FNewShape);
  ++FConsecutiveShapeCount;
  FNewShape->SetSurface(this);
  FNewShape->SetBounds(TRectF());
  // This batch lasts until the shape is finished, so a discarded shape never reports its changes.
  FNewShape->BeginUpdate();
  TellClients(&TZWDeEditorClient::DoNewShape, *FNewShape);
  if (FNewShape && OnNewShape) OnNewShape(*this, *FNewShape);
  return NewShape();
}

void TZWDeCustomEditor::AssignDefaults(TZWDeShapeBase& shape) const {
  if (shape.Has(zwssUsesBrush)) shape.SetBrush(FDefaultBrush);
  if (shape.Has(zwssUsesFont)) shape.SetFont(FDefaultFont);
  if (!shape.Has(zwssUsesPen)) return;
  shape.Has(zwssNoPenWidth) ? shape.Pen().AssignRec2(FDefaultPen) : shape.SetPen(FDefaultPen);
}

void TZWDeCustomEditor::EndNewShape() {
  ShapePtr drawn = std::move(FNewShape);
  InvalidateOverlay();
  if (!drawn || !Tidy(*drawn)) return;
  AssignDefaults(*drawn);
  drawn->Refine(GetZoom());
  drawn->EndUpdate();
  if (!GetActiveLayer()) DoNewLayer();

  RedefineNewShape(std::move(drawn));
  TellClients(&TZWDeEditorClient::DoEndNewShape, *FFinishedShape);
  TZWDeShapeBase* wanted = FFinishedShape.get();
  if (wanted && OnEndNewShape) OnEndNewShape(*this, wanted);

  ShapePtr finished = std::move(FFinishedShape);
  TZWDeLayer* const layer = GetActiveLayer();
  if (!finished || !wanted || !layer) return;
  FNewShapeNotifier.UnregisterShape(*finished);
  const TEditStep step(*this);
  Select(InsertShapeTree(*layer, layer->ItemCount(), std::move(finished)));
}

void TZWDeCustomEditor::RedefineNewShape(ShapePtr shape) {
  FFinishedShape = std::move(shape);
  if (FFinishedShape) FNewShapeNotifier.RegisterShape(*FFinishedShape);
}

void TZWDeCustomEditor::RestartNewShape() {
  FNewShape = nullptr;
  FollowMouse();
}

void TZWDeCustomEditor::SizeNewShape(TPointF to) {
  const int index =
      FNewShape->GetShapeType() == zwtyPolyPoints ? FNewShape->GetPointCount() - 1 : -1;
  ApplySizing(*FNewShape, index, -1, FCreationStart, to, FShift);
}

void TZWDeCustomEditor::BeginNewShape(TPointF at) {
  if (!FNewShapeClass || !CreateNewShape()) return;
  FCreationStart = at;
  const TRectF place = TRectF::At(at);
  Has(zwdoSnapToGrid) ? FNewShape->SnapBounds(place) : FNewShape->SetBounds(place);
  if (FNewShape->GetShapeType() != zwtyPolyPoints) return;
  // A line starts with two equal points, and the second one follows the mouse.
  FNewShape->Add(at.x, at.y);
  FNewShape->Add(at.x, at.y);
}

void TZWDeCustomEditor::ContinueNewLine() {
  if (!LastPoint(*FNewShape)) return;
  FCreationStart = LastPoint(*FNewShape)->GetValue();
  FNewShape->Add(FCreationStart.x, FCreationStart.y);
}

void TZWDeCustomEditor::PressToCreate(bool isDoubleClick) {
  ClearSelection();
  if (!FNewShape) return BeginNewShape(Snapped(FMousePoint));
  const TZWShapeType type = FNewShape->GetShapeType();
  if (type == zwtyFreeHand) return;
  if (type == zwtyRectangle) SizeNewShape(Snapped(FMousePoint));
  const bool isLast = type == zwtyRectangle || Has(zwdoLeftClickEndsCreation) ||
                      (isDoubleClick && Has(zwdoDblClickEndsCreation));
  isLast ? EndNewShape() : ContinueNewLine();
}

bool TZWDeCustomEditor::IsBendingNewShape() const {
  return MouseIsDown() && IsCurve(*FNewShape);
}

void TZWDeCustomEditor::MoveToCreate() {
  if (FNewShape->GetShapeType() == zwtyFreeHand) {
    if (MouseIsDown()) FNewShape->Add(FMousePoint.x, FMousePoint.y);
  } else if (HasDragged()) {
    IsBendingNewShape() ? BendLastPoint(*FNewShape, FMousePoint)
                        : SizeNewShape(Snapped(FMousePoint));
  }
}

void TZWDeCustomEditor::ReleaseToCreate() {
  if (!FNewShape) return;
  if (FNewShape->GetShapeType() == zwtyFreeHand) {
    FNewShape->Add(FMousePoint.x, FMousePoint.y);
    EndNewShape();
  } else if (FNewShape->Has(zwssSingleClickCreation)) {
    SizeNewShape(Snapped(FMousePoint));
    EndNewShape();
  } else if (IsCurve(*FNewShape) && LastPoint(*FNewShape)->Control_1() &&
             LastPoint(*FNewShape)->Control_2()) {
    ContinueNewLine();
  }
}

}  // namespace orv
