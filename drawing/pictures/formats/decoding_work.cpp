#include "drawing/pictures/formats/decoding_work.h"

#include <zlib.h>

#include <QtEndian>
#include <vector>

namespace orv {
namespace {

constexpr uint8_t kStuffing = 0x00, kTemporary = 0x01, kFirstFrame = 0xC0, kHuffmanTable = 0xC4,
                  kExtension = 0xC8, kArithmeticTable = 0xCC, kLastFrame = 0xCF,
                  kFirstRestart = 0xD0, kStart = 0xD8, kEnd = 0xD9, kScan = 0xDA, kFill = 0xFF;

// Whether the marker stands alone. Others begin a segment, which starts with its length.
bool IsSingle(uint8_t marker) {
  return marker == kStuffing || marker == kTemporary ||
         (marker >= kFirstRestart && marker <= kStart);
}

// Whether the marker's segment contains the size of the picture.
bool IsFrame(uint8_t marker) {
  return marker >= kFirstFrame && marker <= kLastFrame && marker != kHuffmanTable &&
         marker != kExtension && marker != kArithmeticTable;
}

// Goes from marker to marker, because the segments of a photograph can contain whole pictures, and
// more can follow behind its end.
int64_t WorkOfJpeg(QByteArrayView file) {
  constexpr qsizetype kHeight = 3, kWidth = 5, kSizeEnd = 7;
  int64_t pixels = 0, scans = 0, segments = 0;
  qsizetype at = 0;
  while ((at = file.indexOf('\xFF', at)) >= 0 && at + 1 < file.size()) {
    const auto marker = static_cast<uint8_t>(file[++at]);
    if (marker == kFill) continue;
    ++at;
    if (marker == kEnd) break;
    if (IsSingle(marker)) continue;
    ++segments;
    if (marker == kScan) ++scans;
    if (at + 2 > file.size()) break;
    if (IsFrame(marker) && at + kSizeEnd <= file.size()) {
      pixels = int64_t{qFromBigEndian<uint16_t>(file.data() + at + kHeight)} *
               qFromBigEndian<uint16_t>(file.data() + at + kWidth);
    }
    at += qFromBigEndian<uint16_t>(file.data() + at);
  }
  return pixels * scans + segments * segments;
}

// Returns the packed data in a chunk of a PNG. It follows the name and a byte that tells how it is
// packed, and in international texts also the language and the translated name.
QByteArrayView PackedData(QByteArrayView type, QByteArrayView chunk) {
  const bool isInternational = type == "iTXt";
  if (!isInternational && type != "zTXt" && type != "iCCP") return {};
  qsizetype start = chunk.indexOf('\0') + 2;
  if (isInternational) {
    if (start >= chunk.size() || chunk[start - 1] == 0) return {};
    start = chunk.indexOf('\0', chunk.indexOf('\0', start + 1) + 1) + 1;
  }
  return start > 0 && start < chunk.size() ? chunk.sliced(start) : QByteArrayView();
}

// Adds the work for all PNG pictures in the file.
int64_t WorkOfPng(QByteArrayView file) {
  constexpr QByteArrayView kSignature("\x89PNG\r\n\x1A\n", 8);
  constexpr qsizetype kHead = 8, kChecksum = 4;
  constexpr int64_t kWorkPerByte = 40;
  std::vector<Bytef> unpacked;
  int64_t work = 0;
  for (qsizetype at = 0; (at = file.indexOf(kSignature, at)) >= 0;) {
    at += kSignature.size();
    while (at + kHead <= file.size() && work <= kMostDecodingWork) {
      const QByteArrayView type = file.sliced(at + 4, 4);
      const qsizetype size = qFromBigEndian<uint32_t>(file.data() + at);
      at += kHead;
      if (size > file.size() - at) break;
      const QByteArrayView packed = PackedData(type, file.sliced(at, size));
      if (!packed.isEmpty()) {
        unpacked.resize(8'000'000);  // Longer ones are ignored.
        uLongf length = unpacked.size();
        uncompress(unpacked.data(), &length, reinterpret_cast<const Bytef*>(packed.data()),
                   packed.size());
        work += kWorkPerByte * static_cast<int64_t>(length);
      }
      at += size + kChecksum;
      if (type == "IEND") break;
    }
    at = std::min(at, file.size());
  }
  return work;
}

}  // namespace

int64_t DecodingWork(QByteArrayView file) {
  if (file.startsWith("\xFF\xD8")) return WorkOfJpeg(file);
  if (file.startsWith("\x8AMNG")) return kMostDecodingWork + 1;
  return WorkOfPng(file);
}

}  // namespace orv
