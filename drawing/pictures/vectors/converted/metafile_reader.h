// Reads metafiles, plain (WMF) through wmf2svg and enhanced (EMF) through emf2svg-conv.
#pragma once

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

// Detects the kind of metafile from the content. Throws EInvalidGraphic.
TVectorImage ReadMetafile(const QByteArray& file);

}  // namespace orv
