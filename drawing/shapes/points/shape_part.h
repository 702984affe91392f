// A position that belongs to a shape: what its points and its free handles have in common.
#pragma once

#include "drawing/geometry/points.h"
#include "drawing/shapes/points/part_changes.h"
#include "orvdrawengr_export.h"

namespace orv {

class TShapePoints;

template <typename Part>
class ORVDRAWENGR_EXPORT TShapePart : public TPartChanges<Part> {
 public:
  // The shape that holds it, null for none.
  TShapePoints* GetOwner() const { return FOwner; }
  // Its place among its like in the shape, -1 without one.
  int Index() const;

  float x() const { return FValue.x; }
  float y() const { return FValue.y; }
  TPointF GetValue() const { return FValue; }
  void Setx(float value) { SetPosition(value, FValue.y); }
  void Sety(float value) { SetPosition(FValue.x, value); }
  void SetValue(TPointF value) { SetPosition(value.x, value.y); }
  // An action that can be undone. The shape may change the position before it is taken.
  void SetPosition(float x, float y);
  void Assign(const Part& source) {
    FValue = source.FValue;
    this->Changed();
  }

 protected:
  TShapePart() = default;
  explicit TShapePart(TPointF value) : FValue(value) {}
  ~TShapePart() = default;

  void Changing();

  TPointF FValue;

 private:
  friend class TPartChanges<Part>;
  friend class TShapePoints;
  void TellChange();

  TShapePoints* FOwner = nullptr;
};

}  // namespace orv
