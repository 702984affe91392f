#include "driver/render/graphics/formats/raster.h"

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

constexpr uint8_t kPaper = 0xFF;
constexpr uint64_t kEachByte = 0x0101010101010101;

constexpr uint64_t MirrorEachByte(uint64_t bits) {
  bits = (bits & 0x55 * kEachByte) << 1 | (bits >> 1 & 0x55 * kEachByte);
  bits = (bits & 0x33 * kEachByte) << 2 | (bits >> 2 & 0x33 * kEachByte);
  return (bits & 0x0F * kEachByte) << 4 | (bits >> 4 & 0x0F * kEachByte);
}

// Transposes blocks of 8 x 8 bits. Each byte position of the eight rows is a block, and all eight
// blocks are processed at once.
void TransposeBlocks(uint64_t (&rows)[8]) {
  const auto swap = [&](int upper, int distance, uint64_t mask) {
    const uint64_t moved = (rows[upper] ^ rows[upper + distance] >> distance) & mask * kEachByte;
    rows[upper] ^= moved;
    rows[upper + distance] ^= moved << distance;
  };
  for (const int upper : {0, 1, 2, 3}) swap(upper, 4, 0x0F);
  for (const int upper : {0, 1, 4, 5}) swap(upper, 2, 0x33);
  for (const int upper : {0, 2, 4, 6}) swap(upper, 1, 0x55);
}

// Returns eight bytes of a row from `first` on, the first one in the lowest bits. Outside the row,
// the bytes are `fill`.
uint64_t LoadBytes(Bytes row, ptrdiff_t first, uint8_t fill) {
  if (first >= 0 && first + 8 <= std::ssize(row)) return base::LoadLe<uint64_t>(&row[first]);
  uint64_t bytes = 0;
  for (ptrdiff_t at = first + 7; at >= first; --at)
    bytes = bytes << 8 | (at >= 0 && at < std::ssize(row) ? row[at] : fill);
  return bytes;
}

// Returns the ink of the 64 dots from `first` on, the leftmost in the highest bit.
uint64_t LoadInk(Bytes row, int width, int first) {
  if (first >= width || first <= -64) return 0;
  const int byte = first >> 3, shift = first & 7;
  uint64_t ink = ~__builtin_bswap64(LoadBytes(row, byte, kPaper)) << shift;
  if (byte + 8 < std::ssize(row)) ink |= uint8_t(~row[byte + 8]) >> (8 - shift);
  return width - first < 64 ? ink & ~(~uint64_t(0) >> (width - first)) : ink;
}

// Inverts bits of the eight bytes from `first` on. The lowest byte of `flips` applies to the first
// one.
void FlipBytes(std::span<uint8_t> row, size_t first, uint64_t flips) {
  if (first + 8 <= row.size())
    return base::StoreLe<uint64_t>(&row[first], base::LoadLe<uint64_t>(&row[first]) ^ flips);
  for (; first < row.size(); ++first, flips >>= 8) row[first] ^= uint8_t(flips);
}

void PlaceRow(Bytes row, int width, const Placement& placement, std::span<uint8_t> target) {
  for (size_t byte = 0; byte < target.size(); byte += 8) {
    const int x = int(byte) * 8 - placement.X;
    const uint64_t ink = LoadInk(row, width, placement.MirrorsX ? width - 64 - x : x);
    if (ink)
      FlipBytes(target, byte, placement.MirrorsX ? MirrorEachByte(ink) : __builtin_bswap64(ink));
  }
}

}  // namespace

void Raster::PutBytes(int column, int y, Bytes bytes) {
  const ptrdiff_t first = std::max(-column, 0);
  const ptrdiff_t end = std::min<ptrdiff_t>(std::ssize(bytes), FStride - column);
  if (y >= 0 && y < FHeight && first < end)
    std::copy(bytes.begin() + first, bytes.begin() + end, Row(y).begin() + (column + first));
}

uint8_t MirrorBits(uint8_t byte) {
  return uint8_t(MirrorEachByte(byte));
}

Raster Transpose(const BitRows& picture, uint8_t blank) {
  const int stride = BytesFor(picture.Height);
  Raster result(picture.Height, picture.Width, stride, blank);
  // Processing 64 columns at a time keeps the written rows in the processor's cache.
  for (int left = 0; left < picture.Width; left += 64) {
    const int columns = std::min(picture.Width - left, 64);
    uint8_t* const target = result.Row(left).data();
    for (int top = 0; top < picture.Height; top += 8) {
      uint64_t rows[8], marked = 0;
      for (int i = 0; i < 8; ++i) {
        rows[i] = top + i < picture.Height ? LoadBytes(picture.Row(top + i), left / 8, blank)
                                           : blank * kEachByte;
        marked |= rows[i] ^ blank * kEachByte;
      }
      if (marked == 0) continue;
      TransposeBlocks(rows);
      for (int x = 0; x < columns; x += 8, marked >>= 8) {
        if (uint8_t(marked) == 0) continue;
        for (int i = 0; i < std::min(columns - x, 8); ++i)
          target[ptrdiff_t(x + i) * stride + top / 8] = uint8_t(rows[i] >> x);
      }
    }
  }
  return result;
}

std::vector<uint8_t> PackRows(const BitRows& picture) {
  std::vector<uint8_t> bytes;
  bytes.reserve(size_t(picture.RowBytes()) * picture.Height);
  for (int y = 0; y < picture.Height; ++y)
    bytes.insert(bytes.end(), picture.Row(y).begin(), picture.Row(y).end());
  return bytes;
}

void PlaceInk(const BitRows& picture, const Placement& placement, Raster& target) {
  if (placement.Transposes) {
    Placement upright = placement;
    upright.Transposes = false;
    return PlaceInk(Transpose(picture, kPaper).Rows(), upright, target);
  }
  for (int y = 0; y < picture.Height; ++y) {
    const int to = placement.Y + (placement.MirrorsY ? picture.Height - 1 - y : y);
    if (to >= 0 && to < target.Rows().Height && !AllBytesEqual(picture.Row(y), kPaper))
      PlaceRow(picture.Row(y), picture.Width, placement, target.Row(to));
  }
}

}  // namespace thermdrv
