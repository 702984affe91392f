#include "driver/render/graphics/formats/raster_graphic.h"

#include "driver/render/graphics/formats/row_codings.h"
#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

using enum GraphicFormat;

// Calls use(y, repeats) for each group of equal rows. A group ends after `most` repeats.
template <typename Use>
void ForEachRowGroup(const BitRows& picture, int most, const Use& use) {
  for (int y = 0, repeats = 0; y < picture.Height; y += repeats + 1) {
    repeats = CountRepeats(picture, y, picture.RowBytes(), most);
    use(y, repeats);
  }
}

void PutMirroredRuns(const BitRows& picture, int x, int top, std::string& out) {
  Put(out, '!');
  PutRasterNumber(out, x);
  PutRasterNumber(out, top + 8 * picture.Stride);
  ForEachRowGroup(picture, kLargestRasterNumber, [&](int y, int repeats) {
    if (y + repeats + 1 == picture.Height && AllBytesEqual(picture.Row(y), 0)) return;
    EncodeRasterRow(MirroredRuns, picture.Row(y), out);
    if (repeats == 0) return;
    Put(out, '$');
    PutRasterNumber(out, repeats);
  });
}

void PutFramedRuns(const BitRows& picture, std::string& out) {
  ForEachRowGroup(picture, 127, [&](int y, int repeats) {
    Put(out, 0xFF - repeats);
    EncodeRasterRow(FramedRuns, picture.Row(y), out);
    Put(out, 0xFF - repeats);
  });
}

void PutMarkedRuns(const BitRows& picture, std::string& out) {
  ForEachRowGroup(picture, 252, [&](int y, int repeats) {
    repeats > 0 ? Put(out, 0xFF, repeats + 1) : Put(out, 0xFE);
    EncodeRasterRow(MarkedRuns, picture.Row(y), out);
  });
}

void PutImg(const BitRows& picture, std::string& out) {
  constexpr int kVersion = 1, kHeaderWords = 8, kPlanes = 1, kPatternBytes = 1,
                kDotMicrometers = 85;
  PutBe16(out, kVersion, kHeaderWords, kPlanes, kPatternBytes, kDotMicrometers, kDotMicrometers,
          picture.Width, picture.Height);
  ForEachRowGroup(picture, 254, [&](int y, int repeats) {
    if (repeats > 0) Put(out, 0x00, 0x00, 0xFF, repeats + 1);
    EncodeRasterRow(Img, picture.Row(y), out);
  });
}

void PutLetterRuns(const BitRows& picture, std::string& out) {
  ForEachRowGroup(picture, 999, [&](int y, int repeats) {
    out += "B," + std::to_string(y) + ",0,R,\"";
    EncodeRasterRow(LetterRuns, picture.Row(y), out);
    out += "\"|\r\n";
    if (repeats > 0) out += "D,0,1," + std::to_string(repeats) + "|\r\n";
  });
}

// Encodes all rows with their padding as a single stream, in which only runs of 0x00 and 0xFF are
// compressed.
void PutFillStream(GraphicFormat format, const BitRows& picture, std::string& out) {
  EncodeRasterRow(format, {picture.Data, size_t(picture.Stride) * picture.Height}, out);
}

void PutCountedFills(const BitRows& picture, std::string& out) {
  std::string header;
  PutLe16(header, 0x0B, picture.Height, 8 * picture.Stride);
  Put(header, 0x00, picture.Stride, ' ', ' ', ' ');
  PutLe16(header, 0x0D, picture.Height, 8 * picture.Stride);
  EncodeRasterRow(CountedFills, AsBytes(header), out);
  PutFillStream(CountedFills, picture, out);
}

void PutEscapedRuns(const BitRows& picture, std::string& out) {
  std::string data;
  PutLe16(data, 0x0C, picture.Height, picture.Width, 0, picture.Stride);
  Put(data, 0x02, 0x1B);
  for (int y = 0; y < picture.Height; ++y) EncodeRasterRow(EscapedRuns, picture.PaddedRow(y), data);
  InPieces(AsBytes(data), 0xFFFF, [&](Bytes block) {
    Put(out, '=');
    PutBe16(out, block.size());
    out += AsText(block);
  });
}

void PutPclRuns(const BitRows& picture, std::string& out) {
  std::string row;
  for (int y = 0; y < picture.Height; ++y) {
    row.clear();
    EncodeRasterRow(PclRuns, picture.Row(y), row);
    out += "\x1B*b" + std::to_string(row.size()) + "W" + row;
  }
}

void PutFeed(int rows, std::string& out) {
  InPieces(rows, 255, [&](int count) { Put(out, 0x1B, 'J', count); });
}

}  // namespace

std::string EncodeRasterGraphic(GraphicFormat format, const BitRows& picture, int x, int y) {
  std::string out;
  switch (format) {
    case MirroredRuns:
      PutMirroredRuns(picture, x, y, out);
      break;
    case FramedRuns:
      PutFramedRuns(picture, out);
      break;
    case MarkedRuns:
      PutMarkedRuns(picture, out);
      break;
    case Img:
      PutImg(picture, out);
      break;
    case CountedFills:
      PutCountedFills(picture, out);
      break;
    case EscapedRuns:
      PutEscapedRuns(picture, out);
      break;
    case LetterRuns:
      PutLetterRuns(picture, out);
      break;
    case ReversedRuns:
      for (int row = 0; row < picture.Height; ++row) EncodeRasterRow(format, picture.Row(row), out);
      break;
    case LengthFills:
      PutFillStream(format, picture, out);
      break;
    case PclRuns:
      PutPclRuns(picture, out);
      break;
    default:
      break;
  }
  return out;
}

std::string EncodeFedRows(const BitRows& picture, int x, int y, int firstRow, int rowCount) {
  constexpr int kBlockRows = 255;
  const int end = std::max(rowCount != 0 ? firstRow + rowCount : y + picture.Height, firstRow);
  const int top = std::clamp(y, firstRow, end), bottom = std::clamp(y + picture.Height, top, end);
  const int margin = std::max(x / 8, 0);
  std::string out;
  PutFeed(top - firstRow, out);
  for (int row = top; row < bottom; ++row) {
    if ((row - top) % kBlockRows == 0)
      Put(out, 0x1B, 'v', std::min(bottom - row, kBlockRows), margin + picture.Stride);
    InPieces(margin, 129, [&](int count) { Put(out, 1 - count, 0); });
    EncodeRasterRow(FedPackBits, picture.PaddedRow(row - y), out);
  }
  PutFeed(end - bottom, out);
  return out;
}

int CountRowsWithinLimit(const BitRows& picture, size_t limit) {
  std::string coded;
  for (int y = 0; y < picture.Height; ++y) {
    EncodeRasterRow(ReversedRuns, picture.Row(y), coded);
    if (coded.size() > limit) return std::max(y, 1);
  }
  return picture.Height;
}

}  // namespace thermdrv
