#include "drawing/pictures/picture_storage.h"

#include "base/little_endian.h"
#include "common/text/translate.h"
#include "drawing/pictures/formats/kept_graphic.h"
#include "drawing/pictures/formats/picture_formats.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/pictures/formats/svg_file.h"

namespace orv::TZWDeUtils {
namespace {

// The data consists of this type for a binary value, the size, the length of the class name, the
// class name and the graphic.
constexpr char kBinaryValue = 10;
constexpr qsizetype kSizeBytes = 4;

QByteArray Packed(const TGraphic::Stored& stored) {
  const QByteArray name =
      stored.ClassName.toLatin1().first(std::min<qsizetype>(stored.ClassName.size(), 255));
  const auto size = static_cast<uint32_t>(1 + name.size() + stored.Data.size());
  QByteArray bytes(1 + kSizeBytes, kBinaryValue);
  base::StoreLe<uint32_t>(bytes.data() + 1, size);
  return bytes + static_cast<char>(name.size()) + name + stored.Data;
}

std::unique_ptr<TGraphic> Unpacked(const QByteArray& bytes) {
  constexpr qsizetype kNameAt = 1 + kSizeBytes;
  if (bytes.size() <= kNameAt || bytes[0] != kBinaryValue)
    throw EInvalidGraphic(QStringLiteral("Invalid picture data"));
  const qsizetype nameSize = static_cast<uint8_t>(bytes[kNameAt]);
  const qsizetype size = base::LoadLe<uint32_t>(bytes.constData() + 1);
  if (size > bytes.size() - kNameAt || 1 + nameSize > size)
    throw EInvalidGraphic(QStringLiteral("Invalid picture data"));
  const QString className = QString::fromLatin1(bytes.sliced(kNameAt + 1, nameSize));
  const QByteArray data = bytes.sliced(kNameAt + 1 + nameSize, size - 1 - nameSize);

  if (const TPictureFormat* const format = GraphicClassByName(className)) {
    try {
      auto graphic = format->Create();
      graphic->LoadStored(data);
      return graphic;
    } catch (const EInvalidGraphic&) {  // the data is kept as it is, see below
    }
  }
  // Data in an unknown format is kept, so that other programs can still read it.
  auto kept = std::make_unique<TKeptGraphic>(className);
  kept->LoadStored(data);
  return kept;
}

QString ExtensionOf(const QString& pictureName) {
  const qsizetype folder = std::max(pictureName.lastIndexOf('/'), pictureName.lastIndexOf('\\'));
  const qsizetype dot = pictureName.lastIndexOf('.');
  return dot > folder ? pictureName.sliced(dot + 1) : QString();
}

QByteArray ContentOf(pugi::xml_node data) {
  for (const pugi::xml_node child : data.children()) {
    if (child.type() == pugi::node_cdata) return QByteArray::fromBase64(child.value());
  }
  return {};
}

std::unique_ptr<TGraphic> LoadByContent(const QByteArray& file) {
  auto graphic = std::make_unique<TRasterGraphic>();
  try {
    graphic->Load(file);
  } catch (const EInvalidGraphic&) {
    return nullptr;
  }
  return graphic;
}

// Bitmaps of few colours are opaque.
void SetTransparency(TGraphic& graphic) {
  const auto* const raster = dynamic_cast<const TRasterGraphic*>(&graphic);
  const bool fewColors = raster && raster->IsBitmap() && raster->Image().depth() <= 8;
  graphic.SetTransparent(!fewColors);
}

}  // namespace

void SavePictureToXML(pugi::xml_node node, const TPicture& picture, const QByteArray& file) {
  if (picture.IsEmpty()) return;
  const TGraphic& graphic = *picture.Graphic();
  const TGraphic::Stored stored =
      file.isEmpty() ? graphic.Store() : TGraphic::Stored{graphic.ClassName(), file};
  pugi::xml_node data = node.append_child("Data");
  data.append_attribute("Class") = stored.ClassName.toUtf8().constData();
  data.append_attribute("File") = file.isEmpty() ? "0" : "1";
  const QByteArray bytes = file.isEmpty() ? Packed(stored) : file;
  data.append_child(pugi::node_cdata).set_value(bytes.toBase64().constData());
}

std::unique_ptr<TGraphic> LoadPictureFromXML(pugi::xml_node node, QByteArray& file,
                                             const QString& pictureName,
                                             const TGraphicClassCallbackProc& callback) {
  file.clear();
  const pugi::xml_node data = node.child("Data");
  const QByteArray content = ContentOf(data);
  if (content.isEmpty()) return nullptr;
  if (std::string_view(data.attribute("File").value()) != "1") return Unpacked(content);
  // Without a file name, the format is unknown.
  if (pictureName.isEmpty()) return nullptr;
  file = content;
  return LoadFromStream(pictureName, file, callback);
}

std::unique_ptr<TGraphic> LoadFromStream(const QString& pictureName, const QByteArray& file,
                                         const TGraphicClassCallbackProc& callback) {
  const QString extension = ExtensionOf(pictureName);
  const TPictureFormat* const format = GraphicClassForExtension(extension);
  if (!format)
    throw EInvalidGraphic(QStringLiteral("Unknown graphic file (%1)\r\n").arg(extension));
  std::unique_ptr<TGraphic> graphic = format->Create();
  try {
    graphic->Load(file);
    if (graphic->IsEmpty()) throw EInvalidGraphic(Tr("The file holds no picture"));
  } catch (const EInvalidGraphic&) {
    // Qt's image reader would accept a drawing that was refused, and ignore its effects.
    if (format->Extension == u"svg" && IsSvg(file)) throw;
    graphic = LoadByContent(file);
    if (!graphic) throw;
  }
  if (callback) callback(*graphic);
  SetTransparency(*graphic);
  return graphic;
}

}  // namespace orv::TZWDeUtils
