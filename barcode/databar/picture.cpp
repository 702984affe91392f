#include "barcode/databar/picture.h"

#include "barcode/frame/word_writer.h"

namespace barq::databar {
namespace {

constexpr int64_t kMostPixels = 0xFFFF;
constexpr size_t kMostLines = kBufferWords - 3;  // the first buffer also holds three other words

bool IsDrawable(const Picture& picture, int module) {
  if (int64_t{module} * picture.Width > kMostPixels || picture.Height > kMostPixels) return false;
  for (const PictureRow& row : picture.Rows)
    if (row.Height < 1 || row.Height > kMostPixels) return false;
  return true;
}

// Writes the x position of each column of dark pixels to `xs`, starting at index `count`. Returns
// false when not all could be written.
bool WriteColumns(const PictureRow& row, int module, uint16_t* xs, size_t& count) {
  // 1234 is the end mark of the list, so no line may have this position.
  const size_t forbidden = kEndOfSymbol / module - row.Left;
  return row.Modules.ForEachDark([&](size_t i) {
    if (count + module > kMostLines || i == forbidden) return false;
    const int left = (row.Left + static_cast<int>(i)) * module;
    xs[count++] = static_cast<uint16_t>(left);
    for (int x = left + 1; x < left + module; ++x) xs[count++] = static_cast<uint16_t>(x);
    return true;
  });
}

}  // namespace

bool WriteLines(const Picture& picture, int module, const LineBuffers& buffers) {
  if (!buffers.Starts || !buffers.Tops || !buffers.Ends || !buffers.Bottoms) return false;
  const bool drawable = IsDrawable(picture, module);
  buffers.Starts[0] = static_cast<uint16_t>(drawable ? picture.Width * module : 0);
  buffers.Starts[1] = static_cast<uint16_t>(drawable ? picture.Height : 0);
  uint16_t* const starts = buffers.Starts + 2;

  bool complete = drawable;
  size_t line = 0;
  int64_t top = 0;
  for (const PictureRow& row : picture.Rows) {
    const size_t first = line;
    complete = complete && WriteColumns(row, module, starts, line);
    std::copy(starts + first, starts + line, buffers.Ends + first);
    std::fill(buffers.Tops + first, buffers.Tops + line, static_cast<uint16_t>(top));
    top += row.Height;
    std::fill(buffers.Bottoms + first, buffers.Bottoms + line, static_cast<uint16_t>(top - 1));
  }
  starts[line] = kEndOfSymbol;
  return complete;
}

}  // namespace barq::databar
