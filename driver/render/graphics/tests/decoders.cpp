#include "driver/render/graphics/tests/decoders.h"

#include <zlib.h>

#include <algorithm>
#include <bitset>
#include <source_location>
#include <stdexcept>

#include "base/testing/shell.h"
#include "base/testing/temporary_root.h"

namespace thermdrv::testing {
namespace {

using base::testing::RunShell;
using namespace std::string_view_literals;

void Require(bool condition, std::source_location where = std::source_location::current()) {
  if (!condition) throw std::runtime_error("bad data, see line " + std::to_string(where.line()));
}

class Input {
 public:
  explicit Input(std::string_view data) : FRest(data) {}

  explicit operator bool() const { return !FRest.empty(); }
  int Peek() const { return FRest.empty() ? -1 : uint8_t(FRest[0]); }
  int Byte() { return uint8_t(Take(1)[0]); }
  std::string_view Rest() { return Take(FRest.size()); }

  std::string_view Take(size_t count) {
    Require(count <= FRest.size());
    const std::string_view taken = FRest.substr(0, count);
    FRest.remove_prefix(count);
    return taken;
  }

  bool Skip(std::string_view text) { return FRest.starts_with(text) && !Take(text.size()).empty(); }

  int LittleEndian(int size) {
    int number = 0;
    for (int i = 0; i < size; ++i) number |= Byte() << 8 * i;
    return number;
  }

  int BigEndian16() {
    const int high = Byte();
    return 256 * high + Byte();
  }

  int Decimal() {
    int number = 0;
    while (std::isdigit(Peek())) number = 10 * number + Byte() - '0';
    return number;
  }

  // Reads the next byte and repeats it `count` times.
  std::string Run(int count) { return std::string(count, char(Byte())); }

 private:
  std::string_view FRest;
};

Dots RowsOf(std::string_view bytes, size_t length) {
  Dots rows;
  for (Input in(bytes); in;) rows.push_back(BitsOf(in.Take(length)));
  return rows;
}

// Calls `item` until its results fill a row. Throws when the last one does not fit exactly.
template <typename Item>
std::string ReadRow(size_t length, const Item& item) {
  std::string row;
  while (row.size() < length) row += item();
  Require(row.size() == length);
  return row;
}

// Reads run lengths of white and black dots in turn, until a byte that is not below `marker`.
std::string ReadAlternatingRuns(Input& in, int marker) {
  std::string row;
  for (char dot = '0'; in && in.Peek() < marker; dot ^= 1) row.append(in.Byte(), dot);
  return row;
}

std::string Padded(std::string row, size_t length, char dot) {
  Require(row.size() <= length);
  return row.append(length - row.size(), dot);
}

Dots BitRuns(Input in, const CellShape& shape) {
  Require(in.Skip("\0\4\0\0"sv) && in.BigEndian16() == shape.Height &&
          in.BigEndian16() == shape.Width && in.Skip("\0\0\0\x0C"sv));
  Dots rows;
  while (const int repeats = in.Byte()) {
    std::string row;
    while (const int code = in.Byte()) {
      const int count = code % 32;
      if (code >= 0xC0)
        row.append((code >> 3 & 7) + 1, '0').append(code % 8 + 1, '1');
      else
        row.append(code & 0x40 ? 32 * count : count, code < 0x60 ? '1' : '0');
    }
    rows.insert(rows.end(), repeats, Padded(row, 8 * shape.Stride, '1'));
  }
  Require(!in);
  return rows;
}

Dots RowRepeat(Input in, int length) {
  Dots rows;
  while (in) {
    const int repeats = in.Skip("\xFF") ? in.Byte() : 1;
    bool literal = false;
    const std::string row = ReadRow(length, [&] {
      const int count = in.Byte();
      Require(count < 0xFF);
      literal = !literal;
      return literal || count == 0 ? std::string(in.Take(count)) : in.Run(count);
    });
    rows.insert(rows.end(), repeats, BitsOf(row));
  }
  return rows;
}

Dots MirroredRuns(Input in, int length, int height) {
  const auto number = [&] {
    const int high = in.Peek() < 0x80 ? in.Byte() - 0x40 : 0;
    return 128 * high + in.Byte() - 0x80;
  };
  Require(in.Skip("!") && number() == 0 && number() >= 8 * length);
  Dots rows;
  while (in) {
    std::string row;
    if (in.Skip("'")) {
      while (in.Peek() >= 0x80)
        for (int bits = in.Byte(), i = 0; i < 7; ++i) row += char('0' + (bits >> i & 1));
      row.resize(8 * length);
    } else if (in.Peek() != '"') {
      for (char dot = in.Byte() == '%' ? '1' : '0'; in.Peek() != '"'; dot ^= 1)
        row.append(number(), dot);
    }
    Require(in.Skip("\""));
    row = Padded(row, 8 * length, '0');
    rows.insert(rows.end(), in.Skip("$") ? number() + 1 : 1, {row.rbegin(), row.rend()});
  }
  rows.resize(std::max<size_t>(rows.size(), height), std::string(8 * length, '0'));
  return rows;
}

Dots FramedRuns(Input in) {
  Dots rows;
  while (in) {
    const int marker = in.Byte();
    rows.insert(rows.end(), 0x100 - marker, ReadAlternatingRuns(in, 0x80));
    Require(in.Byte() == marker);
  }
  return rows;
}

Dots MarkedRuns(Input in, int length) {
  Dots rows;
  while (in) {
    const int repeats = in.Byte() == 0xFF ? in.Byte() : 1;
    rows.insert(rows.end(), repeats, Padded(ReadAlternatingRuns(in, 0xFE), 8 * length, '0'));
  }
  return rows;
}

Dots FedPackBits(Input in) {
  Dots rows;
  while (in.Skip("\x1Bv")) {
    const int count = in.Byte(), length = in.Byte();
    for (int y = 0; y < count; ++y)
      rows.push_back(BitsOf(ReadRow(length, [&] {
        const int code = int8_t(in.Byte());
        return code < 0 ? in.Run(1 - code) : std::string(in.Take(code + 1));
      })));
  }
  Require(!in);
  return rows;
}

std::string ExpandFills(Input in, int bias) {
  std::string bytes;
  while (in) {
    const int byte = in.Byte();
    bytes.append(byte == 0 || byte == 0xFF ? in.Byte() + bias : 1, char(byte));
  }
  return bytes;
}

Dots CountedFills(Input coded, const CellShape& shape) {
  const std::string bytes = ExpandFills(coded, 1);
  Input in(bytes);
  const auto tellsSize = [&](int tag) {
    return in.LittleEndian(2) == tag && in.LittleEndian(2) == shape.Height &&
           in.LittleEndian(2) == 8 * shape.Stride;
  };
  Require(tellsSize(0x0B) && in.BigEndian16() == shape.Stride % 256 && in.Skip("   ") &&
          tellsSize(0x0D));
  return RowsOf(in.Rest(), shape.Stride);
}

Dots EscapedRuns(Input blocks, const CellShape& shape) {
  std::string joined;
  while (blocks.Skip("=")) joined += blocks.Take(blocks.BigEndian16());
  Input in(joined);
  Require(!blocks && in.LittleEndian(2) == 0x0C && in.LittleEndian(2) == shape.Height &&
          in.LittleEndian(4) == shape.Width && in.LittleEndian(2) == shape.Stride &&
          in.Skip("\x02\x1B"));
  std::string bytes;
  while (in) {
    const bool escaped = in.Skip("\x1B");
    const int count = escaped ? in.Byte() + 1 : 1;
    bytes += escaped && count < 4 ? std::string(count, '\x1B') : in.Run(count);
  }
  return RowsOf(bytes, shape.Stride);
}

Dots LetterRuns(Input in) {
  Dots rows;
  while (in) {
    Require(in.Skip("B,") && in.Decimal() == std::ssize(rows) && in.Skip(",0,R,\""));
    std::string row;
    while (!in.Skip("\"|\r\n")) {
      const int letter = in.Byte();
      Require(std::isalpha(letter));
      row.append(letter % 32, letter < 'a' ? '1' : '0');
    }
    rows.push_back(row);
    if (!in.Skip("D,0,1,")) continue;
    rows.insert(rows.end(), in.Decimal(), row);
    Require(in.Skip("|\r\n"));
  }
  return rows;
}

void FlipByTree(Input& in, std::string& row, size_t at, size_t pieceSize) {
  for (int map = in.Byte(), piece = 0; piece < 8; ++piece, at += pieceSize) {
    if (!(map & 0x80 >> piece)) continue;
    if (pieceSize == 1)
      row.at(at) ^= char(in.Byte());
    else
      FlipByTree(in, row, at, pieceSize / 8);
  }
}

Dots BitTree(Input in, int length) {
  Dots rows;
  for (std::string row(length, '\0'); in; rows.push_back(BitsOf(row))) FlipByTree(in, row, 0, 64);
  return rows;
}

Dots ReversedRuns(Input in, int length) {
  Dots rows;
  while (in) {
    std::string row = ReadRow(length, [&] {
      const int code = in.Byte(), count = code % 32 + 1;
      if (code >= 0x40) return std::string(count, code >= 0x60 ? '\0' : '\xFF');
      return code >= 0x20 ? in.Run(count) : std::string(in.Take(count));
    });
    std::ranges::reverse(row);
    rows.push_back(BitsOf(row));
  }
  return rows;
}

Dots PclRuns(Input in) {
  Dots rows;
  while (in) {
    Require(in.Skip("\x1B*b"));
    const int size = in.Decimal();
    Require(in.Skip("W"));
    std::string row;
    for (Input pairs(in.Take(size)); pairs;) row += pairs.Run(pairs.Byte() + 1);
    rows.push_back(BitsOf(row));
  }
  return rows;
}

Dots Lz(Input in, int stride) {
  const auto number = [&] {
    size_t value = 0;
    while (in.Peek() >= 0x80) value = (value + in.Byte() - 0x80) * 128;
    return value + in.Byte();
  };
  std::string bytes;
  for (const int marker = in.Byte(); in;) {
    const int byte = in.Byte();
    if (byte != marker || in.Skip("\0"sv)) {
      bytes += char(byte);
      continue;
    }
    const size_t length = number(), distance = number();
    Require(length <= distance);
    bytes += bytes.substr(bytes.size() - distance, length);
  }
  return RowsOf(bytes, stride);
}

// Decodes with a netpbm tool. Its output is inverted first, because a 0 bit is black in these
// formats and white in netpbm's.
Dots ThroughNetpbm(const std::string& command, std::string_view data) {
  const std::string pbm = RunShell(command + " | pnminvert", data);
  Input in(pbm);
  Require(in.Skip("P4\n"));
  const int width = in.Decimal();
  Require(in.Skip(" ") && in.Decimal() > 0 && in.Skip("\n"));
  return RowsOf(in.Rest(), (width + 7) / 8);
}

Dots DeflatedText(std::string_view data, int length, int height) {
  const std::string_view text = data.substr(0, data.find(':'));
  uint16_t crc = 0;
  for (const char bit : BitsOf(text)) crc = crc << 1 ^ (crc >> 15 != bit - '0' ? 0x1021 : 0);
  Require(data.size() == text.size() + 5 &&
          std::stoi(std::string(data.substr(text.size() + 1)), nullptr, 16) == crc);
  const std::string packed = RunShell("base64 -d", text);
  std::string bytes(length * height, '\0');
  uLongf size = bytes.size();
  Require(uncompress(reinterpret_cast<Bytef*>(bytes.data()), &size,
                     reinterpret_cast<const Bytef*>(packed.data()), packed.size()) == Z_OK);
  return RowsOf(bytes.substr(0, size), length);
}

// Reads a BMP file of which the rows are not padded, so that standard tools cannot read it.
Dots BmpRows(std::string_view file, const CellShape& shape) {
  Input in(file);
  Require(in.Skip("BM") && in.LittleEndian(4) == std::ssize(file));
  for (const int field : {0, 62, 40, shape.Width, shape.Height, 0x10001, 0})
    Require(in.LittleEndian(4) == field);
  return RowsOf(file.substr(62), (shape.Width + 7) / 8);
}

Dots ZippedBitmap(std::string_view data, const CellShape& shape) {
  const base::testing::TemporaryFolder folder;
  const std::string zip = folder / "picture.zip";
  return BmpRows(RunShell("cat >" + zip + " && unzip -p " + zip + " image.bmp", data), shape);
}

Dots Base64Bitmap(Input in, const CellShape& shape) {
  std::string text;
  while (in) {
    const int character = in.LittleEndian(2);
    Require(character < 0x80);
    text += char(character);
  }
  const Dots rows = BmpRows(RunShell("base64 -d", text), shape);
  return {rows.rbegin(), rows.rend()};
}

}  // namespace

std::string BitsOf(std::string_view bytes) {
  std::string bits;
  for (const uint8_t byte : bytes) bits += std::bitset<8>(byte).to_string();
  return bits;
}

Dots DecodeGraphic(GraphicFormat format, std::string_view data, const CellShape& shape) {
  const Input in(data);
  const int length = (shape.Width + 7) / 8;
  switch (format) {
    case GraphicFormat::BitRuns:
      return BitRuns(in, shape);
    case GraphicFormat::RowRepeat:
      return RowRepeat(in, length);
    case GraphicFormat::MirroredRuns:
      return MirroredRuns(in, length, shape.Height);
    case GraphicFormat::FramedRuns:
      return FramedRuns(in);
    case GraphicFormat::MarkedRuns:
      return MarkedRuns(in, length);
    case GraphicFormat::Img:
      return ThroughNetpbm("gemtopnm", data);
    case GraphicFormat::FedPackBits:
      return FedPackBits(in);
    case GraphicFormat::DeflatedText:
      return DeflatedText(data, length, shape.Height);
    case GraphicFormat::ZippedBitmap:
      return ZippedBitmap(data, shape);
    case GraphicFormat::CountedFills:
      return CountedFills(in, shape);
    case GraphicFormat::EscapedRuns:
      return EscapedRuns(in, shape);
    case GraphicFormat::LetterRuns:
      return LetterRuns(in);
    case GraphicFormat::BitTree:
      return BitTree(in, length);
    case GraphicFormat::ReversedRuns:
      return ReversedRuns(in, length);
    case GraphicFormat::Base64Bitmap:
      return Base64Bitmap(in, shape);
    case GraphicFormat::Lz:
      return Lz(in, shape.Stride);
    case GraphicFormat::LengthFills:
      return RowsOf(ExpandFills(in, 0), shape.Stride);
    case GraphicFormat::PclRuns:
      return PclRuns(in);
    default:
      return RowsOf(data, length);
  }
}

Dots DecodePcx(std::string_view data) {
  return ThroughNetpbm("pcxtoppm | ppmtopgm | pgmtopbm -threshold", data);
}

}  // namespace thermdrv::testing
