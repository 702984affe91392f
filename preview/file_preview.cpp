#include "preview/file_preview.h"

#include <QFile>
#include <QFileInfo>
#include <QPainter>
#include <QSvgRenderer>

#include "base/foreign_file.h"
#include "base/text.h"
#include "common/text/translate.h"
#include "container/engine/label/label_file.h"
#include "drawing/pictures/formats/decoding_work.h"
#include "drawing/pictures/formats/img_codec.h"
#include "drawing/pictures/formats/svg_file.h"

namespace orv {
namespace {

std::string HostPathOf(const QString& path) {
  return QFile::encodeName(path).toStdString();
}

QString DescriptionOf(QSize size) {
  return QString::asprintf(gettext("Width: %d  Height: %d"), size.width(), size.height());
}

TFilePreview ReadImg(const QString& path) {
  const QImage picture = DecodeImg(base::ReadForeignFile(HostPathOf(path)));
  return {picture, DescriptionOf(picture.size())};
}

TFilePreview ReadSvg(const QString& path) {
  constexpr QSize kSharpOnAnyScreen{2048, 2048};
  const TSvgFile file = OpenSvg(QByteArray::fromStdString(base::ReadForeignFile(HostPathOf(path))));
  file.CheckPaintingTime(kSharpOnAnyScreen);
  QSvgRenderer& drawing = *file.Renderer;
  if (drawing.defaultSize().isEmpty()) return {};
  const QSize size = drawing.defaultSize().scaled(kSharpOnAnyScreen, Qt::KeepAspectRatio);
  QImage picture(size.expandedTo({1, 1}), QImage::Format_RGB32);
  picture.fill(Qt::white);
  QPainter painter(&picture);
  drawing.render(&painter);
  painter.end();
  return {picture, DescriptionOf(drawing.defaultSize())};
}

std::optional<QString> ReadDescription(TSingleFileSystem& document) {
  constexpr const char* kEntry = "Infos.txt";
  if (!document.FileExists(kEntry)) return {};
  std::string text(4096, '\0');  // longer than the text that the preview pane can show
  text.resize(TSFSFileStream(document, kEntry, fmOpenRead).Read(text.data(), std::ssize(text)));
  return QString::fromStdU16String(base::DecodeBytes(text));
}

std::optional<TFilePreview> ReadDocument(const QString& path) {
  const auto document = TzelSFS::OpenReadZelFile(HostPathOf(path));
  if (!document) return {};
  TFilePreview preview{.Description = ReadDescription(*document)};
  const auto png = TzelSFS::GetPreviewPicture(*document);
  if (png && DecodingWork(*png) <= kMostDecodingWork)
    preview.Picture = QImage::fromData(QByteArrayView(*png), "PNG");
  return preview;
}

}  // namespace

std::optional<TFilePreview> ReadFilePreview(const QString& path) {
  const QString extension = QFileInfo(path).suffix().toLower();
  if (extension == u"img") return ReadImg(path);
  if (extension == u"svg") return ReadSvg(path);
  return ReadDocument(path);
}

bool WriteThumbnail(const QString& path, int size, const QString& target) try {
  QImage picture = ReadFilePreview(path).value_or(TFilePreview()).Picture;
  if (std::max(picture.width(), picture.height()) > size)
    picture = picture.scaled(size, size, Qt::KeepAspectRatio, Qt::SmoothTransformation);
  return !picture.isNull() && picture.save(target, "PNG");
} catch (const std::exception&) {
  return false;
}

}  // namespace orv
