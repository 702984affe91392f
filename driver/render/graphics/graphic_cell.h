// A cell: a piece of a picture in the printer's orientation. Functions to find and remove its blank
// rows.
#pragma once

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

struct GraphicCell {
  int X = 0, Y = 0;  // in the printer's dots
  BitRows Rows;

  // A strip of `count` rows from the row `first` on, at its place on the page.
  GraphicCell Strip(int first, int count) const { return {X, Y + first, Rows.Strip(first, count)}; }
};

// `blank` is the byte of eight dots without ink. With a step above 1, rows are counted in multiples
// of it, so that no row with ink is lost.
int CountBlankRowsAtTop(const BitRows& rows, uint8_t blank, int step = 1);
int CountRowsToLastInk(const BitRows& rows, uint8_t blank, int step = 1);
int BytesToLastInkColumn(const BitRows& rows, uint8_t blank);

inline bool IsBlank(const BitRows& rows, uint8_t blank) {
  return CountBlankRowsAtTop(rows, blank) == rows.Height;
}

GraphicCell TrimTop(const GraphicCell& cell, uint8_t blank, int step = 1);
GraphicCell TrimBottom(const GraphicCell& cell, uint8_t blank, int step = 1);

inline GraphicCell Trim(const GraphicCell& cell, uint8_t blank, int step = 1) {
  return TrimBottom(TrimTop(cell, blank, step), blank, step);
}

}  // namespace thermdrv
