#include "driver/render/graphics/formats/packed_pictures.h"

#define ZLIB_CONST
#include <zlib.h>

#include <new>

#include "base/base64.h"
#include "base/crc.h"
#include "base/scope_guard.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/graphics/formats/output.h"
#include "driver/render/graphics/formats/raster.h"

namespace thermdrv {
namespace {

enum class Wrapping { Zlib = MAX_WBITS, None = -MAX_WBITS };

// Compresses the data in pieces with a flush after each, so that a printer with little memory can
// decompress it.
std::string Deflate(Bytes data, Wrapping wrapping) {
  constexpr size_t kPiece = 32768;
  constexpr int kMemoryLevel = 8;
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, int(wrapping), kMemoryLevel,
                   Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::bad_alloc();
  const base::ScopeGuard end([&] { deflateEnd(&stream); });
  std::string out;
  std::vector<uint8_t> buffer(2 * kPiece);  // more than a piece can need
  do {
    const Bytes piece = data.first(std::min(data.size(), kPiece));
    data = data.subspan(piece.size());
    stream.next_in = piece.data();
    stream.avail_in = uInt(piece.size());
    stream.next_out = buffer.data();
    stream.avail_out = uInt(buffer.size());
    deflate(&stream, data.empty() ? Z_FINISH : Z_SYNC_FLUSH);
    out += AsText({buffer.data(), stream.next_out});
  } while (!data.empty());
  return out;
}

std::string BuildBmpHeader(const BitRows& picture, int colorsUsed) {
  constexpr size_t kHeaderSize = 62, kInfoSize = 40;
  const size_t imageSize = size_t(picture.RowBytes()) * picture.Height;
  std::string out = "BM";
  PutLe32(out, imageSize + kHeaderSize, 0, kHeaderSize, kInfoSize, picture.Width, picture.Height);
  PutLe16(out, 1, 1);  // planes and bits per dot
  PutLe32(out, 0, imageSize, 0, 0, colorsUsed, 0);
  PutLe32(out, 0x000000, 0xFFFFFF);
  return out;
}

std::string ZipArchiveOf(std::string_view name, std::string_view content) {
  constexpr int kVersion = 20, kFlags = 2, kArchiveAttribute = 32;
  const std::string packed = Deflate(AsBytes(content), Wrapping::None);
  std::string entry;  // the part that the local header and the directory have in common
  PutLe16(entry, kVersion, kFlags, Z_DEFLATED, 0, 0);
  PutLe32(entry, ~base::Crc32(~0u, content.data(), content.size()), packed.size(), content.size());
  PutLe16(entry, name.size(), 0);

  std::string out = "PK\x03\x04" + entry;
  out.append(name).append(packed);
  const size_t directory = out.size();
  out += "PK\x01\x02";
  PutLe16(out, kVersion);
  out += entry;
  PutLe16(out, 0, 0, 0);
  PutLe32(out, kArchiveAttribute, 0);
  out += name;
  const size_t directorySize = out.size() - directory;
  out += "PK\x05\x06";
  PutLe16(out, 0, 0, 1, 1);
  PutLe32(out, directorySize, directory);
  PutLe16(out, 0);
  return out;
}

}  // namespace

std::string EncodeDeflatedText(const BitRows& picture) {
  std::string text = base::Base64Encode(Deflate(PackRows(picture), Wrapping::Zlib));
  const uint16_t crc = base::Crc16Xmodem(0, text.data(), text.size());
  return text + ':' + FormatHexDigits(crc, 4);
}

std::string EncodeZippedBitmap(const BitRows& picture) {
  return ZipArchiveOf("image.bmp", BuildBmpHeader(picture, 2).append(AsText(PackRows(picture))));
}

std::string EncodeBase64Bitmap(const BitRows& picture) {
  std::string bitmap = BuildBmpHeader(picture, 0);
  for (int y = picture.Height - 1; y >= 0; --y) bitmap += AsText(picture.Row(y));
  std::string out;
  for (const char character : base::Base64Encode(bitmap)) Put(out, character, 0);
  return out;
}

}  // namespace thermdrv
