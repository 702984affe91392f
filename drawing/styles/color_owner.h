// The interface of a shape to its brush and gradient. All three share one colour.
#pragma once

#include "drawing/colors/color.h"

namespace orv {

class TColorOwner {
 public:
  virtual TColor GetColor() const = 0;
  // Sets the colour without reporting a change; the brush or gradient that called this reports it.
  virtual void SetColor(TColor color) = 0;

 protected:
  ~TColorOwner() = default;
};

}  // namespace orv
