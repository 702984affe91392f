// The position of a point or handle of a shape. Its changes within a batch are reported once, at
// the end.
#pragma once

#include "drawing/changes/batch.h"
#include "drawing/geometry/points.h"

namespace orv {

// The base class of `Part`. `Part` must have the functions SetPosition, and TellChange, which
// reports a change to the owner.
template <typename Part>
class TPartPosition {
 public:
  float x() const { return FValue.x; }
  float y() const { return FValue.y; }
  TPointF GetValue() const { return FValue; }
  void Setx(float value) { Self().SetPosition(value, FValue.y); }
  void Sety(float value) { Self().SetPosition(FValue.x, value); }
  void SetValue(TPointF value) { Self().SetPosition(value.x, value.y); }
  void Assign(const Part& source) {
    FValue = source.FValue;
    Changed();
  }

  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate() {
    if (FBatch.End() && FChangeCount > 0) Changed();
  }
  bool InUpdate() const { return FBatch.IsOpen(); }

 protected:
  TPartPosition() = default;
  explicit TPartPosition(TPointF value) : FValue(value) {}
  ~TPartPosition() = default;

  void Changed() {
    if (InUpdate()) {
      ++FChangeCount;
      return;
    }
    FChangeCount = 0;
    Self().TellChange();
  }

  TPointF FValue;

 private:
  Part& Self() { return static_cast<Part&>(*this); }

  TNesting FBatch;
  int FChangeCount = 0;
};

}  // namespace orv
