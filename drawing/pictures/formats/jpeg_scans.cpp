#include "drawing/pictures/formats/jpeg_scans.h"

#include <QtEndian>

namespace orv {
namespace {

constexpr uint8_t kStuffing = 0x00, kTemporary = 0x01, kFirstRestart = 0xD0, kStart = 0xD8,
                  kEnd = 0xD9, kScan = 0xDA, kFill = 0xFF;

// Whether the marker stands alone. Others begin a segment, which starts with its length.
bool IsSingle(uint8_t marker) {
  return marker == kStuffing || marker == kTemporary ||
         (marker >= kFirstRestart && marker <= kStart);
}

// Goes from marker to marker, because the segments of a photograph can contain whole pictures, and
// more can follow behind its end.
int CountScans(QByteArrayView file) {
  int scans = 0;
  qsizetype at = 0;
  while ((at = file.indexOf('\xFF', at)) >= 0 && at + 1 < file.size()) {
    const auto marker = static_cast<uint8_t>(file[++at]);
    if (marker == kFill) continue;
    ++at;
    if (marker == kEnd) break;
    if (IsSingle(marker)) continue;
    if (marker == kScan) ++scans;
    if (at + 2 > file.size()) break;
    at += qFromBigEndian<uint16_t>(file.data() + at);
  }
  return scans;
}

}  // namespace

int64_t ScannedPixels(QByteArrayView file, QSize size) {
  if (!file.startsWith("\xFF\xD8")) return 0;
  return int64_t{size.width()} * size.height() * CountScans(file);
}

}  // namespace orv
