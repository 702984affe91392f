// A finished symbol with its rows, which is converted to vertical lines for the caller.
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

// The buffers of the caller. Line k goes from (Starts[k + 2], Tops[k]) to (Ends[k], Bottoms[k]).
// Starts begins with the size of the picture and ends with the end mark.
struct LineBuffers {
  uint16_t* Starts;
  uint16_t* Tops;
  uint16_t* Ends;
  uint16_t* Bottoms;
};

// Writes a vertical line for each column of dark pixels in each row. Returns false if the buffers
// are too small, or a coordinate does not fit in a word.
bool WriteLines(const Picture& picture, int module, const LineBuffers& buffers);

}  // namespace barq::databar
