// Registers the vector formats other than SVG. DXF is parsed here (dxf/), the others are converted
// by external programs (converted/). CAD drawings and plots end up as line art (lines/).
#pragma once

namespace orv {

void RegisterVectorFormats();

}  // namespace orv
