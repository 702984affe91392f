#include "drawing/shapes/shape_points.h"

#include "drawing/geometry/handle_square.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {
namespace {

template <typename Part>
Part* At(const std::vector<std::unique_ptr<Part>>& list, int index) {
  return index >= 0 && index < std::ssize(list) ? list[static_cast<size_t>(index)].get() : nullptr;
}

template <typename Part>
int Find(const std::vector<std::unique_ptr<Part>>& list, const Part* part) {
  const auto found = std::ranges::find(list, part, &std::unique_ptr<Part>::get);
  return part && found != list.end() ? static_cast<int>(found - list.begin()) : -1;
}

}  // namespace

template <typename Part>
Part* TShapePoints::AddPart(std::vector<std::unique_ptr<Part>>& list, std::unique_ptr<Part> part) {
  if (!part) return nullptr;
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  action.NotifyUndo();
  Part& inserted = *part;
  inserted.FOwner = this;
  list.push_back(std::move(part));
  PartAdded(inserted);
  Changed();
  return &inserted;
}

template <typename Part>
std::unique_ptr<Part> TShapePoints::TakePart(std::vector<std::unique_ptr<Part>>& list, int index) {
  if (index < 0) return nullptr;
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  action.NotifyUndo();
  std::unique_ptr<Part> part = std::move(list[static_cast<size_t>(index)]);
  list.erase(list.begin() + index);
  part->FOwner = nullptr;
  PartRemoved(*part);
  Changed();
  return part;
}

template <typename Part>
void TShapePoints::ClearParts(std::vector<std::unique_ptr<Part>>& list) {
  if (list.empty()) return;
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  action.NotifyUndo();
  const TShapeUpdate update(Self());
  Changed();
  while (!list.empty()) {
    const std::unique_ptr<Part> part = std::move(list.back());
    list.pop_back();
    part->FOwner = nullptr;
    PartRemoved(*part);
  }
}

void TShapePoints::PartRemoved(TZWDePoint& point) {
  std::erase(FSelection, &point);
  PointRemoved(point);
}

TZWDePoint* TShapePoints::GetPoint(int index) const {
  return At(FPoints, index);
}
TPointF TShapePoints::GetPointValue(int index) const {
  const TZWDePoint* const point = GetPoint(index);
  return point ? point->GetValue() : TPointF();
}
void TShapePoints::SetPointValue(int index, TPointF value) {
  if (TZWDePoint* const point = GetPoint(index)) point->SetValue(value);
}
TDPointArray TShapePoints::GetPointArray() const {
  TDPointArray values(FPoints.size());
  std::ranges::transform(FPoints, values.begin(), [](const auto& p) { return p->GetValue(); });
  return values;
}
int TShapePoints::IndexOf(const TZWDePoint* point) const {
  return Find(FPoints, point);
}
TZWDePoint* TShapePoints::InsertPoint(PointPtr point) {
  return AddPart(FPoints, std::move(point));
}
TShapePoints::PointPtr TShapePoints::RemovePoint(const TZWDePoint* point) {
  return TakePart(FPoints, IndexOf(point));
}
void TShapePoints::ClearPoints() {
  ClearParts(FPoints);
}
void TShapePoints::MovePoint(int from, int to) {
  const auto first = FPoints.begin() + std::min(from, to);
  const auto last = FPoints.begin() + std::max(from, to) + 1;
  std::rotate(first, from < to ? first + 1 : last - 1, last);
}

TZWDeControl* TShapePoints::GetControl(int index) const {
  return At(FControls, index);
}
int TShapePoints::IndexOfControl(const TZWDeControl* control) const {
  return Find(FControls, control);
}
TZWDeControl* TShapePoints::InsertControl(ControlPtr control) {
  return AddPart(FControls, std::move(control));
}
TShapePoints::ControlPtr TShapePoints::RemoveControl(const TZWDeControl* control) {
  return TakePart(FControls, IndexOfControl(control));
}
void TShapePoints::ClearControls() {
  ClearParts(FControls);
}
int TShapePoints::ControlAt(TPointF p, float fuzz) const {
  int index = GetControlCount() - 1;
  while (index >= 0 && !IsHandleAt(GetControl(index)->GetValue(), p, fuzz)) --index;
  return index;
}

void TShapePoints::EndPartUpdate(TNesting& batch) {
  if (batch.End() && !InUpdate()) Changed();
}

bool TShapePoints::IsSelected(const TZWDePoint* point) const {
  return point && !Locked() && std::ranges::find(FSelection, point) != FSelection.end();
}

void TShapePoints::SelectAll() {
  FSelection.resize(FPoints.size());
  std::ranges::transform(FPoints, FSelection.begin(), &PointPtr::get);
  SelectionChanged();
}

void TShapePoints::ClearSelection() {
  if (FSelection.empty()) return;
  FSelection.clear();
  SelectionChanged();
}

void TShapePoints::Select(TZWDePoint* point) {
  if (!point) return ClearSelection();
  if (!Exists(point) || (FSelection.size() == 1 && FSelection.front() == point)) return;
  FSelection = {point};
  SelectionChanged();
}

void TShapePoints::AddSelections(std::span<TZWDePoint* const> points) {
  const size_t count = FSelection.size();
  for (TZWDePoint* const point : points) {
    if (Exists(point) && std::ranges::find(FSelection, point) == FSelection.end())
      FSelection.push_back(point);
  }
  if (FSelection.size() != count) SelectionChanged();
}

void TShapePoints::RemoveSelections(std::span<TZWDePoint* const> points) {
  const auto isNamed = [&](TZWDePoint* p) { return std::ranges::find(points, p) != points.end(); };
  if (std::erase_if(FSelection, isNamed) > 0) SelectionChanged();
}

}  // namespace orv
