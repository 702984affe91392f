// The main screen. Needs the Qt application object; without a screen everything is 0.
#pragma once

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelScreenInfo {
 public:
  // The size in the screen's physical pixels.
  int Width() const;
  int Height() const;
  int BitsPerPixel() const;
  int Hz() const;
};

}  // namespace orv
