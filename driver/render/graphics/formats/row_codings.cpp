#include "driver/render/graphics/formats/row_codings.h"

#include <vector>

#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/formats/runs.h"

namespace thermdrv {
namespace {

constexpr uint8_t kEscape = 0x1B;

bool IsFill(uint8_t byte) {
  return byte == 0x00 || byte == 0xFF;
}

// Writes seven dots in a byte, the first one in the lowest bit.
void PutSevenBitRow(Bytes row, std::string& out) {
  const size_t dots = row.size() * 8;
  for (size_t first = 0; first < dots; first += 7) {
    int byte = 0x80;
    for (size_t x = first; x < std::min(first + 7, dots); ++x)
      byte |= (row[x / 8] >> (7 - x % 8) & 1) << (x - first);
    Put(out, byte);
  }
}

void EncodeMirroredRuns(Bytes original, std::string& out) {
  std::vector<uint8_t> row(original.size());
  std::transform(original.rbegin(), original.rend(), row.begin(), MirrorBits);
  std::string runs;
  bool fits = true;
  ForEachBitRun(row, [&](const BitRun& run) {
    if (!run.IsSet && run.IsLast) return;
    if (run.IsFirst) Put(runs, run.IsSet ? '%' : '&');
    PutRasterNumber(runs, run.Length);
    fits = fits && run.Length <= kLargestRasterNumber;
  });
  if (fits && runs.size() <= (8 * row.size() + 6) / 7 + 1) {
    out += runs;
  } else {
    Put(out, '\'');
    PutSevenBitRow(row, out);
  }
  Put(out, '"');
}

void EncodeFramedRuns(Bytes row, std::string& out) {
  constexpr int kLongest = 127, kForbidden = 64;
  ForEachBitRun(row, [&](BitRun run) {
    if (run.IsFirst && run.IsSet) Put(out, 0);
    for (; run.Length > kLongest; run.Length -= kLongest) Put(out, kLongest, 0);
    if (run.Length == kForbidden)
      Put(out, kForbidden / 2, 0, kForbidden / 2);
    else
      Put(out, run.Length);
    if (run.IsLast && run.IsSet) Put(out, 0);
  });
}

void EncodeMarkedRuns(Bytes row, std::string& out) {
  constexpr int kLongest = 253;
  ForEachBitRun(row, [&](BitRun run) {
    if (run.IsFirst && run.IsSet) Put(out, 0);
    if (run.IsLast && !run.IsSet) return;
    for (; run.Length > kLongest; run.Length -= kLongest) Put(out, kLongest, 0);
    Put(out, run.Length);
  });
}

void EncodeLetterRuns(Bytes row, std::string& out) {
  ForEachBitRun(row, [&](const BitRun& run) {
    InPieces(run.Length, 26, [&](int length) { Put(out, (run.IsSet ? 'A' : 'a') + length - 1); });
  });
}

// Encodes a row in the IMG format, whose bits are inverted. The runs are the same in the original
// row, so only the written bytes are inverted.
void EncodeImg(Bytes row, std::string& out) {
  ForEachByteRun(
      row,
      [&](uint8_t byte, int count) {
        if (IsFill(byte))
          InPieces(count, 127, [&](int n) { Put(out, (byte ? 0x00 : 0x80) + n); });
        else
          InPieces(count, 255, [&](int n) { Put(out, 0x00, n, ~byte); });
      },
      [&](Bytes literal) {
        InPieces(literal, 255, [&](Bytes piece) {
          Put(out, 0x80, piece.size());
          for (const uint8_t byte : piece) Put(out, ~byte);
        });
      });
}

void PutCountedLiteral(Bytes literal, size_t most, std::string& out) {
  InPieces(literal, most, [&](Bytes piece) {
    Put(out, piece.size() - 1);
    out += AsText(piece);
  });
}

void EncodePackBits(Bytes row, std::string& out) {
  ForEachByteRun(
      row,
      [&](uint8_t byte, int count) { InPieces(count, 129, [&](int n) { Put(out, 1 - n, byte); }); },
      [&](Bytes literal) { PutCountedLiteral(literal, 128, out); });
}

void EncodeReversedRuns(Bytes original, std::string& out) {
  constexpr int kLongest = 32;
  const std::vector<uint8_t> row(original.rbegin(), original.rend());
  ForEachByteRun(
      row,
      [&](uint8_t byte, int count) {
        InPieces(count, kLongest, [&](int n) {
          if (IsFill(byte))
            Put(out, (byte ? 0x40 : 0x60) + n - 1);
          else
            Put(out, 0x20 + n - 1, byte);
        });
      },
      [&](Bytes literal) { PutCountedLiteral(literal, kLongest, out); });
}

// Encodes every byte as a run, for formats in which a single byte is a run, too.
template <typename Run>
void EncodeAllAsRuns(Bytes row, const Run& run) {
  for (size_t count = 0; !row.empty(); row = row.subspan(count)) {
    count = CountLeading(row, row[0]);
    run(row[0], int(count));
  }
}

// Writes 0x00 and 0xFF followed by their count less `bias`. Other bytes are written unchanged.
void EncodeFills(Bytes row, int bias, std::string& out) {
  EncodeAllAsRuns(row, [&](uint8_t byte, int count) {
    if (IsFill(byte))
      InPieces(count, 255 + bias, [&](int n) { Put(out, byte, n - bias); });
    else
      out.append(count, char(byte));
  });
}

void EncodeEscapedRuns(Bytes row, std::string& out) {
  constexpr int kShortestRun = 4;
  EncodeAllAsRuns(row, [&](uint8_t byte, int count) {
    InPieces(count, 256, [&](int n) {
      if (n >= kShortestRun)
        Put(out, kEscape, n - 1, byte);
      else if (byte == kEscape)
        Put(out, kEscape, n - 1);
      else
        out.append(n, char(byte));
    });
  });
}

void EncodePclRuns(Bytes row, std::string& out) {
  EncodeAllAsRuns(row, [&](uint8_t byte, int count) {
    InPieces(count, 256, [&](int n) { Put(out, n - 1, byte); });
  });
}

}  // namespace

void PutRasterNumber(std::string& out, int number) {
  number = std::clamp(number, 0, kLargestRasterNumber);
  if (number >= 0x80) Put(out, 0x40 + (number >> 7));
  Put(out, 0x80 + number % 0x80);
}

void EncodeRasterRow(GraphicFormat format, Bytes row, std::string& out) {
  switch (format) {
    case GraphicFormat::MirroredRuns:
      return EncodeMirroredRuns(row, out);
    case GraphicFormat::FramedRuns:
      return EncodeFramedRuns(row, out);
    case GraphicFormat::MarkedRuns:
      return EncodeMarkedRuns(row, out);
    case GraphicFormat::Img:
      return EncodeImg(row, out);
    case GraphicFormat::FedPackBits:
      return EncodePackBits(row, out);
    case GraphicFormat::CountedFills:
      return EncodeFills(row, 1, out);
    case GraphicFormat::EscapedRuns:
      return EncodeEscapedRuns(row, out);
    case GraphicFormat::LetterRuns:
      return EncodeLetterRuns(row, out);
    case GraphicFormat::ReversedRuns:
      return EncodeReversedRuns(row, out);
    case GraphicFormat::LengthFills:
      return EncodeFills(row, 0, out);
    case GraphicFormat::PclRuns:
      return EncodePclRuns(row, out);
    default:
      return;
  }
}

}  // namespace thermdrv
