// The drawing formats beside SVG. DXF is read here (dxf/), the others with the help of other
// programs (converted/). CAD drawings and plots end up as line art (lines/).
#pragma once

namespace orv {

void RegisterVectorFormats();

}  // namespace orv
