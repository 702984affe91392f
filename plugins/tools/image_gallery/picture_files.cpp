#include "plugins/tools/image_gallery/picture_files.h"

#include <QCollator>
#include <QImageReader>
#include <QPainter>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "drawing/pictures/formats/decoding_work.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "packages/framework/look/icons.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QSize Fitted(QSize size, QSize bounds) {
  return size.scaled(bounds, Qt::KeepAspectRatio).expandedTo({1, 1});
}

bool IsTooMuchWork(const QString& fileName) {
  return DecodingWork(base::ReadWholeFile(HostPath(fileName))) > kMostDecodingWork;
}

// Reads a JPEG picture in reduced size, which is much faster than decoding the whole picture.
std::optional<TScaledPicture> ReadPhotograph(const QString& fileName, QSize bounds) {
  QImageReader reader(fileName);
  if (reader.format() != "jpeg") return {};
  if (IsTooMuchWork(fileName)) return TScaledPicture();
  const QSize size = reader.size();
  reader.setScaledSize(Fitted(size, bounds));
  return TScaledPicture{reader.read(), size.expandedTo({0, 0})};
}

}  // namespace

TScaledPicture ReadPicture(const QString& fileName, QSize bounds) try {
  if (const auto photograph = ReadPhotograph(fileName, bounds)) return *photograph;
  const TPictureFormat* const format = GraphicClassForExtension(QFileInfo(fileName).suffix());
  if (!format) return {};
  const std::unique_ptr<TGraphic> graphic = format->Create();
  graphic->Load(QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName))));
  if (graphic->IsEmpty()) return {};
  QImage image(Fitted(graphic->Size(), bounds), QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter painter(&image);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  graphic->Draw(painter, image.rect());
  painter.end();
  return {image, graphic->Size()};
} catch (const std::exception&) {
  return {};
}

QSize PictureSize(const QString& fileName) {
  // Raster files contain their size in the header, so they need not be decoded.
  QImageReader reader(fileName);
  const bool isRaster = QByteArrayList{"jpeg", "png", "bmp", "tiff"}.contains(reader.format());
  if (!isRaster) return ReadPicture(fileName, {1, 1}).UnscaledSize;
  return IsTooMuchWork(fileName) ? QSize(0, 0) : reader.size().expandedTo({0, 0});
}

QString FileSizeText(qint64 bytes) {
  constexpr qint64 kKB = 1024;
  const auto text = [](double number, const char* unit) {
    const QString digits = QString::number(std::round(number * 100) / 100, 'g', 15);
    return QString(digits).replace(u'.', QLocale::system().decimalPoint()) + u' ' + Tr(unit);
  };
  if (bytes < kKB) return text(bytes, N_("Bytes"));
  return bytes < kKB * kKB ? text(1.0 * bytes / kKB, N_("KB")) : text(bytes / kKB / kKB, N_("MB"));
}

TPictureFiles::TPictureFiles() {
  FTurnEnd.setSingleShot(true);
  connect(&FTurnEnd, &QTimer::timeout, this, &TPictureFiles::EndTurn);
}

void TPictureFiles::Load(const QString& folder, const QStringList& patterns) {
  beginResetModel();
  FFolder = QDir(folder);
  FNames = FFolder.entryList(patterns, QDir::Files, QDir::NoSort);
  QCollator alphabet;
  alphabet.setCaseSensitivity(Qt::CaseInsensitive);
  std::ranges::sort(FNames, alphabet);
  FThumbnails.clear();
  endResetModel();
}

int TPictureFiles::RowOf(const QString& fileName) const {
  const QFileInfo file(fileName);
  return file.dir() == FFolder ? static_cast<int>(FNames.indexOf(file.fileName())) : -1;
}

void TPictureFiles::SetThumbnailSize(QSize size) {
  if (std::exchange(FThumbnailSize, size) != size) FThumbnails.clear();
}

QVariant TPictureFiles::data(const QModelIndex& index, int role) const {
  if (!index.isValid()) return {};
  if (role == Qt::DisplayRole) return FNames[index.row()];
  if (role == Qt::ToolTipRole) return u"<nobr>%1</nobr>"_s.arg(FNames[index.row()].toHtmlEscaped());
  return role == Qt::DecorationRole ? Thumbnail(index) : QVariant();
}

QIcon TPictureFiles::Thumbnail(const QModelIndex& index) const {
  if (const QIcon* const known = FThumbnails[index.row()]) return *known;
  if (!HasTimeToRead()) return Centred({});
  const QImage picture = ReadPicture(FileName(index), FThumbnailSize).Image;
  const QIcon thumbnail =
      Centred(picture.isNull() ? Icon("image-missing").pixmap(48).toImage() : picture);
  FThumbnails.insert(index.row(), new QIcon(thumbnail),
                     FThumbnailSize.width() * FThumbnailSize.height());
  return thumbnail;
}

// Returns the picture in the middle of an icon. All icons have the same size, so that their
// captions are aligned.
QIcon TPictureFiles::Centred(const QImage& picture) const {
  QPixmap cell(FThumbnailSize);
  cell.fill(Qt::transparent);
  QRect place = picture.rect();
  place.moveCenter(cell.rect().center());
  QPainter(&cell).drawImage(place, picture);
  return cell;
}

// Returns whether another picture can be read now. Reading a page of large pictures takes seconds,
// so only a few are read in each turn of the event loop, and the window remains responsive.
bool TPictureFiles::HasTimeToRead() const {
  constexpr qint64 kTurnMs = 50;
  if (!FTurnEnd.isActive()) {
    FTurnEnd.start(0);
    FTurn.start();
  }
  FHasSkipped = FTurn.hasExpired(kTurnMs);
  return !FHasSkipped;
}

// Makes the view request the thumbnails that were skipped in this turn of the event loop.
void TPictureFiles::EndTurn() {
  if (std::exchange(FHasSkipped, false) && !FNames.isEmpty())
    emit dataChanged(index(0), index(rowCount({}) - 1), {Qt::DecorationRole});
}

}  // namespace orv
