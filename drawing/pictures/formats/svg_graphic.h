// A drawing in SVG, plain or compressed.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Throws EInvalidGraphic.
TVectorImage ReadSvg(const QByteArray& file);

class ORVDRAWENGR_EXPORT TSvgGraphic : public TVectorGraphic {
 public:
  TSvgGraphic();
};

}  // namespace orv
