#include "barcode/databar/picture.h"

#include "barcode/frame/word_writer.h"

namespace barq::databar {
namespace {

constexpr int64_t kMostPixels = 0xFFFF;

bool IsDrawable(const Picture& picture, int module) {
  if (int64_t{module} * picture.Width > kMostPixels || picture.Height > kMostPixels) return false;
  for (const PictureRow& row : picture.Rows)
    if (row.Height < 1 || row.Height > kMostPixels) return false;
  return true;
}

}  // namespace

bool WriteLines(const Picture& picture, int module, const LineBuffers& buffers) {
  constexpr size_t kMostLines = kBufferWords - 3;  // the first buffer has three words more
  if (!buffers.Starts || !buffers.Tops || !buffers.Ends || !buffers.Bottoms) return false;
  const bool drawable = IsDrawable(picture, module);
  buffers.Starts[0] = static_cast<uint16_t>(drawable ? picture.Width * module : 0);
  buffers.Starts[1] = static_cast<uint16_t>(drawable ? picture.Height : 0);
  uint16_t* const starts = buffers.Starts + 2;

  bool complete = drawable;
  size_t line = 0;
  int64_t top = 0;
  for (const PictureRow& row : picture.Rows) {
    const int64_t bottom = top + row.Height - 1;
    for (size_t i = 0; complete && i < row.Modules.Size(); ++i) {
      if (!row.Modules.IsDark(i)) continue;
      const int left = (row.Left + static_cast<int>(i)) * module;
      // A line at the end mark's place would end the list.
      if (line + module > kMostLines || (left <= kEndOfSymbol && kEndOfSymbol < left + module)) {
        complete = false;
        break;
      }
      for (int x = left; x < left + module; ++x, ++line) {
        starts[line] = buffers.Ends[line] = static_cast<uint16_t>(x);
        buffers.Tops[line] = static_cast<uint16_t>(top);
        buffers.Bottoms[line] = static_cast<uint16_t>(bottom);
      }
    }
    top = bottom + 1;
  }
  starts[line] = kEndOfSymbol;
  return complete;
}

}  // namespace barq::databar
