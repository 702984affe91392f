#include "driver/render/graphics/graphic_cell.h"

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {

int CountBlankRowsAtTop(const BitRows& rows, uint8_t blank, int step) {
  int count = 0;
  while (count < rows.Height && AllBytesEqual(rows.Row(count), blank)) ++count;
  return count / step * step;
}

int CountRowsToLastInk(const BitRows& rows, uint8_t blank, int step) {
  int count = rows.Height;
  while (count > 0 && AllBytesEqual(rows.Row(count - 1), blank)) --count;
  return std::min((count + step - 1) / step * step, rows.Height);
}

int BytesToLastInkColumn(const BitRows& rows, uint8_t blank) {
  int most = 0;
  for (int y = 0; y < rows.Height; ++y) {
    int count = rows.RowBytes();
    while (count > most && rows.Row(y)[count - 1] == blank) --count;
    most = count;
  }
  return most;
}

GraphicCell TrimTop(const GraphicCell& cell, uint8_t blank, int step) {
  const int dropped = CountBlankRowsAtTop(cell.Rows, blank, step);
  return cell.Strip(dropped, cell.Rows.Height - dropped);
}

GraphicCell TrimBottom(const GraphicCell& cell, uint8_t blank, int step) {
  return cell.Strip(0, CountRowsToLastInk(cell.Rows, blank, step));
}

}  // namespace thermdrv
