#include "driver/render/graphics/formats/grouped_rows.h"

#include <utility>

#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

// Writes a row as runs of bits. The rest of a row counts as ones, so a last run of ones is left
// out.
void PutBitRunRow(Bytes row, std::string& out) {
  constexpr int kShortRun = 8, kWordDots = 32, kMostWords = 31;
  constexpr int kOneWords = 0x40, kZeroWords = 0x60, kZeros = 0x80, kPair = 0xC0;
  int heldZeros = 0;  // a short run that may be combined with the next one
  ForEachBitRun(row, [&](const BitRun& run) {
    const int zeros = std::exchange(heldZeros, 0);
    if (zeros > 0 && run.Length <= kShortRun && !run.IsLast)
      return Put(out, kPair + kShortRun * (zeros - 1) + run.Length - 1);
    if (zeros > 0) Put(out, kZeros + zeros);
    if (run.IsSet && run.IsLast) return;
    InPieces(run.Length / kWordDots, kMostWords,
             [&](int words) { Put(out, (run.IsSet ? kOneWords : kZeroWords) + words); });
    const int rest = run.Length % kWordDots;
    if (!run.IsSet && rest <= kShortRun && !run.IsLast)
      heldZeros = rest;
    else if (rest > 0)
      Put(out, (run.IsSet ? 0 : kZeros) + rest);
  });
  Put(out, 0);
}

// Writes a row in which repeated bytes and literal bytes alternate. Between two of the same kind,
// an empty one of the other kind is inserted.
void PutRowRepeatRow(Bytes row, std::string& out) {
  constexpr int kLongest = 254;
  bool literalIsDue = true;
  ForEachByteRun(
      row,
      [&](uint8_t byte, int total) {
        InPieces(total, kLongest, [&](int count) {
          if (std::exchange(literalIsDue, true)) Put(out, 0);
          Put(out, count, byte);
        });
      },
      [&](Bytes literal) {
        InPieces(literal, kLongest, [&](Bytes piece) {
          if (!std::exchange(literalIsDue, false)) Put(out, 0);
          Put(out, piece.size());
          out += AsText(piece);
        });
      });
  if (row.empty()) Put(out, 0);
}

}  // namespace

std::string EncodeBitRunGraphic(const BitRows& picture) {
  std::string out;
  PutBe16(out, 4, 0, picture.Height, picture.Width, 0, 12);
  for (int y = 0, count = 0; y < picture.Height; y += count) {
    count = 1 + CountRepeats(picture, y, picture.Stride, 254);
    Put(out, count);
    PutBitRunRow(picture.PaddedRow(y), out);
  }
  Put(out, 0);
  return out;
}

std::string EncodeRowRepeatGraphic(const BitRows& picture) {
  const size_t length = picture.Stride - (picture.Stride != picture.RowBytes());
  std::string out;
  for (int y = 0, count = 0; y < picture.Height; y += count) {
    count = 1 + CountRepeats(picture, y, length, 253);
    if (count > 1) Put(out, 0xFF, count);
    PutRowRepeatRow(picture.PaddedRow(y).first(length), out);
  }
  return out;
}

}  // namespace thermdrv
