#include "drawing/pictures/formats/img_codec.h"

#include <QtEndian>

namespace orv {
namespace {

constexpr qsizetype kHeaderSize = 16;
constexpr qsizetype kImpliedInText = 12;
constexpr uint8_t kBlack = 0xFF;
constexpr uint8_t kWhite = 0x00;
constexpr int kLongestRun = 127;
constexpr int kLongestString = 252;
constexpr int kMostLines = 255;  // the most equal lines that the file can store as one

[[noreturn]] void ThrowInvalid() {
  throw EImgException(QStringLiteral("Input file is not valid"));
}

QByteArray HeaderFor(int pixels, int lines) {
  QByteArray header;
  for (const int word : {1, 8, 1, 1, 0, 0, pixels, lines})
    header.append(static_cast<char>(word >> 8)).append(static_cast<char>(word));
  return header;
}

class Decoder {
 public:
  Decoder(QByteArrayView data, QByteArrayView file, QImage& image)
      : FData(data),
        FPatternSize(qFromBigEndian<quint16>(file.data() + 6)),
        FImage(image),
        FLineSize((image.width() + 7) / 8) {
    FLine = FImage.scanLine(0);
  }

  void Run() {
    while (FLineNumber < FImage.height() && FAt < FData.size()) {
      const uint8_t item = Next();
      if (item == 0x00) {
        const int count = Next();
        if (count > 0) {
          const QByteArrayView pattern = Take(FPatternSize);
          for (int i = 0; i < count && !pattern.isEmpty(); ++i) Write(pattern);
        } else if (Next() == 0xFF) {
          FRepeat = Next();
        }
      } else if (item == 0x80) {
        const QByteArrayView bytes = Take(Next());
        MakeRoom(bytes.size());
        Write(bytes);
      } else {
        const QByteArray run(item & 0x7F, static_cast<char>(item & 0x80 ? kBlack : kWhite));
        MakeRoom(run.size());
        Write(run);
      }
      if (FWritten >= FLineSize) EndLine();
    }
  }

 private:
  uint8_t Next() { return FAt < FData.size() ? static_cast<uint8_t>(FData[FAt++]) : 0; }

  QByteArrayView Take(qsizetype size) {
    const QByteArrayView bytes = FData.sliced(FAt, std::min(size, FData.size() - FAt));
    FAt += bytes.size();
    return bytes;
  }

  // If the data does not fit in the rest of the line, the rest stays white and the data starts in
  // the next line.
  void MakeRoom(qsizetype size) {
    if (FWritten + size <= FLineSize) return;
    std::fill(FLine + FWritten, FLine + FLineSize, static_cast<uint8_t>(~kWhite));
    BeginLine(FLineNumber + 1);
  }

  // Writes inverted bits, since the image uses the opposite values. Bytes beyond the end of the
  // line are dropped.
  void Write(QByteArrayView bytes) {
    if (FLineNumber >= FImage.height()) return;
    for (const char byte : bytes) {
      if (FWritten >= FLineSize) return;
      FLine[FWritten++] = static_cast<uint8_t>(~byte);
    }
  }

  void EndLine() {
    const int last = std::min(FLineNumber + std::max(FRepeat, 1), FImage.height());
    for (int line = FLineNumber + 1; line < last; ++line)
      std::copy(FLine, FLine + FLineSize, FImage.scanLine(line));
    FRepeat = 0;
    BeginLine(last);
  }

  void BeginLine(int number) {
    FLineNumber = number;
    FWritten = 0;
    if (number < FImage.height()) FLine = FImage.scanLine(number);
  }

  QByteArrayView FData;
  qsizetype FAt = 0;
  qsizetype FPatternSize;
  QImage& FImage;
  qsizetype FLineSize;
  uint8_t* FLine = nullptr;
  qsizetype FWritten = 0;
  int FLineNumber = 0;
  int FRepeat = 0;  // how many equal lines the current one stands for
};

// Returns a line as it is stored in the file: black bits set, unused bits clear.
QByteArray FileLine(const QImage& image, int number, bool inverted) {
  const int size = (image.width() + 7) / 8;
  QByteArray line(reinterpret_cast<const char*>(image.constScanLine(number)), size);
  if (inverted) std::ranges::transform(line, line.begin(), [](char byte) { return ~byte; });
  line.back() = static_cast<char>(line.back() & (0xFF << (8 * size - image.width())));
  return line;
}

// Returns how many bytes from `at` on are entirely black or entirely white. Only `lastBits` bits of
// the last byte count.
int RunLength(const QByteArray& line, int at, uint8_t color, uint8_t lastBits) {
  int length = 0;
  while (at + length < line.size() && length < kLongestRun) {
    const uint8_t bits = at + length + 1 == line.size() ? lastBits : 0xFF;
    if (static_cast<uint8_t>(line[at + length]) != (color & bits)) break;
    ++length;
  }
  return length;
}

// Returns how many bytes from `at` on are best stored uncompressed: all up to the next three bytes
// of one colour.
int StringLength(const QByteArray& line, int at) {
  const auto threeAre = [&](qsizetype from, uint8_t color) {
    return std::all_of(line.begin() + from, line.begin() + from + 3,
                       [&](char byte) { return static_cast<uint8_t>(byte) == color; });
  };
  int length = 1;
  while (line.size() - at - length > 3 && length < kLongestString &&
         !threeAre(at + length, kBlack) && !threeAre(at + length, kWhite))
    ++length;
  const int left = static_cast<int>(line.size()) - at - length;
  return left <= 3 ? length + left : length;
}

void AppendLine(QByteArray& file, const QByteArray& line, int width) {
  const auto lastBits = static_cast<uint8_t>(0xFF << (8 * line.size() - width));
  int at = 0;
  while (at < line.size()) {
    if (const int run = RunLength(line, at, kBlack, lastBits)) {
      file.append(static_cast<char>(0x80 + run));
      at += run;
    }
    if (const int run = RunLength(line, at, kWhite, lastBits)) {
      file.append(static_cast<char>(run));
      at += run;
    }
    if (at < line.size()) {
      const int length = StringLength(line, at);
      file.append(static_cast<char>(0x80)).append(static_cast<char>(length));
      file.append(line.sliced(at, length));
      at += length;
    }
  }
}

}  // namespace

QImage DecodeImg(QByteArrayView file) {
  if (file.size() < kHeaderSize) ThrowInvalid();
  const auto word = [&](int n) { return qFromBigEndian<quint16>(file.data() + 2 * n); };
  const int planes = word(2);
  const QSize size(word(6), word(7));
  if (size.isEmpty()) ThrowInvalid();
  if (planes != 1) return {};
  // One byte of the file can stand for at most 255 bytes of a line, and one line for at most 255
  // lines.
  CheckDataFills({size.width() / 8 / kMostLines, size.height() / kMostLines}, file.size(), 1);
  QImage image = AllocateImage(size, QImage::Format_Mono);
  image.setColorTable({qRgb(0, 0, 0), qRgb(255, 255, 255)});
  const qsizetype start = std::min<qsizetype>(2 * word(1), file.size());
  Decoder(file.sliced(start), file, image).Run();
  return image;
}

QByteArray EncodeImg(const QImage& source) {
  if (source.depth() != 1)
    throw EImgException(QStringLiteral("Input bitmap needs to be 1 bit as pixelformat"));
  const QImage image = source.convertToFormat(QImage::Format_Mono);
  const bool blackIsZero = (image.color(0) & 0xFFFFFF) == 0;

  QByteArray file = HeaderFor(image.width(), image.height());
  QByteArray line = FileLine(image, 0, blackIsZero);
  for (int number = 0; number < image.height();) {
    int same = 1;
    QByteArray next;
    while (number + same < image.height()) {
      next = FileLine(image, number + same, blackIsZero);
      if (next != line || same == kMostLines) break;
      ++same;
    }
    if (same > 1) file.append("\0\0\xFF", 3).append(static_cast<char>(same));
    AppendLine(file, line, image.width());
    number += same;
    line = next;
  }
  return file;
}

QByteArray ImgToText(QByteArrayView file) {
  constexpr qsizetype kBytesPerLine = 40;
  QByteArray text;
  for (qsizetype at = kImpliedInText; at < file.size(); at += kBytesPerLine) {
    const QByteArrayView line = file.sliced(at, std::min(kBytesPerLine, file.size() - at));
    text += line.toByteArray().toHex().toUpper() + "\r\n";
  }
  return text;
}

QByteArray TextToImg(QByteArrayView text) {
  QByteArray digits;
  std::ranges::copy_if(text, std::back_inserter(digits),
                       [](char c) { return std::isxdigit(static_cast<unsigned char>(c)) != 0; });
  // An odd last digit is dropped.
  digits.chop(digits.size() % 2);
  const QByteArray bytes = QByteArray::fromHex(digits);
  if (bytes.size() < kHeaderSize - kImpliedInText) ThrowInvalid();
  return HeaderFor(0, 0).first(kImpliedInText) + bytes;
}

}  // namespace orv
