#include "drawing/pictures/picture_holder.h"

#include <QPainter>

#include "base/foreign_file.h"
#include "base/scope_guard.h"
#include "common/files/host_path.h"
#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "common/threads/waiter.h"
#include "drawing/changes/batch.h"
#include "drawing/pictures/formats/empty_picture.h"
#include "drawing/pictures/formats/raster_graphic.h"
#include "drawing/pictures/formats/vector_graphic.h"
#include "drawing/pictures/picture_storage.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

const QString kPasted = QStringLiteral("Clipboard");

using OwnerUpdate = THold<TPictureOwner, &TPictureOwner::BeginUpdate, &TPictureOwner::EndUpdate>;

// Whether the path has the extension of a CAD drawing or plot. Only lower case counts.
bool IsLineDrawing(const QString& path) {
  return path.endsWith(QLatin1String(".dxf")) || path.endsWith(QLatin1String(".dwg")) ||
         path.endsWith(QLatin1String(".plt"));
}

}  // namespace

TZWDePicture::TZWDePicture(TPictureOwner* owner) : FOwner(owner) {
  FPicture.OnChange = [this] {
    if (!FHolding) {
      FImageFile.clear();
      FHasEmptyPicture = false;
    }
    DoOnChange();
  };
}

void TZWDePicture::Hold(std::unique_ptr<TGraphic> graphic) {
  FHolding = true;
  const base::ScopeGuard done([this] { FHolding = false; });
  FPicture.SetGraphic(std::move(graphic));
}

void TZWDePicture::DoOnChange() {
  FPictureChanged = true;
  FDisabledPicture = nullptr;
  UpdatePictureRatio();
  if (OnChange) OnChange();
}

void TZWDePicture::UpdatePictureRatio() {
  FWHRatio = Height() > 0 ? static_cast<double>(Width()) / Height() : 1;
}

TZWDePicture::File TZWDePicture::ReadFile(const TGraphicClassCallbackProc& callback) const {
  if (FPicturePath.isEmpty()) return {};
  const auto read = [path = HostPath(TzelUtils::ExpandEnvVar(FPicturePath))] {
    return QByteArray::fromStdString(base::ReadForeignFile(path));
  };
  // Nobody can cancel, since a label might then be printed without its picture.
  File file{AwaitWorker({kReadingFile.Text}, read).get(), nullptr};
  file.Graphic = TZWDeUtils::LoadFromStream(FPicturePath, file.Bytes, callback);
  return file;
}

void TZWDePicture::TakeOver(File file) {
  FHasEmptyPicture = false;
  FImageFile = std::move(file.Bytes);
  FRotation = 0;
  Hold(std::move(file.Graphic));
}

void TZWDePicture::LoadFromFile(const QString& fileName,
                                const TGraphicClassCallbackProc& callback) {
  const OwnerUpdate update(FOwner);
  FPicturePath = fileName;
  FAntiAliasingNeeded = IsLineDrawing(fileName);
  try {
    TakeOver(ReadFile(callback));
  } catch (const EUnsupportedGraphic& error) {
    FImageFile = error.File;
    ShowPlaceholder();
    throw;
  } catch (...) {
    LoadEmptyPicture();
    throw;
  }
}

void TZWDePicture::LoadFromStream(const QByteArray& file,
                                  const TGraphicClassCallbackProc& callback) {
  FAntiAliasingNeeded = IsLineDrawing(FPicturePath);
  TakeOver({file, TZWDeUtils::LoadFromStream(FPicturePath, file, callback)});
}

void TZWDePicture::LoadEmptyPicture() {
  FImageFile.clear();
  ShowPlaceholder();
}

void TZWDePicture::ShowPlaceholder() {
  FHasEmptyPicture = true;
  Hold(std::make_unique<TRasterGraphic>(EmptyPicture()));
}

template <typename T>
void TZWDePicture::Set(T& field, const T& value) {
  if (field == value) return;
  const OwnerUpdate update(FOwner);
  field = value;
  if (FOwner) FOwner->Changed(false);
}

void TZWDePicture::SetStorePicture(bool value) {
  if (value == FStorePicture) return;
  const OwnerUpdate update(FOwner);
  // The file is read before anything changes, since the document may hold the only copy.
  const bool nothingToLose = Empty() && FPicturePath.isEmpty();
  if (!value && !nothingToLose) {
    if (FPicturePath.isEmpty())
      throw EInvalidGraphic(Tr("The picture has no file from which it could be read"));
    TakeOver(ReadFile(GraphicClassCallBack));
  }
  FStorePicture = value;
  if (FOwner) FOwner->Changed(false);
}

void TZWDePicture::SetPicturePath(const QString& value) {
  Set(FPicturePath, value);
}
void TZWDePicture::SetKeepRatio(bool value) {
  Set(FKeepRatio, value);
}
void TZWDePicture::SetDitherMode(TDitherMode value) {
  Set(FDitherMode, value);
}

void TZWDePicture::SetTransparent(bool value) {
  if (value == Transparent() || !Graphic()) return;
  FPicture.Graphic()->SetTransparent(value);
  DoOnChange();
}

void TZWDePicture::SetVisible(bool value) {
  if (value == FVisible) return;
  FVisible = value;
  DoOnChange();
}

void TZWDePicture::SetRotation(double value) {
  if (value == FRotation) return;
  const double difference = value - FRotation;
  FRotation = value;
  if (!Graphic() || !Graphic()->IsDrawing()) return;
  FPicture.Graphic()->Rotate(difference);
  UpdatePictureRatio();
}

const TPicture& TZWDePicture::DisabledPicture() {
  if (FDisabledPicture) return *FDisabledPicture;
  constexpr double kOpacity = 50 / 255.0;
  FDisabledPicture = std::make_unique<TPicture>();
  if (Empty()) return *FDisabledPicture;
  const QImage image = Graphic()->RenderForWork();
  QImage faded(image.size(), QImage::Format_RGB32);
  faded.fill(Qt::white);
  QPainter painter(&faded);
  painter.setOpacity(kOpacity);
  painter.drawImage(0, 0, image);
  painter.end();
  FDisabledPicture->SetImage(faded);
  return *FDisabledPicture;
}

void TZWDePicture::Assign(const TZWDePicture& source) {
  if (&source == this) return;
  FStorePicture = source.FStorePicture;
  FKeepRatio = source.FKeepRatio;
  FPicturePath = source.FPicturePath;
  FVisible = source.FVisible;
  FDitherMode = source.FDitherMode;
  FRotation = source.FRotation;
  FAntiAliasingNeeded = source.FAntiAliasingNeeded;
  TransparentColor = source.TransparentColor;
  FImageFile = source.FImageFile;
  FHasEmptyPicture = source.FHasEmptyPicture;
  Hold(source.Graphic() ? source.Graphic()->Clone() : nullptr);
}

void TZWDePicture::Assign(const TPicture& source) {
  FStorePicture = true;
  FKeepRatio = true;
  FPicturePath = kPasted;
  FVisible = true;
  FPicture.Assign(source);
}

void TZWDePicture::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "Store", FStorePicture);
  xml::Write(node, "Path", FPicturePath);
  xml::Write(node, "KeepRatio", FKeepRatio);
  xml::Write(node, "DitherMode", FDitherMode);
  xml::Write(node, "NoAntialiasingAllowed", FAntiAliasingNeeded);
  xml::Write(node, "Visible", FVisible);
  if (FRotation != 0) xml::Write(node, "Rotation", FRotation);
  // The placeholder may stand for stored data that no reader understood, which is kept.
  if (FStorePicture && (!FHasEmptyPicture || !FImageFile.isEmpty()))
    TZWDeUtils::SavePictureToXML(node, FPicture, FImageFile);
}

void TZWDePicture::LoadFromXML(pugi::xml_node node) {
  FStorePicture = xml::ReadBool(node, "Store", FStorePicture);
  FPicturePath = xml::ReadText(node, "Path", FPicturePath);
  FKeepRatio = xml::ReadBool(node, "KeepRatio", FKeepRatio);
  FDitherMode = xml::ReadOrdinal(node, "DitherMode", TDitherMode::dmNearest, TDitherMode::dmBurkes);
  FAntiAliasingNeeded = xml::ReadBool(node, "NoAntialiasingAllowed", FAntiAliasingNeeded);
  FVisible = xml::ReadBool(node, "Visible", FVisible);
  if (FStorePicture) {
    File file;
    try {
      file.Graphic =
          TZWDeUtils::LoadPictureFromXML(node, file.Bytes, FPicturePath, GraphicClassCallBack);
    } catch (const EInvalidGraphic&) {
      // The placeholder is shown instead of an invalid picture.
    }
    TakeOver(std::move(file));
    if (Empty() && !FPicturePath.isEmpty()) ShowPlaceholder();
  } else if (!FPicturePath.isEmpty()) {
    try {
      LoadFromFile(FPicturePath, GraphicClassCallBack);
      SetRotation(xml::ReadReal(node, "Rotation", 0.0));
    } catch (const std::exception& error) {
      if (FOwner) FOwner->PictureLoadFailed(QString::fromUtf8(error.what()));
    }
  }
  UpdatePictureRatio();
}

}  // namespace orv
