#include "drawing/shapes/point.h"

#include "drawing/geometry/handle_square.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

template <typename Part>
int TShapePart<Part>::Index() const {
  return FOwner ? FOwner->IndexOfPart(static_cast<const Part&>(*this)) : -1;
}

template <typename Part>
void TShapePart<Part>::SetPosition(float x, float y) {
  if (FOwner) FOwner->PartIsChanging(static_cast<const Part&>(*this), x, y);
  const TPointF value(x, y);
  if (value == this->FValue) return;
  std::optional<TShapeAction> action;
  if (FOwner) action.emplace(FOwner->Self(), TZWDeAction::zwacSizing).NotifyUndo();
  Changing();
  this->FValue = value;
  this->Changed();
}

template <typename Part>
void TShapePart<Part>::Changing() {
  if (!FOwner) return;
  FOwner->PartChanging(static_cast<Part&>(*this));
  FOwner->Changing();
}

template <typename Part>
void TShapePart<Part>::TellChange() {
  if (!FOwner) return;
  FOwner->PartChanged(static_cast<Part&>(*this));
  FOwner->Changed();
}

template class TShapePart<TZWDePoint>;
template class TShapePart<TZWDeControl>;

void TZWDePointControl::SetPosition(float x, float y) {
  const TPointF value(x, y);
  if (value == FValue) return;
  if (FOwner) FOwner->Changing();
  FValue = value;
  Changed();
}

void TZWDePointControl::TellChange() {
  if (FOwner) FOwner->Changed();
}

void TZWDePoint::SetPosition2(float x, float y) {
  const TPointF value(x, y);
  if (value == FValue) return;
  FValue = value;
  Changed();
}

void TZWDePoint::Attach(ControlPtr& place, ControlPtr control) {
  control->FOwner = this;
  place = std::move(control);
  Changed();
}

void TZWDePoint::SetControl_1(ControlPtr control) {
  if (!control) return;
  std::optional<TShapeAction> action;
  if (GetOwner()) action.emplace(GetOwner()->Self(), TZWDeAction::zwacSizing).NotifyUndo();
  Changing();
  Attach(FControl1, std::move(control));
}

void TZWDePoint::SetControl_2(ControlPtr control) {
  if (control) Attach(FControl2, std::move(control));
}

TZWDePoint::ControlPtr TZWDePoint::RemoveControl(const TZWDePointControl* control) {
  if (!control || control->FOwner != this) return nullptr;
  ControlPtr removed = std::move(control == FControl1.get() ? FControl1 : FControl2);
  removed->FOwner = nullptr;
  Changed();
  return removed;
}

void TZWDePoint::ClearControls() {
  RemoveControl(Control_1());
  RemoveControl(Control_2());
}

int TZWDePoint::ControlAt(TPointF p, float fuzz) const {
  const auto isAt = [&](const TZWDePointControl* control) {
    return control && IsHandleAt(GetValue() + control->GetValue(), p, fuzz);
  };
  return isAt(Control_1()) ? 0 : isAt(Control_2()) ? 1 : -1;
}

}  // namespace orv
