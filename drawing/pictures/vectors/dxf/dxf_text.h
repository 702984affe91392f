// Converts texts to the outlines of their letters. The fonts of CAD programs are not installed, so
// the default sans-serif face replaces them.
#pragma once

#include "drawing/pictures/vectors/dxf/dxf_file.h"
#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

// The outlines of a single-line text, in the coordinates of the entity and without colour. Their
// computing time counts towards the limit of `art`, which is not drawn on.
QList<TMark> TextMarks(const TRecord& textOrAttribute, const TRecord& style, TLineArt& art);
// As TextMarks, for a text of several lines. All formatting but line breaks is ignored.
QList<TMark> ParagraphMarks(const TRecord& mtext, const TRecord& style, TLineArt& art);

}  // namespace orv::dxf
