#include "plugins/tools/image_gallery/picture_files.h"

#include <QImageReader>
#include <QPainter>

#include "base/safe_file.h"
#include "common/files/host_path.h"
#include "common/text/translate.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "packages/framework/look/icons.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QSize Fitted(QSize size, QSize bounds) {
  return size.scaled(bounds, Qt::KeepAspectRatio).expandedTo({1, 1});
}

// A photograph is much faster to decode small than whole.
std::optional<TPictureView> ReadPhotograph(const QString& fileName, QSize bounds) {
  QImageReader reader(fileName);
  if (reader.format() != "jpeg") return {};
  const QSize size = reader.size();
  reader.setScaledSize(Fitted(size, bounds));
  return TPictureView{reader.read(), size.expandedTo({0, 0})};
}

}  // namespace

TPictureView ReadPicture(const QString& fileName, QSize bounds) try {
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

QString FileSizeText(qint64 bytes) {
  constexpr qint64 kKB = 1024;
  const auto text = [](double number, const char* unit) {
    const QString digits = QString::number(std::round(number * 100) / 100, 'g', 15);
    return QString(digits).replace(u'.', QLocale::system().decimalPoint()) + u' ' + Tr(unit);
  };
  if (bytes < kKB) return text(bytes, N_("Bytes"));
  return bytes < kKB * kKB ? text(1.0 * bytes / kKB, N_("KB")) : text(bytes / kKB / kKB, N_("MB"));
}

void TPictureFiles::Load(const QString& folder, const QStringList& patterns) {
  beginResetModel();
  FFolder = QDir(folder);
  FNames = FFolder.entryList(patterns, QDir::Files, QDir::NoSort);
  FNames.sort(Qt::CaseInsensitive);
  FThumbnails.clear();
  endResetModel();
}

void TPictureFiles::SetThumbnailSize(QSize size) {
  if (std::exchange(FThumbnailSize, size) != size) FThumbnails.clear();
}

QVariant TPictureFiles::data(const QModelIndex& index, int role) const {
  if (role == Qt::DisplayRole) return FNames[index.row()];
  if (role == Qt::ToolTipRole) return u"<nobr>%1</nobr>"_s.arg(FNames[index.row()].toHtmlEscaped());
  return role == Qt::DecorationRole ? Thumbnail(index) : QVariant();
}

QIcon TPictureFiles::Thumbnail(const QModelIndex& index) const {
  if (const QIcon* const known = FThumbnails[index.row()]) return *known;
  QImage picture = ReadPicture(FileName(index), FThumbnailSize).Image;
  if (picture.isNull()) picture = Icon("image-missing").pixmap(48).toImage();
  // All of one size, or the captions would not stand in a line.
  QPixmap cell(FThumbnailSize);
  cell.fill(Qt::transparent);
  QRect place = picture.rect();
  place.moveCenter(cell.rect().center());
  QPainter(&cell).drawImage(place, picture);
  const QIcon thumbnail(cell);
  FThumbnails.insert(index.row(), new QIcon(thumbnail));
  return thumbnail;
}

}  // namespace orv
