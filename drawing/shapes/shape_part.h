// What the points and the free handles of a shape have in common.
#pragma once

#include "drawing/changes/part_position.h"
#include "orvdrawengr_export.h"

namespace orv {

class TShapePoints;

template <typename Part>
class ORVDRAWENGR_EXPORT TShapePart : public TPartPosition<Part> {
 public:
  // The shape that holds it, null for none.
  TShapePoints* GetOwner() const { return FOwner; }
  // Its place among its like in the shape, -1 without one.
  int Index() const;

  // An action that can be undone. The shape may change the position before it is taken.
  void SetPosition(float x, float y);

 protected:
  using TPartPosition<Part>::TPartPosition;
  ~TShapePart() = default;

  void Changing();

 private:
  friend class TPartPosition<Part>;
  friend class TShapePoints;
  void TellChange();

  TShapePoints* FOwner = nullptr;
};

}  // namespace orv
