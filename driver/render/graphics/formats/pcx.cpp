#include "driver/render/graphics/formats/pcx.h"

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

void PutHeader(const BitRows& picture, int toldWidth, std::string& out) {
  constexpr int kResolution = 75;
  Put(out, 0x0A, 5, 1, 1);  // signature, version, run-length encoding, bits per dot
  PutLe16(out, 0, 0, toldWidth - 1, picture.Height - 1, kResolution, kResolution);
  out.append(3, '\x00').append(45, '\xFF');  // the palette
  Put(out, 0, 1);                            // one plane
  PutLe16(out, picture.RowBytes(), 18, 120);
  out.resize(kPcxHeaderSize);
}

// Encodes a row and returns the end of the written data. Each byte of the row needs at most two
// bytes.
char* PutRow(Bytes row, char* out) {
  constexpr uint8_t kRunMark = 0xC0;
  constexpr size_t kLongestRun = 63;
  for (size_t at = 0; at < row.size();) {
    const uint8_t byte = row[at];
    const bool repeats = at + 1 < row.size() && row[at + 1] == byte;
    const size_t count =
        repeats ? CountLeading(row.subspan(at, std::min(row.size() - at, kLongestRun)), byte) : 1;
    if (repeats || byte >= kRunMark) *out++ = char(kRunMark + count);
    *out++ = char(byte);
    at += count;
  }
  return out;
}

}  // namespace

std::string EncodePcx(const BitRows& picture, int toldWidth, bool bottomUp) {
  std::string out;
  PutHeader(picture, toldWidth, out);
  std::string coded(2 * size_t(picture.RowBytes()), '\0');
  for (int y = 0; y < picture.Height; ++y) {
    const Bytes row = picture.Row(bottomUp ? picture.Height - 1 - y : y);
    out.append(coded.data(), PutRow(row, coded.data()));
  }
  return out;
}

size_t StoredRunSize(const BitRows& picture) {
  constexpr int kLongestRun = 128;
  size_t size = kStoredPictureOverhead;
  for (int y = 0; y < picture.Height; ++y) {
    bool endsSet = false;
    ForEachBitRun(picture.Row(y), [&](const BitRun& run) {
      size += (run.Length + kLongestRun - 1) / kLongestRun;
      endsSet = run.IsSet;
    });
    size += endsSet ? 1 : 2;
  }
  return size;
}

}  // namespace thermdrv
