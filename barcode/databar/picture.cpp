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
  WordWriter starts(buffers.Starts);
  WordWriter tops(buffers.Tops);
  WordWriter ends(buffers.Ends);
  WordWriter bottoms(buffers.Bottoms);
  bool complete = IsDrawable(picture, module);
  starts.Put(static_cast<uint16_t>(complete ? picture.Width * module : 0));
  starts.Put(static_cast<uint16_t>(complete ? picture.Height : 0));

  int64_t top = 0;
  for (const PictureRow& row : picture.Rows) {
    if (!complete) break;
    for (size_t i = 0; i < row.Modules.Size(); ++i) {
      if (!row.Modules.IsDark(i)) continue;
      const int left = (row.Left + static_cast<int>(i)) * module;
      for (int x = left; x < left + module; ++x) {
        // A line there would end the list.
        if (x == kEndOfSymbol) complete = false;
        starts.Put(static_cast<uint16_t>(x));
        tops.Put(static_cast<uint16_t>(top));
        ends.Put(static_cast<uint16_t>(x));
        bottoms.Put(static_cast<uint16_t>(top + row.Height - 1));
      }
    }
    top += row.Height;
  }
  starts.Close(kEndOfSymbol);
  return complete && !starts.Overflow() && !tops.Overflow() && !ends.Overflow() &&
         !bottoms.Overflow();
}

}  // namespace barq::databar
