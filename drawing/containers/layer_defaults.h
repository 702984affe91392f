// The default pen, brush and gradient that shapes take over when they are put on a layer.
#pragma once

#include "drawing/pictures/color_management.h"
#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_gradient.h"
#include "drawing/styles/shape_pen.h"
#include "drawing/styles/zel_font.h"

namespace orv {

class ORVDRAWENGR_EXPORT TzelLayerObjectsDefaultProperties {
 public:
  TZWDeBrushRec Brush{clBlack};
  TZWDePenRec Pen;
  TZWDeShapeFontRec2 Font;  // used by the code that creates texts
  TZWDeShapeGradienthRec Gradient;
  bool UseDefaultBrush = true;
  bool UseDefaultPen = true;
  bool UseDefaultFont = true;
  bool UseDefaultGradient = true;
  TzelColorManagementProperties ColorManagementProperties;

  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;
};

}  // namespace orv
