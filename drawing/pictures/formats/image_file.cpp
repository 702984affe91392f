#include "drawing/pictures/formats/image_file.h"

#include <QBuffer>
#include <QCryptographicHash>
#include <QHash>
#include <QImageReader>
#include <mutex>

#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "drawing/pictures/formats/decoding_work.h"
#include "drawing/pictures/formats/graphic.h"
#include "drawing/pictures/formats/pcx_reader.h"
#include "drawing/pictures/formats/svg_file.h"
#include "drawing/pictures/formats/tga_reader.h"

namespace orv {
namespace {

// Returns the text of a drawing that Qt can paint in its own size.
QByteArray CheckedSvg(const QByteArray& content) {
  const TSvgFile svg = OpenSvg(content);
  svg.CheckPaintingTime(svg.Size);
  return svg.Text;
}

[[noreturn]] void ThrowTooLarge() {
  throw EInvalidGraphic(Tr("The picture is too large"));
}

TImageFile Decode(const QByteArray& content) {
  if (IsPcx(content)) return {ReadPcx(content), "pcx"};
  if (IsTga(content)) return {ReadTga(content), "tga"};
  if (DecodingWork(content) > kMostDecodingWork) ThrowTooLarge();
  QBuffer buffer;
  buffer.setData(IsSvg(content) ? CheckedSvg(content) : content);
  buffer.open(QIODevice::ReadOnly);
  QImageReader reader(&buffer);
  const QByteArray format = reader.format();
  const QSize size = reader.size();
  // Qt silently fills in missing data in these two formats, so the number of pixels for each byte
  // is limited.
  constexpr int kMostBitmapPixels = 128, kMostJpegPixels = 1024;
  if (format == "bmp") CheckDataFills(size, content.size(), kMostBitmapPixels);
  if (format == "jpeg") CheckDataFills(size, content.size(), kMostJpegPixels);
  // Checks the size before Qt reads the picture, because Qt would only report that it cannot read
  // the data.
  constexpr int64_t kPixelsPerMegabyte = 1024 * 1024 / 4;
  if (int64_t{size.width()} * size.height() > QImageReader::allocationLimit() * kPixelsPerMegabyte)
    ThrowTooLarge();
  const QImage image = reader.read();
  if (image.isNull()) throw EInvalidGraphic(reader.errorString());
  return {image, format};
}

// The files that are in use, by the hash of their content.
class TOpenFiles {
 public:
  std::shared_ptr<const TImageFile> Find(const QByteArray& hash) {
    const std::lock_guard lock(FAccess);
    return FFiles.value(hash).lock();
  }

  std::shared_ptr<const TImageFile> Add(const QByteArray& hash, TImageFile file) {
    const std::shared_ptr<const TImageFile> added(new TImageFile(std::move(file)),
                                                  [this, hash](const TImageFile* unused) {
                                                    delete unused;
                                                    Forget(hash);
                                                  });
    const std::lock_guard lock(FAccess);
    FFiles[hash] = added;
    return added;
  }

 private:
  void Forget(const QByteArray& hash) {
    const std::lock_guard lock(FAccess);
    const auto found = FFiles.constFind(hash);
    // The file may have been read again in the meantime.
    if (found != FFiles.cend() && found->expired()) FFiles.erase(found);
  }

  std::mutex FAccess;
  QHash<QByteArray, std::weak_ptr<const TImageFile>> FFiles;
};

}  // namespace

std::shared_ptr<const TImageFile> ReadImageFile(const QByteArray& content) {
  // Never destroyed, since pictures may outlive the end of the program's main function.
  static TOpenFiles& files = *new TOpenFiles;
  const QByteArray hash = QCryptographicHash::hash(content, QCryptographicHash::Blake2b_256);
  if (auto file = files.Find(hash)) return file;
  // Smaller files are decoded at once. On a busy machine, starting a thread would take longer.
  constexpr qsizetype kPhotograph = 256 << 10;
  if (content.size() < kPhotograph) return files.Add(hash, Decode(content));
  constexpr TWait kReadingPicture{N_("Reading the picture...")};
  return files.Add(hash, AwaitWorker(kReadingPicture, [content] { return Decode(content); }).get());
}

}  // namespace orv
