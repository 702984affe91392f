// A finished symbol of rows, and the way in which callers get it: as vertical lines.
#pragma once

#include <cstdint>
#include <vector>

#include "barcode/databar/module_row.h"

namespace barq::databar {

struct PictureRow {
  ModuleRow Modules;
  int64_t Height;  // in pixels
  int Left;        // in modules
};

struct Picture {
  int Width = 0;       // in modules
  int64_t Height = 0;  // in pixels; may be more than the rows take up
  std::vector<PictureRow> Rows;

  void Add(const ModuleRow& modules, int64_t height, int left = 0) {
    Rows.emplace_back(modules, height, left);
    Height += height;
  }
};

// The caller's buffers. Line k goes from (Starts[k + 2], Tops[k]) to (Ends[k], Bottoms[k]); the
// size of the picture comes first in Starts, the end mark last.
struct LineBuffers {
  uint16_t* Starts;
  uint16_t* Tops;
  uint16_t* Ends;
  uint16_t* Bottoms;
};

// One line for each column of dark pixels in each row. False when the lines don't fit the buffers
// or their numbers don't fit a word.
bool WriteLines(const Picture& picture, int module, const LineBuffers& buffers);

}  // namespace barq::databar
