#include "drawing/pictures/formats/tga_reader.h"

#include "base/little_endian.h"
#include "drawing/pictures/formats/graphic.h"

namespace orv {
namespace {

constexpr qsizetype kHeaderSize = 18;
constexpr int kLongestRun = 128;

enum Kind { kMapped = 1, kTrueColor = 2, kGray = 3 };

bool IsColorDepth(int bits) {
  return bits == 15 || bits == 16 || bits == 24 || bits == 32;
}

struct Header {
  explicit Header(const uint8_t* bytes)
      : IdSize(bytes[0]),
        MapType(bytes[1]),
        PixelKind(bytes[2] & ~8),
        HasRuns(bytes[2] & 8),
        FirstColor(base::LoadLe<uint16_t>(bytes + 3)),
        ColorCount(MapType != 0 ? base::LoadLe<uint16_t>(bytes + 5) : 0),
        ColorBits(bytes[7]),
        Size(base::LoadLe<uint16_t>(bytes + 12), base::LoadLe<uint16_t>(bytes + 14)),
        PixelBits(bytes[16]),
        HasAlpha(bytes[17] & 0x0F),
        StartsRight(bytes[17] & 0x10),
        StartsAtTop(bytes[17] & 0x20) {}

  bool IsValid() const {
    if (Size.isEmpty() || MapType > 1 || (MapType == 1 && !IsColorDepth(ColorBits))) return false;
    if (PixelKind == kTrueColor) return IsColorDepth(PixelBits);
    return PixelBits == 8 && (PixelKind == kGray || (PixelKind == kMapped && MapType == 1));
  }

  int IdSize, MapType, PixelKind;
  bool HasRuns;
  int FirstColor, ColorCount, ColorBits;
  QSize Size;
  int PixelBits;
  bool HasAlpha, StartsRight, StartsAtTop;
};

const uint8_t* BytesOf(const QByteArray& file) {
  return reinterpret_cast<const uint8_t*>(file.constData());
}

// Returns the pixels in the order of the file.
class PixelReader {
 public:
  PixelReader(const QByteArray& file, const Header& header) : FFile(file), FHeader(header) {
    Take(kHeaderSize + header.IdSize);
    for (int i = 0; i < header.ColorCount; ++i) FColors += TakeColor(header.ColorBits);
  }

  QRgb Next() {
    if (!FHeader.HasRuns) return TakePixel();
    if (FLeft == 0) {
      const uint8_t packet = *Take(1);
      FLeft = packet % kLongestRun + 1;
      FRepeated = packet >= kLongestRun ? std::optional(TakePixel()) : std::nullopt;
    }
    --FLeft;
    return FRepeated ? *FRepeated : TakePixel();
  }

 private:
  const uint8_t* Take(qsizetype size) {
    if (size > FFile.size() - FAt) ThrowIncompletePicture();
    return BytesOf(FFile) + std::exchange(FAt, FAt + size);
  }

  QRgb TakeColor(int bits) {
    const uint8_t* const bytes = Take((bits + 7) / 8);
    if (bits >= 24)
      return qRgba(bytes[2], bytes[1], bytes[0], bits == 32 && FHeader.HasAlpha ? bytes[3] : 255);
    const auto channel = [word = base::LoadLe<uint16_t>(bytes)](int shift) {
      return (word >> shift & 31) * 255 / 31;
    };
    return qRgb(channel(10), channel(5), channel(0));
  }

  QRgb TakePixel() {
    if (FHeader.PixelKind == kTrueColor) return TakeColor(FHeader.PixelBits);
    const int value = *Take(1);
    if (FHeader.PixelKind == kGray) return qRgb(value, value, value);
    return FColors.value(value - FHeader.FirstColor, qRgb(0, 0, 0));
  }

  const QByteArray& FFile;
  const Header& FHeader;
  qsizetype FAt = 0;
  QList<QRgb> FColors;
  int FLeft = 0;  // the remaining pixels of the current packet
  std::optional<QRgb> FRepeated;
};

}  // namespace

bool IsTga(const QByteArray& file) {
  return file.size() > kHeaderSize && Header(BytesOf(file)).IsValid();
}

QImage ReadTga(const QByteArray& file) {
  if (!IsTga(file)) throw EInvalidGraphic(QStringLiteral("Invalid TGA picture"));
  const Header header(BytesOf(file));
  CheckDataFills(header.Size, file.size(), kLongestRun / 2);
  QImage image =
      AllocateImage(header.Size, header.HasAlpha ? QImage::Format_ARGB32 : QImage::Format_RGB32);
  PixelReader pixels(file, header);
  for (int y = 0; y < image.height(); ++y) {
    auto* const line = reinterpret_cast<QRgb*>(image.scanLine(y));
    std::generate_n(line, image.width(), [&] { return pixels.Next(); });
  }
  return std::move(image).mirrored(header.StartsRight, !header.StartsAtTop);
}

}  // namespace orv
