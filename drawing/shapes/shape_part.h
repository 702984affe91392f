// The base class of a shape's points and free handles.
#pragma once

#include "drawing/changes/part_position.h"
#include "orvdrawengr_export.h"

namespace orv {

class TShapePoints;

template <typename Part>
class ORVDRAWENGR_EXPORT TShapePart : public TPartPosition<Part> {
 public:
  // The shape that the point or handle belongs to, null for none.
  TShapePoints* GetOwner() const { return FOwner; }
  // The index among the shape's points or among its free handles, -1 without a shape.
  int Index() const;

  // Moves the point or handle and records that for undo. The shape may adjust the position before.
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
