// Exports lines, rectangles and ellipses. They use the printer's own graphics if it supports them,
// and pictures otherwise. Only pictures can change from label to label.
#pragma once

#include "export/pictures/image_field.h"

namespace orv {

class TzelCustomEllipse;
class TzelCustomPolyLine;
class TzelRectangle;

namespace TQGFLine {
void toQuillan(TQLHelper& helper, TQImageField& images, TzelCustomPolyLine& line, bool colorLayer);
}

namespace TQGFRectangle {
void toQuillan(TQLHelper& helper, TQImageField& images, TzelRectangle& rectangle, bool colorLayer);
}

namespace TQGFCircle {
void toQuillan(TQLHelper& helper, TQImageField& images, TzelCustomEllipse& ellipse,
               bool colorLayer);
}

}  // namespace orv
