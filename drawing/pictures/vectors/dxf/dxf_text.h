// Texts as the outlines of their letters. The fonts of CAD programs are not installed, so the
// default sans-serif face stands for them.
#pragma once

#include "drawing/pictures/vectors/dxf/dxf_file.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

// Both in the coordinates of the entity and without colour. `art` is only charged with the work.
QList<TMark> TextMarks(const TRecord& textOrAttribute, const TRecord& style, TLineArt& art);
// Of its formatting it keeps the line breaks.
QList<TMark> ParagraphMarks(const TRecord& mtext, const TRecord& style, TLineArt& art);

}  // namespace orv::dxf
