// The shape that a brush and a gradient fill. The three share one colour.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

class TColorOwner {
 public:
  virtual TColor GetColor() const = 0;
  // Reports no change: the brush or gradient that was changed does.
  virtual void SetColor(TColor color) = 0;

 protected:
  ~TColorOwner() = default;
};

}  // namespace orv
