#include "drawing/pictures/formats/pcx_reader.h"

#include "base/little_endian.h"
#include "drawing/pictures/formats/graphic.h"

namespace orv {
namespace {

constexpr qsizetype kHeaderSize = 128;
constexpr qsizetype kPaletteSize = 256 * 3;

struct Header {
  explicit Header(const char* bytes)
      : BitsPerPixel(static_cast<uint8_t>(bytes[3])),
        Width(base::LoadLe<uint16_t>(bytes + 8) - base::LoadLe<uint16_t>(bytes + 4) + 1),
        Height(base::LoadLe<uint16_t>(bytes + 10) - base::LoadLe<uint16_t>(bytes + 6) + 1),
        Palette(reinterpret_cast<const uint8_t*>(bytes) + 16),
        Planes(static_cast<uint8_t>(bytes[65])),
        BytesPerLine(base::LoadLe<uint16_t>(bytes + 66)) {}

  bool IsValid() const {
    const bool known = (BitsPerPixel == 8 && (Planes == 1 || Planes == 3)) ||
                       (BitsPerPixel == 1 && Planes >= 1 && Planes <= 4);
    return known && Width > 0 && Height > 0 && BytesPerLine * 8 >= Width * BitsPerPixel;
  }

  int BitsPerPixel;
  int Width;
  int Height;
  const uint8_t* Palette;
  int Planes;
  int BytesPerLine;
};

// Reads the runs for one line. A run may continue in the next line.
class RunReader {
 public:
  explicit RunReader(QByteArrayView data) : FData(data) {}

  void Read(std::vector<uint8_t>& line) {
    for (uint8_t& byte : line) {
      if (FLeft == 0 && !NextRun()) return;
      --FLeft;
      byte = FValue;
    }
  }

 private:
  bool NextRun() {
    while (FAt < FData.size()) {
      FValue = static_cast<uint8_t>(FData[FAt++]);
      FLeft = 1;
      if (FValue < 0xC0) return true;
      if (FAt == FData.size()) break;
      FLeft = FValue & 0x3F;
      FValue = static_cast<uint8_t>(FData[FAt++]);
      if (FLeft > 0) return true;
    }
    return false;
  }

  QByteArrayView FData;
  qsizetype FAt = 0;
  int FLeft = 0;
  uint8_t FValue = 0;
};

QList<QRgb> ReadPalette(const uint8_t* colors, int count) {
  QList<QRgb> table;
  for (int i = 0; i < count; ++i, colors += 3) table += qRgb(colors[0], colors[1], colors[2]);
  return table;
}

}  // namespace

bool IsPcx(const QByteArray& file) {
  return file.size() > kHeaderSize && file[0] == 10 && file[1] >= 0 && file[1] <= 5 &&
         file[2] == 1 && Header(file.constData()).IsValid();
}

QImage ReadPcx(const QByteArray& file) {
  if (!IsPcx(file)) throw EInvalidGraphic(QStringLiteral("Invalid PCX picture"));
  const Header header(file.constData());
  constexpr int kLongestRun = 63;  // the longest run that two bytes can store
  CheckDataFills({header.Planes * header.BytesPerLine, header.Height}, file.size(),
                 kLongestRun / 2 + 1);
  const bool trueColor = header.Planes == 3 && header.BitsPerPixel == 8;
  QImage image = AllocateImage({header.Width, header.Height},
                               trueColor ? QImage::Format_RGB32 : QImage::Format_Indexed8);

  if (header.BitsPerPixel == 8 && !trueColor) {
    const qsizetype palette = file.size() - kPaletteSize;
    const bool stored = palette > kHeaderSize && file[palette - 1] == 12;
    if (stored) {
      image.setColorTable(
          ReadPalette(reinterpret_cast<const uint8_t*>(file.constData()) + palette, 256));
    } else {
      QList<QRgb> grays;
      for (int i = 0; i < 256; ++i) grays += qRgb(i, i, i);
      image.setColorTable(grays);
    }
  } else if (header.Planes == 1) {
    image.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  } else if (!trueColor) {
    image.setColorTable(ReadPalette(header.Palette, 1 << header.Planes));
  }

  RunReader runs(QByteArrayView(file).sliced(kHeaderSize));
  std::vector<uint8_t> line(static_cast<size_t>(header.Planes) * header.BytesPerLine);
  for (int y = 0; y < header.Height; ++y) {
    std::ranges::fill(line, uint8_t{0});
    runs.Read(line);
    uchar* const indexes = image.scanLine(y);
    QRgb* const colors = reinterpret_cast<QRgb*>(indexes);
    const auto plane = [&](int n) {
      return line.data() + static_cast<size_t>(n) * header.BytesPerLine;
    };
    for (int x = 0; x < header.Width; ++x) {
      if (trueColor) {
        colors[x] = qRgb(plane(0)[x], plane(1)[x], plane(2)[x]);
      } else if (header.BitsPerPixel == 8) {
        indexes[x] = line[x];
      } else {
        for (int n = 0; n < header.Planes; ++n)
          indexes[x] |= static_cast<uchar>((plane(n)[x / 8] >> (7 - x % 8) & 1) << n);
      }
    }
  }
  return image;
}

}  // namespace orv
