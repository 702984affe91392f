#include "driver/render/graphics/formats/bit_tree.h"

#include <array>

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

void PutBlock(Bytes block, size_t pieceSize, std::string& out) {
  const size_t mapAt = out.size();
  Put(out, 0);
  int bit = 0x80;
  InPieces(block, pieceSize, [&](Bytes piece) {
    if (!AllBytesEqual(piece, 0)) {
      out[mapAt] = char(out[mapAt] | bit);
      pieceSize == 1 ? Put(out, piece[0]) : PutBlock(piece, pieceSize / 8, out);
    }
    bit >>= 1;
  });
}

void PutRow(const BitRows& picture, int y, std::string& out) {
  std::array<uint8_t, kLongestBitTreeRow> difference;
  const size_t length = std::min(picture.RowBytes(), kLongestBitTreeRow);
  for (size_t i = 0; i < length; ++i)
    difference[i] = picture.Row(y)[i] ^ (y > 0 ? picture.Row(y - 1)[i] : 0);
  PutBlock({difference.data(), length}, kLongestBitTreeRow / 8, out);
}

}  // namespace

std::string EncodeBitTreeRows(const BitRows& picture) {
  std::string out;
  for (int y = 0; y < picture.Height; ++y) PutRow(picture, y, out);
  return out;
}

int CountBitTreeRowsWithinLimit(const BitRows& picture, size_t limit) {
  std::string coded;
  for (int y = 0; y < picture.Height; ++y) {
    PutRow(picture, y, coded);
    if (coded.size() > limit) return std::max(y - 1, 1);
  }
  return picture.Height;
}

}  // namespace thermdrv
